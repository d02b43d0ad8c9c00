#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// The phone shelf has come: put it up, and buy the first game for phones.
class FifthGuide : public FeatureGuide {
    bool CheckNeedStartGuide() override;
    /// Begins over the parcel with the shelf.
    bool IsScreenFree() const override { return true; }
    Routine OnStartGuide_Loop() override;
    Routine IFindGame();

    DESCRIBE(FifthGuide, FeatureGuide)
};

}  // namespace Game
