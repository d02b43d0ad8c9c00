/*
 * Turns the weather and the time of day held by WeatherMgr into animator states on two layers.
 * OnWeatherChanged plays the sky at once and leaves the weather layer to a routine, which lets the
 * old weather end before it shows the new one. lastWeather and isEnding carry the state of that
 * change from one call to the next.
 */
#include "Scripts/GameView/BaseWeatherCtrl.h"

#include "Scripts/Framework/Log.h"

namespace Game {
FOUND_BY_NAME(BaseWeatherCtrl)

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
        // Thunder shows in the sky layer alone, so here it looks like clear weather, and thunder
        // with rain looks like rain.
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
    // Day or night is there already; only what changes later takes its time.
    animtor->Play(std::string(animtor->State("Sky")), 1.f, "Sky");
}

void BaseWeatherCtrl::Disabled() {
    WeatherMgr::Instance().Remove(this);
    // If only the component is switched off, the node stays active and the weather on show is
    // remembered.
    if (GetNode().IsActiveInTree()) return;
    // Out of sight, the animator begins anew.
    lastWeather = EWeather::None;
    isEnding = false;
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
    // A routine stopped in the middle of an exit leaves isEnding true, and then the newest weather
    // shows without a second wait. Say rain turns to snow, and 3 seconds into the 8 of the rain's
    // exit the sky clears: snow is skipped and "None" plays at once.
    if (std::exchange(isEnding, false))
        ShowWeather();
    else
        change = StartRoutine(StartWeatherChange());
}

void BaseWeatherCtrl::ShowWeather() {
    lastWeather = WeatherMgr::Instance().nowWeather;
    if (const Look* look = LookOf(lastWeather)) animtor->Play(look->state, "Weather");
}

Routine BaseWeatherCtrl::StartWeatherChange() {
    // When only day and night have changed, the weather layer is left alone.
    if (lastWeather == WeatherMgr::Instance().nowWeather) co_return;
    const Look* old = LookOf(lastWeather);
    if (old && old->exit) {
        isEnding = true;
        animtor->Play(old->exit, "Weather");
        co_await Seconds(old->exitSeconds);
        isEnding = false;
    }
    ShowWeather();
}

}  // namespace Game
