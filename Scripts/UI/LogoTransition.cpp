/*
 * Creates the logo under the UI camera and runs its show as one routine: fade in, gleam, pause,
 * fade out, then the callback and the removal of the node. Each step waits for the one before, by
 * polling a tween or a flag.
 */
#include "Scripts/UI/LogoTransition.h"

#include "Engine/Assets/Resources.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Template.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(UIShiny)
FOUND_BY_NAME(LogoTransition)

using Engine::Ease;
using Engine::Tween;

void UIShiny::Play(Delegate<> onEnd) {
    // For a width of 400 and a gleam of 60 this is 260, so the gleam runs from -260 to 260.
    float way = GetNode().Size().x / 2 + gleam->Size().x;
    gleam->SetLocalPosition({-way, 0});
    gleam->SetActive(true);
    Tween::LocalX(*gleam, way, seconds).Eased(Ease::InOutSine).OnComplete(std::move(onEnd));
}

Ref<LogoTransition> LogoTransition::Create(bool taptapChanel) {
    UIMgr::AdaptCamera();
    auto form = Engine::Resources::Load<Engine::Template>("LogoTransition");
    Node* camera = Engine::Scene::Current().Find("UICamera");
    Ref<LogoTransition> logo = form->Instantiate(*camera).Get<LogoTransition>();
    logo->m_TaptapWithChannel = taptapChanel;
    logo->m_TaptapChannelIcon->SetColor({1, 1, 1, 0});
    logo->m_TaptapChannelIcon->GetNode().SetActive(taptapChanel);
    // Icon and group start transparent, because the routine fades them in from there.
    logo->m_Group->SetAlpha(0);
    return logo;
}

void LogoTransition::Started() {
    running.Stop();
    running = StartRoutine(PlayLogo());
}

void LogoTransition::FadeStoreIcon(float alpha) {
    if (m_TaptapWithChannel) Tween::Alpha(*m_TaptapChannelIcon, alpha, 1);
}

Routine LogoTransition::PlayLogo() {
    FadeStoreIcon(1);
    Tween fade = Tween::Alpha(*m_Group, 1, 1);
    co_await Until([&] { return !fade.IsActive(); });

    // Despite its name the flag turns true when the gleam has finished, which ends the wait below.
    m_Shiny->Play({this, [this] { _isShinyPlaying = true; }});
    co_await Until([&] { return _isShinyPlaying; });

    co_await Seconds(0.8);
    FadeStoreIcon(0);
    fade = Tween::Alpha(*m_Group, 0, 1);
    co_await Until([&] { return !fade.IsActive(); });

    // Called while the back is still there; that fades and the node goes only afterwards.
    onComplete();
    Tween::Alpha(*m_Back, 0, 0.2f);
    co_await Seconds(0.2);
    GetNode().Destroy();
}

}  // namespace Game
