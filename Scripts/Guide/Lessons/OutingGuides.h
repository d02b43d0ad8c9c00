#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// The first outing, from the garage to the first move. It costs no stamina. Two guides lead to it; whoever
/// has seen one needs no other.
class OutingGuide : public FeatureGuide {
protected:
    Routine IGoOut();

private:
    /// The outing that the hand points at is free, also when the list fills its row anew.
    static Routine IGiveAwayFirst();

    DESCRIBE(OutingGuide, FeatureGuide)
};

/// Begins in the rooms, as soon as there is an agent who knows where to go.
class TenthGuide : public OutingGuide {
    bool CheckNeedStartGuide() override;
    Routine OnStartGuide_Loop() override;

    DESCRIBE(TenthGuide, OutingGuide)
};

/// Begins in the garage, when the player has found the way there himself.
class FifteenthGuide : public OutingGuide {
    bool CheckNeedStartGuide() override;
    bool IsScreenFree() const override;
    Routine OnStartGuide_Loop() override;

    DESCRIBE(FifteenthGuide, OutingGuide)
};

}  // namespace Game
