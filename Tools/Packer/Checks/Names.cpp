#include <map>

#include "Tools/Packer/Checks.h"

namespace Packer {

/// In one bundle, a name means one asset of each kind. (Drawings look after themselves.)
void CheckNames(const Catalog& catalog, Problems& problems) {
    std::map<std::tuple<std::string, Kind, std::string>, std::string> seen;
    for (const auto& source : catalog.content.Sources()) {
        if (source->kind == Kind::Drawing || source->kind == Kind::Icons) continue;
        Kind kind = source->kind == Kind::Score ? Kind::Sound : source->kind;
        auto [first, fresh] = seen.emplace(std::tuple(source->bundle, kind, source->name), source->file);
        if (!fresh)
            problems.Report(source->file, 0, "\"" + source->name + "\" exists already: " + first->second);
    }
}

}  // namespace Packer
