#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// The first game with the viewers, in a live that stands still until it has begun.
class FourthGuide : public FeatureGuide {
public:
    /// A live has begun, or runs on after a start of the game. One that begins in the middle of something
    /// else leaves the guide to the next.
    void OnLive() { isAsked = AreRoomsInSight() && !IsInGame(); }
    void StopScript() override;

private:
    bool CheckNeedStartGuide() override;
    Routine OnStartGuide_Loop() override;
    Routine IPlay();

    bool isAsked = false;

    DESCRIBE(FourthGuide, FeatureGuide)
};

}  // namespace Game
