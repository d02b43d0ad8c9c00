#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/UI/Controls/FuncButton.h"

namespace Game {

struct OnFocusViewArgs;

/// An arrow to the room on one side. It is there while there is a room, and waves when something waits in it.
class ZoneShiftButton : public BaseFuncButton {
public:
    void RefreshUI();

protected:
    explicit ZoneShiftButton(ScenesNavHelper::Direction direction) : direction(direction) {}
    void Enabled() override;

private:
    // While hidden it must hear when to come back.
    void Created() override;
    void Destroyed() override;
    void OnFocusView(const OnFocusViewArgs&) { RefreshUI(); }
    void OnClickButton() override { ScenesNavHelper::TweenMove(direction); }
    Routine KeepUpToDate();

    ScenesNavHelper::Direction direction;
    Ref<Engine::Animator> btnAnim;
    /// Says that the studio there may be opened. Only one of the arrows leads to it.
    Ref<Node> studioUnlock;

    DESCRIBE(ZoneShiftButton, BaseFuncButton, btnAnim, studioUnlock)
};

class FBtn_Left : public FuncButton<FBtn_Left, ZoneShiftButton> {
public:
    FBtn_Left() : FuncButton(ScenesNavHelper::Direction::Left) {}
    DESCRIBE(FBtn_Left, ZoneShiftButton)
};

class FBtn_Right : public FuncButton<FBtn_Right, ZoneShiftButton> {
public:
    FBtn_Right() : FuncButton(ScenesNavHelper::Direction::Right) {}
    DESCRIBE(FBtn_Right, ZoneShiftButton)
};

}  // namespace Game
