#pragma once
#include <array>

#include "Engine/Assets/Bundle.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Motion/Tween.h"
#include "Engine/UI/Selectable.h"
#include "Scripts/Game.h"

namespace Game {

enum class UIClickTweenType { None, PressShrink };
DESCRIBE_ENUM(UIClickTweenType, None, PressShrink)

/// What a button does to draw attention while nothing happens.
enum class UIStandby { None, Breath, ShakeRotate };
DESCRIBE_ENUM(UIStandby, None, Breath, ShakeRotate)

/// How a button shows up.
enum class UIAppear { None, Expand };
DESCRIBE_ENUM(UIAppear, None, Expand)

enum class UIButtonTweenType { OnDown, OnUp, Standby, Appear };

/// The game's button. It gives way under the finger, and can breathe or shake until someone taps it.
///
/// It clicks also when it is switched off: the screen decides what then to say. Bind it with
/// ExtendMethods::SetOnClick, which adds the sound.
class UIButton : public Engine::Selectable, public Engine::ClickHandler {
public:
    Event<> onClick;
    /// When it has shrunk under the finger, and when it has grown back.
    Event<> onDown, onUp;

    void ChangeStandbyEffect(UIStandby effect);
    /// What a tap on it is about, in any words. With something new it counts as another button: a second tap,
    /// or a press under way, was meant for the one before.
    void SetMeaning(std::string_view what);
    bool IsDown() const { return _IsDown; }

    /// Ends at the next click; if wanted, also when the button is no longer to be seen. A button that is gone
    /// is waited for no longer.
    static Routine IWaitUntilClick(Ref<UIButton> button, bool completeIfInvisible = false,
                                   float checkDeltaTime = 0);

    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerExit(Engine::PointerEvent& event) override;
    void OnPointerClick(Engine::PointerEvent& event) override;
    bool TakesEveryTap() const override { return takesEveryTap; }

protected:
    void Ready() override;
    void Enabled() override;
    void Disabled() override;
    void ShowState() override;

private:
    using Type = UIButtonTweenType;
    Engine::Tween& TweenOf(Type type) { return _ActiveTweens[size_t(type)]; }
    void BuildTweens();
    void BuildStandby();
    bool TryPlayTweener(Type type, const Event<>* event = nullptr);

    UIClickTweenType _UIClickTweenType = UIClickTweenType::PressShrink;
    UIStandby _StandbyEffect = UIStandby::None;
    UIAppear _AppearEffect = UIAppear::None;
    float _PressShrinkTime = 0.1f;
    /// What moves; the button itself when not set.
    Ref<Node> _TweenNode;
    /// How it looks switched off, when a tint is not enough.
    Engine::AssetRef<Engine::Sprite> disabledSprite;
    /// For quick fingers: it never takes a tap for the double of the last one.
    bool takesEveryTap = false;

    Vec2 _ScaleBase{1, 1};
    float _AngleBase = 0;
    std::array<Engine::Tween, 4> _ActiveTweens;
    std::string meaning;
    bool _Inited = false, _IsDown = false, _isPointerDown = false, _WaitUntilClickFlag = false;
    /// What the disabled one stands in for.
    Engine::AssetRef<Engine::Sprite> enabledSprite;

    DESCRIBE(UIButton, Selectable, _UIClickTweenType, _StandbyEffect, _AppearEffect, _PressShrinkTime,
             _TweenNode, disabledSprite, takesEveryTap)
};

}  // namespace Game
