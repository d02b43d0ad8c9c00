#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// Whole files at once. Folders are std::filesystem's own business.
/// What goes wrong (no permission, a full disk, …) is thrown as std::system_error naming the file.
namespace Engine::Files {

using Path = std::filesystem::path;

struct WriteOptions {
    /// On the disk when the call returns, so that it outlives a power cut.
    bool durable = false;
    /// Nobody but the owner may read it.
    bool ownerOnly = false;
};

/// The file's bytes, or nothing when there is no such file.
std::optional<std::string> Read(const Path& file);

/// Makes the missing folders and puts the bytes in place of an older file. All or nothing:
/// whatever happens, a reader finds the old file or the new one, never a part.
void Write(const Path& file, std::string_view bytes, WriteOptions options = {});

/// Removes from a folder what Write leaves of a file when the program is killed in the middle.
void RemoveDrafts(const Path& folder);

/// As Write, with the bytes of another file.
void Copy(const Path& from, const Path& to, WriteOptions options = {});

/// Where a name that came from outside lies below a folder. Both kinds of slash part the name and leading
/// ones don't count. Nothing when it is empty, has a ".." or would lead through a link out of the folder.
std::optional<Path> Below(const Path& folder, std::string_view name);

}  // namespace Engine::Files
