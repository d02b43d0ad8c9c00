#include "Engine/System/Claim.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

namespace Engine {

Claim::Claim(const std::filesystem::path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    file = error ? -1 : open((folder / "in-use").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    if (!error && (file < 0 || flock(file, LOCK_EX | LOCK_NB) != 0)) error = {errno, std::generic_category()};
    const bool isFull = error.value() == ENOSPC || error.value() == EDQUOT;
    if (!error || isFull) return;
    if (file >= 0) close(file);
    throw std::system_error(error, folder.string());
}

Claim::~Claim() {
    if (file >= 0) close(file);
}

}  // namespace Engine
