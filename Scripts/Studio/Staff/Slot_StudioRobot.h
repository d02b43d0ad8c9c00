#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/GameView/Slot_Studio.h"

namespace Game {

/// The robot that the director brings. As long as he stays it pays everyone whose shift is over and lets them
/// begin the next, free of charge; then it waves and leaves.
class Slot_StudioRobot : public Slot_Studio {
private:
    void Enabled() override;
    void Disabled() override;
    void CheckInMgrAddSpeed();
    void TryStaffWork();
    void Come();
    Routine Leave();

    /// It is hidden while this place stays awake: that asks every second whether the robot is needed.
    Ref<Node> robot;
    Ref<Engine::Animator> robotAnimator;
    bool isShowRobot = false;
    RoutineHandle leaving;

    DESCRIBE(Slot_StudioRobot, Slot_Studio, robot, robotAnimator)
};

}  // namespace Game
