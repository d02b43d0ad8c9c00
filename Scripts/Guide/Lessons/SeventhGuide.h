#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// The first duel. A hand shows where to tap for power, and goes while there is a shot to be taken.
class SeventhGuide : public FeatureGuide {
    bool CheckNeedStartGuide() override;
    Routine OnStartGuide_Loop() override;
    Routine IFight();
    Routine IAccompany();

    DESCRIBE(SeventhGuide, FeatureGuide)
};

}  // namespace Game
