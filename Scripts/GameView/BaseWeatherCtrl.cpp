#include "Scripts/GameView/BaseWeatherCtrl.h"

#include "Scripts/Framework/Log.h"

namespace Game {
namespace {

/// How each weather looks and how it ends.
struct Look {
    const char *state, *exit;
    float exitSeconds;
};

const Look* LookOf(EWeather weather) {
    static const Look clear{"None", nullptr, 0}, rain{"Weather_Rain_Void", "Weather_Rain_Exit", 8},
        snow{"Weather_Snow_Void", "Weather_Snow_Exit", 10};
    switch (weather) {
        case EWeather::None:
        case EWeather::Thunder:
            return &clear;
        case EWeather::Rain:
        case EWeather::ThunderRain:
            return &rain;
        case EWeather::Snow:
            return &snow;
    }
    Log::w(Format("未知的天气类型:{0}", weather));
    return nullptr;
}

}  // namespace

void BaseWeatherCtrl::Enabled() {
    WeatherMgr::Instance().Registered(this);
}

void BaseWeatherCtrl::Disabled() {
    WeatherMgr::Instance().Remove(this);
}

void BaseWeatherCtrl::OnWeatherChanged() {
    auto& sky = WeatherMgr::Instance();
    bool thunder = sky.nowWeather == EWeather::Thunder || sky.nowWeather == EWeather::ThunderRain;
    if (sky.nowDayAndNight == EDayAndNight::Night)
        animtor->Play(thunder ? "Sky_DayToNightThunder" : "Sky_DayToNight", "Sky");
    else if (sky.nowDayAndNight == EDayAndNight::Day)
        animtor->Play("Sky_NightToDay", "Sky");
    else
        Log::w(Format("未知的昼夜类型:{0}", sky.nowDayAndNight));
    change.Stop();
    change = StartRoutine(StartWeatherChange());
}

Routine BaseWeatherCtrl::StartWeatherChange() {
    EWeather weather = WeatherMgr::Instance().nowWeather;
    if (lastWeather == weather) co_return;
    const Look* old = LookOf(std::exchange(lastWeather, weather));
    if (old && old->exit) {
        animtor->Play(old->exit, "Weather");
        co_await Seconds(old->exitSeconds);
    }
    if (const Look* next = LookOf(weather)) animtor->Play(next->state, "Weather");
}

}  // namespace Game
