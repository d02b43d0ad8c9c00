#pragma once
#include "Engine/Scene/Drawable.h"
#include "Scripts/UI/Controls/KKImage.h"

namespace Game {

/// A gleam that runs once across what it lies on.
class UIShiny : public Component {
public:
    void Play(Delegate<> onEnd);

private:
    Ref<Node> gleam;
    float seconds = 0.9f;

    DESCRIBE(UIShiny, Component, gleam, seconds)
};

/// The maker's logo, shown once at the start, while the first bundles load.
class LogoTransition : public Component {
public:
    /// With the badge of the TapTap store in the builds made for it.
    static Ref<LogoTransition> Create(bool taptapChanel);

    /// When the logo is gone.
    Delegate<> onComplete;

private:
    void Started() override;
    Routine PlayLogo();
    void FadeStoreIcon(float alpha);

    Ref<KKImage> m_TaptapChannelIcon, m_Back;
    Ref<UIShiny> m_Shiny;
    Ref<Engine::CanvasGroup> m_Group;
    bool m_TaptapWithChannel = false, _isShinyPlaying = false;
    RoutineHandle running;

    DESCRIBE(LogoTransition, Component, m_Shiny, m_TaptapChannelIcon, m_Group, m_Back)
};

}  // namespace Game
