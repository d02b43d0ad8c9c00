#pragma once
#include <string>
#include <string_view>

#include "Engine/Motion/Tween.h"
#include "Engine/UI/Text.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Game.h"

/// How screens bind their buttons and let their numbers count.
namespace Game::ExtendMethods {

/// Binds the action and then the click sound, each once, however often it is called. For every control with
/// an `onClick`.
template <class Control>
void SetOnClick(const Ref<Control>& button, const Delegate<>& action,
                const std::string& _soundName = "SoundEffect_Click") {
    button->onClick.Set(action);
    button->onClick.Set(Neighbours::GetOnButtonClickAction(_soundName));
}

/// Binds the action once to the changes of a toggle.
template <class Control>
void SetOnValueChanged(const Ref<Control>& toggle, const Delegate<bool>& action) {
    toggle->onValueChanged.Set(action);
}

/// Lets the label count from one number to another. Equal numbers leave it as it is.
Engine::Tween _TweenTextNumber(Ref<Engine::Text> label, std::string_view from, std::string_view to,
                               float scrollTime = 0.5f);
/// The same between two short texts such as "1.2K" and "3.4K"; `num` is the real amount behind them.
Engine::Tween _TweenTextBigNumber(Ref<Engine::Text> label, int64_t num, std::string_view from,
                                  std::string_view to, float scrollTime = 0.5f);
/// Tells every number on the way, the first one at once.
void DoTextNumber(int64_t from, int64_t to, const Delegate<int64_t>& onUpdate, float time = 1);
/// Tells how far the time has come, from one number to another.
Engine::Tween Delay(float duration, float from = 0, float to = 1, const Delegate<float>& onUpdate = {});

}  // namespace Game::ExtendMethods
