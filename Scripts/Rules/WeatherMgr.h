#pragma once
#include <string>
#include <vector>

#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// Wants to know when the sky changes; it asks WeatherMgr what it looks like.
class IChangeWeather {
public:
    virtual ~IChangeWeather() = default;
    virtual void OnWeatherChanged() = 0;
};

/// Day and night take turns every two minutes of game time, each with weather of its own. During a live the
/// sky stands still; what was missed is caught up with one change.
class WeatherMgr : public Singleton<WeatherMgr>, public IMgr {
public:
    EDayAndNight nowDayAndNight = EDayAndNight::Day;
    EWeather nowWeather = EWeather::None;
    /// Whether the sky may change by itself.
    bool canChangeWeather = false;
    /// The changes that it missed meanwhile.
    int32_t changeWeatherLoseCount = 0;

    void Init() override;
    /// Sky and switch stay as they are.
    void Clear() override;

    /// One turn, or one more missed.
    void ChangeWeather();
    void SetWeatherChangeSwitch(bool status);
    /// Sets the sky, whatever the switch says.
    void ChangeToTargetWeather(EDayAndNight dayAndNight, EWeather weather);

    /// Tells the listener at once and from then on. One that is there already is left alone.
    void Registered(const Ref<IChangeWeather>& listener);
    void Remove(const Ref<IChangeWeather>& listener);

    /// In the player's words.
    static std::string GetWeatherName(EDayAndNight dayAndNight, EWeather weather);

private:
    void Show(EDayAndNight dayAndNight, EWeather weather);

    std::vector<Ref<IChangeWeather>> changeWeatherObjs;
};

}  // namespace Game
