#pragma once
#include "Scripts/UI/Controls/FuncButton.h"

namespace Engine {
class Animator;
}

namespace Game {

struct OnTutorialMissionUpdateProgressArgs;

/// Leads to the tutorial's present mission; it glows when that is done. While the player has few fans a hand
/// points at it whenever there is nothing else to do. After the last mission it is gone.
class FBtn_Guide : public FuncButton<FBtn_Guide> {
public:
    /// Comes and goes with the missions.
    void UpdateActive();

private:
    // It listens while hidden too, or it would never come back.
    void Created() override;
    void Destroyed() override;
    void Enabled() override;
    void Disabled() override;
    void OnClickButton() override;
    void OnTutorialMissionUpdateProgress(const OnTutorialMissionUpdateProgressArgs&) { Refresh(); }
    void Refresh();
    void HideHand();
    Routine ShowHandleTip2();
    bool CheckNeedShowHandleTip() const;

    Ref<Engine::Animator> _Animator;

    DESCRIBE_LATER(FBtn_Guide, BaseFuncButton)
};

}  // namespace Game
