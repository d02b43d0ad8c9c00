/*
 * Gathers messages under a lock; the set sorts them and keeps a repeated one once.
 */
#include "Tools/Packer/Problems.h"

namespace Packer {

void Problems::Report(const std::string& file, int line, const std::string& what) {
    std::lock_guard lock(mutex);
    problems.insert(file + (line > 0 ? ":" + std::to_string(line) : "") + ": " + what);
}

}  // namespace Packer
