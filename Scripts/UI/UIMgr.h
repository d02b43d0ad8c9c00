#pragma once
#include <string_view>
#include <vector>

#include "Scripts/Framework/IMgr.h"
#include "Scripts/UI/Controls/ScreenAdaptation.h"

namespace Engine {
class Camera;
class Graphic;
class Particles;
}  // namespace Engine

namespace Game {

class UIFloatText;

/// The effect where a finger taps.
class ClickFX : public Component {
public:
    /// `onStop` runs when the last spark is gone.
    void Play(Delegate<> onStop);

private:
    void Created() override;
    Ref<Engine::Particles> particSystem;
    Delegate<> onStop;

    DESCRIBE_LATER(ClickFX, Component)
};

/// The root of the interface: the layers that all elements hang in, the camera fitted to the screen, the
/// toast and the taps' effects.
class UIMgr : public Component, public IMgr {
public:
    static inline Ref<UIMgr> Instance;
    /// Hangs the interface on the camera "UICamera", once. The bundle "ui" must be open.
    static Ref<UIMgr> Create();

    /// The layers, from below.
    Ref<Node> m_WindowContent, m_PopContent, m_StackPopContent, UINotificationForItemContent,
        m_TransitionToolContent;
    /// They stand among the pops and dim what lies beneath the topmost.
    Ref<Node> popMask, stackPopMask;

    void Init() override;
    /// Nothing: the root lives as long as the process.
    void Clear() override {}

    /// Keeps all touches from the game while something must not be interrupted.
    void SetUICanTouch(bool on);
    bool HaveAnyPop() const;
    /// Shows a text, or the text of a language key, for a moment in the middle of the screen.
    static void ShowMessageCenter(std::string_view messageID, float scale = 1.5f);
    /// All that a touch where the finger is would hit.
    static std::vector<Engine::Graphic*> GetMouseEventUI();

    /// Measures the screen and fits the camera's view to it. The logo, which comes first, needs it as well.
    static void AdaptCamera();
    /// There is one camera, for rooms and interface.
    Ref<Engine::Camera> uiCamera, sceneCamera;
    static void SetCameraSize(Ref<Engine::Camera> camera, bool isPad);
    /// The shape of the screen, measured once: a tablet's, or a very tall one's.
    static bool IsPad() { return shape.isPad; }
    static bool IsNotch() { return ScreenAspect() <= 0.5f; }
    /// Taller than screens used to be: there is a camera at the top, and more room below it.
    static bool IsTall() { return ScreenAspect() < 1 / 1.78f; }
    static float ScreenAspect() { return shape.aspect; }

    /// Makes tap effects in advance.
    void InitHeartPool();
    Ref<ClickFX> GetAHeartFXGo();

private:
    void Created() override { Instance = this; }
    void Update() override;
    void ShowTap();

    static inline ScreenShape shape;

    Ref<UIFloatText> uiFloatText;
    Ref<Node> clickFXContent, _Block;
    Ref<ClickFX> clickFX;
    int32_t startClickFXPoolSize = 5;
    bool hasPools = false;
    std::vector<Ref<ClickFX>> clickFXPools, clicFXShowPool;

    DESCRIBE_LATER(UIMgr, Component)
};

}  // namespace Game
