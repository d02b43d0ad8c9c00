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

    bool Any() const { return !problems.empty(); }
    const std::set<std::string>& All() const { return problems; }

private:
    std::mutex mutex;
    std::set<std::string> problems;
};

}  // namespace Packer
