#pragma once
#include "Engine/Motion/Tween.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// Stands beside a button and may forbid it: its feature is still closed, or a guide leads the player
/// elsewhere.
struct ButtonGate {
    virtual ~ButtonGate() = default;
    /// Whether the button may do now what it is for. If not, it tells the player why.
    virtual bool LetsPass() = 0;
    /// Asks all gates of the button, up to the first that forbids it.
    static bool AllLetPass(const Node& button);
};

/// A button of the main window that opens something or counts something. It stands beside a UIButton. What
/// was won flies to it, and it swells when that arrives. A tap clicks, and then does what the button is for
/// if its gates let it.
class BaseFuncButton : public Component {
public:
    Ref<UIButton> _Button;

    /// Does what a tap does, without the click.
    void ClickButton();
    /// Where things fly to, and what swells when they land.
    virtual Node& GetMoveTarget() { return GetNode(); }
    /// Lets icons of the goods burst out where the player got them and fly here.
    void FlyCollectFx(const Ref<Node>& startTran, const std::string& itemId, Delegate<> callback = {});

protected:
    // Whoever overrides one of these calls it first.
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    virtual void OnClickButton() = 0;
    virtual void OnClickSound();
    virtual void OnDownButton() {}
    virtual void OnUpButton() {}

    // The flights of FuncButton, to a button or none.
    static Engine::Tween MoveTo(const Ref<BaseFuncButton>& button, const Ref<Node>& forMove);
    static void MoveToWithEffect(const Ref<BaseFuncButton>& button, const Ref<Node>& forMove,
                                 Delegate<> callback);
    static void AnimOverMoveToWithEff(const Ref<BaseFuncButton>& button, float delay,
                                      const Ref<Node>& forMove, Delegate<> callback);

private:
    void OnClick();
    /// Swells and goes back to its own size, whatever size it has now.
    void Punch();
    static Routine FlyOne(Ref<BaseFuncButton> button, Ref<Node> flown, Delegate<> callback);
    static Routine FlyMany(Ref<BaseFuncButton> button, float delay, Ref<Node> effect, Delegate<> callback);

    Vec2 _MoveTargetLocalScaleBase{1, 1};
    Engine::Tween punch;

    DESCRIBE(BaseFuncButton, Component, _Button)
};

/// The others find the one on the screen by its class; there is none while it can't be seen:
///
///     if (auto coins = FBtn_Coin::Instance) coins->FlyCoinToUI(award);
///
/// Callbacks of flights always come, once: on arrival, or at once when there is nobody to fly to, nothing
/// that flies, or either is gone on the way. Only a restart of the game calls nobody.
template <class T, class Base = BaseFuncButton>
class FuncButton : public Base {
public:
    using Base::Base;
    static inline Ref<T> Instance;

    /// Hangs the node under the button and moves it there. It stays there.
    static Engine::Tween MoveTo(const Ref<Node>& forMove) { return Base::MoveTo(Instance, forMove); }
    /// The same, and the button swells on its arrival.
    static void MoveToWithEffect(const Ref<Node>& forMove, Delegate<> callback = {}) {
        Base::MoveToWithEffect(Instance, forMove, std::move(callback));
    }
    /// After a delay, lets what an effect has marked (FlyToUINeedCloneChildItem) fly in one by one, destroys
    /// the effect and calls back when the button has its own size again.
    static void AnimOverMoveToWithEff(float delay, const Ref<Node>& forMove, Delegate<> callback = {}) {
        Base::AnimOverMoveToWithEff(Instance, delay, forMove, std::move(callback));
    }

protected:
    void Enabled() override {
        Instance = static_cast<T*>(this);
        Base::Enabled();
    }
    void Disabled() override {
        if (Instance == this) Instance = nullptr;
        Base::Disabled();
    }
};

}  // namespace Game
