/*
 * Reads whole files into memory and replaces them by way of a draft: the bytes go into a numbered
 * file beside the target, which is then renamed over it. Copy is built from Read and Write, and
 * RemoveDrafts knows leftovers by the ending that Draft gives them. Handle wraps the system calls
 * and turns their failures into exceptions. Below only works out a path and opens nothing.
 */
#include "Engine/System/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <system_error>
#include <vector>

namespace Engine::Files {
namespace {

/// An open file that closes itself and throws what the system complains about.
class Handle {
public:
    Handle(const Path& path, int flags, mode_t mode = 0)
        : path(path), file(open(path.c_str(), flags | O_CLOEXEC, mode)) {
        if (file < 0) Fail();
    }
    ~Handle() {
        if (file >= 0) close(file);
    }
    Handle(const Handle&) = delete;
    Handle& operator=(const Handle&) = delete;

    size_t Read(char* to, size_t size) {
        for (;;) {
            const ssize_t count = read(file, to, size);
            if (count >= 0) return size_t(count);
            if (errno != EINTR) Fail();
        }
    }

    void Write(std::string_view bytes) {
        while (!bytes.empty()) {
            const ssize_t count = write(file, bytes.data(), bytes.size());
            if (count >= 0)
                bytes.remove_prefix(size_t(count));
            else if (errno != EINTR)
                Fail();
        }
    }

    void Sync() {
        if (fsync(file) != 0) Fail();
    }

    // Sets file to -1 before it can throw, so that the destructor doesn't close the number again.
    // Some file systems report a failed write only here.
    void Close() {
        const int closed = close(file);
        file = -1;
        if (closed != 0 && errno != EINTR) Fail();
    }

    size_t Size() const {
        struct stat info {};
        return fstat(file, &info) == 0 ? size_t(info.st_size) : 0;
    }

private:
    [[noreturn]] void Fail() const { throw std::system_error(errno, std::generic_category(), path.string()); }

    // Only a reference: the path must outlive the handle.
    const Path& path;
    int file;
};

constexpr std::string_view DraftMark = ".new";

/// A name beside the file that no other writer of this process uses at the same time.
Path Draft(const Path& file) {
    static std::atomic<unsigned> writers = 0;
    Path draft = file;
    draft += DraftMark;
    draft += std::to_string(writers++ % 100);
    return draft;
}

// At least one digit must follow the mark: "a.txt.new7" is a draft, "a.txt.new" and "a.txt.new7b"
// are not.
bool IsDraft(const Path& file) {
    const std::string mark = file.extension();
    return mark.size() > DraftMark.size() && mark.starts_with(DraftMark) &&
           mark.find_first_not_of("0123456789", DraftMark.size()) == mark.npos;
}

void WriteDraft(const Path& draft, std::string_view bytes, const WriteOptions& options) {
    Handle out(draft, O_WRONLY | O_CREAT | O_TRUNC, options.ownerOnly ? 0600 : 0666);
    // The mode given to open counts only for a file it creates. A draft left from before keeps its
    // old one, so it is narrowed here, before the bytes go in.
    if (options.ownerOnly) std::filesystem::permissions(draft, std::filesystem::perms(0600));
    out.Write(bytes);
    if (options.durable) out.Sync();
    out.Close();
}

}  // namespace

std::optional<std::string> Read(const Path& file) {
    if (!std::filesystem::exists(file)) return std::nullopt;
    Handle in(file, O_RDONLY);
    // One byte more than the file has, so that its end shows without growing.
    std::string bytes(in.Size() + 1, '\0');
    size_t done = 0;
    // A read into no room would return 0 and look like the end, so a full buffer doubles first. A
    // file of 10 bytes gets 11: one read brings 10, the next finds the end.
    while (const size_t count = in.Read(bytes.data() + done, bytes.size() - done)) {
        done += count;
        if (done == bytes.size()) bytes.resize(2 * done);
    }
    bytes.resize(done);
    return bytes;
}

void Write(const Path& file, std::string_view bytes, WriteOptions options) {
    // A link stays a link: what it points at is replaced.
    const Path target = std::filesystem::is_symlink(file) ? std::filesystem::weakly_canonical(file) : file;
    const Path folder = target.has_parent_path() ? target.parent_path() : Path(".");
    std::filesystem::create_directories(folder);

    // The draft lies in the target's own folder because rename can't cross file systems.
    const Path draft = Draft(target);
    try {
        WriteDraft(draft, bytes, options);
        std::filesystem::rename(draft, target);
    } catch (...) {
        std::error_code ignored;
        std::filesystem::remove(draft, ignored);
        throw;
    }
    // The rename changes the folder, which needs its own sync. If this throws, the new file is
    // already in place.
    if (options.durable) Handle(folder, O_RDONLY | O_DIRECTORY).Sync();
}

void RemoveDrafts(const Path& folder) {
    if (!std::filesystem::is_directory(folder)) return;
    // Listed in full first, since removing entries during the walk may disturb it.
    const std::vector<std::filesystem::directory_entry> entries{std::filesystem::directory_iterator(folder),
                                                                {}};
    for (const auto& entry : entries)
        if (IsDraft(entry.path()) && entry.is_regular_file()) std::filesystem::remove(entry.path());
}

void Copy(const Path& from, const Path& to, WriteOptions options) {
    const std::optional<std::string> bytes = Read(from);
    if (!bytes) throw std::system_error(ENOENT, std::generic_category(), from.string());
    Write(to, *bytes, options);
}

std::optional<Path> Below(const Path& folder, std::string_view name) {
    if (name.find('\0') != name.npos) return std::nullopt;
    std::string slashes(name);
    std::replace(slashes.begin(), slashes.end(), '\\', '/');

    Path place = folder;
    for (const Path& part : Path(slashes).relative_path()) {
        if (part == "..") return std::nullopt;
        if (part.empty() || part == ".") continue;
        place /= part;
        // A link on the way is refused wherever it points. Parts that don't exist yet pass.
        if (std::filesystem::is_symlink(std::filesystem::symlink_status(place))) return std::nullopt;
    }
    if (place == folder) return std::nullopt;
    return place;
}

}  // namespace Engine::Files
