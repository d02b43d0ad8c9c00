#include "Tools/Packer/Checks.h"
#include "Tools/Packer/Parallel.h"
#include "Tools/Packer/Sound/Studio.h"

namespace Packer {

/// Every sound and score can be played as it is written.
void CheckSounds(const Catalog& catalog, Problems& problems) {
    const auto& sources = catalog.content.Sources();
    InParallel(sources.size(), [&](size_t i) {
        const Source& source = *sources[i];
        if (source.kind != Kind::Sound && source.kind != Kind::Score) return;
        try {
            RehearseSound(source);
        } catch (const std::exception& error) {
            // The message quotes what is wrong; that is where to look.
            std::string what = error.what();
            size_t from = what.find('"'), to = what.find('"', from + 1);
            int line = to == std::string::npos ? 0 : source.LineOf(what.substr(from + 1, to - from - 1));
            problems.Report(source.file, line, what);
        }
    });
}

}  // namespace Packer
