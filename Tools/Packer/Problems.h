#pragma once
#include <mutex>
#include <set>
#include <string>

namespace Packer {

/// What does not fit together, each as "file:line: what". Any thread may report.
class Problems {
public:
    /// Stops the build. Line 0 means the file as a whole.
    void Report(const std::string& file, int line, const std::string& what);
    /// A picture that tables already name and nobody has drawn yet. Listed, never fatal.
    void StillToDraw(const std::string& bundle, const std::string& name, const std::string& wantedBy);

    bool Any() const { return !problems.empty(); }
    const std::set<std::string>& All() const { return problems; }
    const std::set<std::string>& ToDraw() const { return toDraw; }

private:
    std::mutex mutex;
    std::set<std::string> problems, toDraw;
};

}  // namespace Packer
