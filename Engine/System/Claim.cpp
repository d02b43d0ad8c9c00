/*
 * Takes an exclusive flock on a file inside the folder and holds it as long as the object keeps
 * that file open; closing it, or the end of the process, lets go.
 */
#include "Engine/System/Claim.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>
#include <thread>

namespace Engine {
namespace {

/// Whether the file is ours now. Who was just killed takes a moment to let go of it.
bool Lock(int file) {
    constexpr auto Pause = std::chrono::milliseconds(50);
    // 60 tries with 50 ms between them give up after about 3 seconds.
    for (int tries = 60; tries > 0; tries--) {
        if (flock(file, LOCK_EX | LOCK_NB) == 0) return true;
        if (errno != EWOULDBLOCK && errno != EINTR) return false;
        std::this_thread::sleep_for(Pause);
    }
    errno = EWOULDBLOCK;
    return false;
}

}  // namespace

Claim::Claim(const std::filesystem::path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    file = error ? -1 : open((folder / "in-use").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    if (!error && (file < 0 || !Lock(file))) error = {errno, std::generic_category()};
    // A full disk or quota throws nothing; file may then stay -1, which the destructor allows for.
    const bool isFull = error.value() == ENOSPC || error.value() == EDQUOT;
    if (!error || isFull) return;
    if (file >= 0) close(file);
    throw std::system_error(error, folder.string());
}

Claim::~Claim() {
    if (file >= 0) close(file);
}

}  // namespace Engine
