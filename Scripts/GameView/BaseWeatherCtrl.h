#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/Game.h"
#include "Scripts/Rules/WeatherMgr.h"

namespace Game {

/// Shows sky and weather in a room. Rain and snow take their time to end before something new begins.
class BaseWeatherCtrl : public Component, public IChangeWeather {
public:
    void OnWeatherChanged() override;

private:
    void Enabled() override;
    void Disabled() override;
    Routine StartWeatherChange();
    void ShowWeather();

    /// With the layers "Sky" and "Weather".
    Ref<Engine::Animator> animtor;
    /// What it shows, or is bringing to an end.
    EWeather lastWeather = EWeather::None;
    bool isEnding = false;
    RoutineHandle change;

    DESCRIBE(BaseWeatherCtrl, Component, animtor)
};

}  // namespace Game
