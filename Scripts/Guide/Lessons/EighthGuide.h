#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// The streamer's skills: dig for potential once, for free, and raise the first skill with what was found.
class EighthGuide : public FeatureGuide {
    bool CheckNeedStartGuide() override;
    Routine OnStartGuide_Loop() override;
    Routine IDig();
    /// Tile after tile, until something comes to light.
    Routine IFindSomething();
    Routine IRaiseSkill();

    DESCRIBE(EighthGuide, FeatureGuide)
};

}  // namespace Game
