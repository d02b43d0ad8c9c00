#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// Friends: make the first one, and begin a chat.
class SixthGuide : public FeatureGuide {
    bool CheckNeedStartGuide() override;
    Routine OnStartGuide_Loop() override;
    Routine IMeetFriend();

    DESCRIBE(SixthGuide, FeatureGuide)
};

}  // namespace Game
