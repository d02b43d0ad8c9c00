/*
 * Keeps a map of texts in memory and writes it whole, as JSON, through Files::Write. The
 * constructor loads the file or else the .old copy beside it; setters change the map, mark it as
 * not stored and, except for SetSoon, call Store. Two locks part the work: mutex guards the map
 * and the stored flag, while writing lets one Store at a time reach the disk.
 */
#include "Engine/System/Preferences.h"

#include <charconv>
#include <nlohmann/json.hpp>
#include <utility>

#include "Engine/System/Files.h"

namespace Engine {
namespace {

template <class Number>
Number Parse(const std::optional<std::string>& text, Number otherwise) {
    if (!text) return otherwise;
    Number number{};
    const char* end = text->data() + text->size();
    const auto [rest, fault] = std::from_chars(text->data(), end, number);
    // The whole text must be a number: "12" gives 12, while "12a", " 12" and an empty text give
    // the default.
    return fault == std::errc() && rest == end ? number : otherwise;
}

}  // namespace

Preferences::Preferences(std::filesystem::path path) : file(std::move(path)) {
    if (std::optional<Values> found = Load(file)) {
        values = std::move(*found);
        sound = true;
        return;
    }
    // Missing or damaged. The copy from before the last change lacks at most that change.
    if (std::optional<Values> found = Load(Former())) values = std::move(*found);
}

std::optional<Preferences::Values> Preferences::Load(const std::filesystem::path& file) {
    try {
        const std::optional<std::string> text = Files::Read(file);
        if (text) return nlohmann::json::parse(*text).get<Values>();
    } catch (const std::exception&) {
    }
    return std::nullopt;
}

std::filesystem::path Preferences::Former() const {
    std::filesystem::path former = file;
    return former += ".old";
}

std::optional<std::string> Preferences::Find(const std::string& key) const {
    const std::lock_guard lock(mutex);
    const auto found = values.find(key);
    if (found == values.end()) return std::nullopt;
    return found->second;
}

std::string Preferences::GetText(const std::string& key, std::string otherwise) const {
    return Find(key).value_or(std::move(otherwise));
}

int Preferences::GetInt(const std::string& key, int otherwise) const {
    return Parse(Find(key), otherwise);
}

int64_t Preferences::GetLong(const std::string& key, int64_t otherwise) const {
    return Parse(Find(key), otherwise);
}

void Preferences::SetSoon(const std::string& key, std::string value) {
    const std::lock_guard lock(mutex);
    const auto [place, isNew] = values.try_emplace(key);
    // A new key counts as a change even when its value is empty.
    if (!isNew && place->second == value) return;
    place->second = std::move(value);
    stored = false;
}

bool Preferences::Set(const std::string& key, std::string value) {
    SetSoon(key, std::move(value));
    return Store();
}

bool Preferences::Set(const std::string& key, int64_t value) {
    return Set(key, std::to_string(value));
}

bool Preferences::Remove(const std::string& key) {
    {
        const std::lock_guard lock(mutex);
        if (values.erase(key) > 0) stored = false;
    }
    return Store();
}

bool Preferences::Clear() {
    {
        const std::lock_guard lock(mutex);
        values.clear();
        stored = false;
    }
    return Store();
}

bool Preferences::Store() {
    // Taken before looking at stored. Otherwise a second caller could see true and report success
    // while the first is still writing that change.
    const std::lock_guard pass(writing);
    Values current;
    {
        const std::lock_guard lock(mutex);
        // Set before the writing, so that a change made meanwhile sets it back to false and isn't
        // lost.
        if (std::exchange(stored, true)) return true;
        current = values;
    }
    try {
        // Texts that are no UTF-8 are mended rather than refused.
        const std::string text =
            nlohmann::json(current).dump(2, ' ', false, nlohmann::json::error_handler_t::replace);
        // Only a file known to be readable may replace the .old copy, which is what a start finds
        // until Files::Write is through. With sound false, a retry after a failure doesn't rename
        // a file that is gone.
        if (sound) std::filesystem::rename(file, Former());
        sound = false;
        Files::Write(file, text, {.durable = true, .ownerOnly = true});
        return sound = true;
    } catch (const std::exception&) {
        const std::lock_guard lock(mutex);
        return stored = false;
    }
}

}  // namespace Engine
