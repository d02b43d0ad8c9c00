#pragma once
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Game.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"

namespace Game {

/// Values beside the save files, in the preferences. Setting always succeeds, and waits for no disk.
class KeyValueTools {
public:
    static constexpr bool IsKVData = false;

    /// A text, or any other object as JSON.
    template <class T>
    static bool SetString(const std::string& key, const T& value) {
        if constexpr (std::is_convertible_v<const T&, std::string>)
            Storage::Preferences().SetSoon(key, value);
        else
            Storage::Preferences().SetSoon(key, JsonUtil::ToJson(value));
        GameDataSaveHelper::AddPreferences();
        return true;
    }
    static bool SetInt(const std::string& key, int32_t value) { return SetLong(key, value); }
    static bool SetLong(const std::string& key, int64_t value) {
        return SetString(key, std::to_string(value));
    }
    static bool Delete(const std::string& key) {
        Storage::Preferences().Remove(key);
        return true;
    }

    static std::string GetString(const std::string& key, std::string defaultValue) {
        return Storage::Preferences().GetText(key, std::move(defaultValue));
    }
    /// What is there but no number is 0, not the default.
    static int32_t GetInt(const std::string& key, int32_t defaultValue) {
        return EngineExtensions::ToInt(GetString(key, std::to_string(defaultValue)));
    }
    static int64_t GetLong(const std::string& key, int64_t defaultValue) {
        return EngineExtensions::ToLong(GetString(key, std::to_string(defaultValue)));
    }
    /// The object, or none when nothing readable is there.
    template <class T>
    static std::unique_ptr<T> GetString(const std::string& key) {
        std::string text = GetString(key, "");
        return text.empty() ? nullptr : JsonUtil::FromJson<T>(text, Engine::PrettyTypeName(typeid(T)));
    }
};

}  // namespace Game
