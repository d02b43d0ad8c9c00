#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <string>

namespace Engine {

/// Small values that outlive the program: texts under keys, in one file that only its owner can read.
/// A change is on the disk when the call returns, but for SetSoon. Any thread may ask.
class Preferences {
public:
    explicit Preferences(std::filesystem::path file);

    /// The stored text, or nothing when the key is absent.
    std::optional<std::string> Find(const std::string& key) const;
    std::string GetText(const std::string& key, std::string otherwise = "") const;

    /// Numbers are kept as decimal text. What is absent, no number or too large gives the default.
    int GetInt(const std::string& key, int otherwise = 0) const;
    int64_t GetLong(const std::string& key, int64_t otherwise = 0) const;

    /// False when the disk refused it: then the value counts until the program ends, and the next
    /// change tries to store everything again.
    bool Set(const std::string& key, std::string value);
    bool Set(const std::string& key, int64_t value);
    bool Remove(const std::string& key);
    bool Clear();

    /// For moments when nobody may wait for the disk: the value counts at once, and is stored with the next
    /// change or by Store().
    void SetSoon(const std::string& key, std::string value);
    /// Puts on the disk what is not there yet. False when it is refused.
    bool Store();

private:
    using Values = std::map<std::string, std::string>;

    static std::optional<Values> Load(const std::filesystem::path& file);
    std::filesystem::path Former() const;

    const std::filesystem::path file;
    mutable std::mutex mutex;  // held for moments only
    Values values;
    bool stored = true;  // or being stored

    std::mutex writing;  // held while the file is written
    bool sound = false;  // the file is there and readable
};

}  // namespace Engine
