#pragma once
#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// Loose values that belong to no other record: play time, cooldowns, what was shown once. All are texts; who
/// reads one says what it is when it was never written.
class TempUserData : public BaseUserData<TempUserData> {
public:
    std::string Get(const std::string& key, std::string defaultValue) const {
        auto* text = datas.Find(key);
        return text ? *text : defaultValue;
    }
    /// Saves at once.
    template <class T>
    void Set(const std::string& key, const T& value) {
        datas[key] = Engine::ToText(value);
        SaveData();
    }

    /// Sets the game's clock, which never goes back.
    void AfterLoaded() override;
    /// Remembers what it shows now.
    void KeepTime();

private:
    OrderedMap<std::string, std::string> datas;

    DESCRIBE(TempUserData, UserDataRecord, datas)
};

}  // namespace Game
