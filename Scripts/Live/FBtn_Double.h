#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/SystemUnlockSwitchForBtn.h"

namespace Engine {
class Animator;
}

namespace Game {

class Wanderer;
struct OnFocusViewArgs;
struct OnLiveStartArgs;

/// Shows how long double income still lasts, and offers more. When it runs out in the middle of a live, a
/// bubble comes out and reminds the player.
class FBtn_Double : public FuncButton<FBtn_Double> {
public:
    void RefreshUI();
    /// The bubble is out, or comes out now.
    bool IsReminding() const;

private:
    void Enabled() override;
    void Disabled() override;
    void OnClickButton() override;
    void OnPopClosed();
    void OnLiveStart(const OnLiveStartArgs&);
    void OnFocusView(const OnFocusViewArgs& args);
    Routine Tick();

    // ---- the bubble
    bool MayRemind() const;
    void OnDoubleStartAnimEnd();
    /// In the world.
    void CheckNeedSpawnBubble(Vec2 place);
    void SpawnAnywhere();
    /// Sends it home as soon as there is nothing to remind of.
    Routine WatchBubble();
    void HideBubble();

    Ref<Node> countDown;
    Ref<KKText> KKTxt_DoubleCountDown;
    Ref<Engine::Animator> anim;
    Ref<SystemUnlockSwitchForBtn> systemUnlockSwitch;
    Ref<UIButton> doubleBubblesBtn;
    Ref<Wanderer> wanderer;
    /// Where the bubble first appears. It drifts among the gifts.
    Ref<Node> bubbleStart;
    RoutineHandle tick, watch;
    Engine::Tween wayHome;

    DESCRIBE_LATER(FBtn_Double, BaseFuncButton)
    METHODS(FBtn_Double, OnDoubleStartAnimEnd)
};

}  // namespace Game
