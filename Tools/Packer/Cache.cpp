/*
 * Keeps made contents as files named by their key, so that Get calls the slow maker only when no
 * such file can be opened. New contents go into a draft first and are then renamed, so that a
 * reader never finds a half-written file under the key.
 */
#include "Tools/Packer/Cache.h"

#include <openssl/evp.h>

#include <fstream>
#include <sstream>
#include <thread>

namespace Packer {

namespace fs = std::filesystem;

std::string Fingerprint(std::string_view contents) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(contents.data(), contents.size(), digest, &size, EVP_sha256(), nullptr);
    std::string text;
    // Half of the 32 digest bytes are used, which gives 32 hex digits.
    for (unsigned i = 0; i < 16; ++i) {
        text += "0123456789abcdef"[digest[i] >> 4];
        text += "0123456789abcdef"[digest[i] & 15];
    }
    return text;
}

Cache::Cache(fs::path where) : folder(std::move(where)) {
    fs::create_directories(folder);
}

std::string Cache::Get(const std::string& key, const std::function<std::string()>& make) const {
    if (std::ifstream kept(folder / key, std::ios::binary | std::ios::ate); kept) {
        std::string contents(size_t(kept.tellg()), '\0');
        kept.seekg(0).read(contents.data(), std::streamsize(contents.size()));
        return contents;
    }
    std::string made = make();
    // Two drawings that look alike may be made at the same time.
    std::ostringstream draft;
    // The thread's id keeps two drafts of one key apart, and the dot gives them the ending by
    // which DropAllBut spares them.
    draft << key << '.' << std::this_thread::get_id();
    std::ofstream(folder / draft.str(), std::ios::binary) << made;
    fs::rename(folder / draft.str(), folder / key);
    return made;
}

void Cache::DropAllBut(const std::set<std::string>& keys) const {
    for (const auto& entry : fs::directory_iterator(folder))
        // What has an ending is just being written.
        if (!entry.path().has_extension() && !keys.contains(entry.path().filename())) fs::remove(entry);
}

}  // namespace Packer
