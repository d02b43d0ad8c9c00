#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// The studio: hire the moderator, send him to work, train with cards meanwhile, and raise him with what his
/// shift has brought.
class NinthGuide : public FeatureGuide {
    bool CheckNeedStartGuide() override;
    Routine OnStartGuide_Loop() override;
    Routine IGoToStudio();
    Routine IHire();
    Routine ISendToWork();
    Routine ITrain();
    Routine ITurnUpPair();
    Routine ICollect();
    Routine IPromote();

    DESCRIBE(NinthGuide, FeatureGuide)
};

}  // namespace Game
