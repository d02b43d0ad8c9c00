/*
 * Turns day into night and back on a repeating timer, drawing the weather at random from the list
 * for that time of day. Timer turns and the catch-up after the switch is reopened go through
 * ChangeWeather, while ChangeToTargetWeather passes the switch by; both end in Show, which stores
 * the new sky and then tells the listeners. Init starts the timer and Clear stops it.
 */
#include "Scripts/Rules/WeatherMgr.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimerMgr.h"

namespace Game {
namespace {

using enum EWeather;

/// It only thunders at night.
const std::vector<EWeather> ofDay{None, Rain, Snow}, ofNight{None, Rain, Snow, Thunder, ThunderRain};

constexpr const char* timer = "WeatherCountDown";

}  // namespace

void WeatherMgr::Init() {
    changeWeatherObjs.clear();
    canChangeWeather = true;
    // The listener list was just emptied, so these turns reach nobody; Registered tells later
    // arrivals the current state.
    if (changeWeatherLoseCount > 0) ChangeWeather();
    ChangeWeather();
    if (!TimerMgr::Instance().IsRunning(timer))
        TimerMgr::Instance().AddTimerRepeat(timer, 120, [] { Instance().ChangeWeather(); });
}

void WeatherMgr::Clear() {
    TimerMgr::Instance().Destroy(timer);
    changeWeatherObjs.clear();
}

void WeatherMgr::ChangeWeather() {
    Log::i("Weather=======>开始改变天气");
    if (!canChangeWeather) {
        changeWeatherLoseCount++;
        return Log::i("Weather=======>当前改变天气开关被关闭,不能改变天气");
    }
    // This is the sky to come, not the present one: if it is day now, night follows.
    bool night = nowDayAndNight == EDayAndNight::Day;
    auto& weathers = night ? ofNight : ofDay;
    changeWeatherLoseCount = 0;
    Show(night ? EDayAndNight::Night : EDayAndNight::Day,
         weathers[size_t(Random::Range(0, int32_t(weathers.size())))]);
}

void WeatherMgr::SetWeatherChangeSwitch(bool status) {
    canChangeWeather = status;
    // However many turns were missed, one is made: after three, day becomes night once and the
    // count returns to 0.
    if (status && changeWeatherLoseCount > 0) ChangeWeather();
}

void WeatherMgr::ChangeToTargetWeather(EDayAndNight dayAndNight, EWeather weather) {
    Show(dayAndNight, weather);
}

void WeatherMgr::Show(EDayAndNight dayAndNight, EWeather weather) {
    nowDayAndNight = dayAndNight;
    nowWeather = weather;
    Log::i(Format("Weather=======>昼夜交替,天气改变 当前为:{0} 天气为:{1}", dayAndNight, weather));
    // Goes through a copy, so a listener may remove itself in its callback without upsetting the
    // loop.
    auto listeners = changeWeatherObjs;
    for (auto& listener : listeners)
        if (listener) listener->OnWeatherChanged();
}

void WeatherMgr::Registered(const Ref<IChangeWeather>& listener) {
    if (std::find(changeWeatherObjs.begin(), changeWeatherObjs.end(), listener) != changeWeatherObjs.end())
        return;
    changeWeatherObjs.push_back(listener);
    listener->OnWeatherChanged();
}

void WeatherMgr::Remove(const Ref<IChangeWeather>& listener) {
    std::erase(changeWeatherObjs, listener);
}

std::string WeatherMgr::GetWeatherName(EDayAndNight dayAndNight, EWeather weather) {
    using ExtendMethods::_ToLanguage;
    std::string name;
    if (dayAndNight == EDayAndNight::Day) name = _ToLanguage("Weather_UI_1001");
    if (dayAndNight == EDayAndNight::Night) name = _ToLanguage("Weather_UI_1002");
    switch (weather) {
        case None:
            return name + _ToLanguage("Weather_UI_1003");
        case Rain:
            return name + _ToLanguage("Weather_UI_1004");
        case Snow:
            return name + _ToLanguage("Weather_UI_1005");
        case Thunder:
            return name + _ToLanguage("Weather_UI_1006");
        case ThunderRain:
            return name + _ToLanguage("Weather_UI_1007");
    }
    // Reached only by a value outside the five cases, which yields the time of day alone.
    return name;
}

}  // namespace Game
