#pragma once
#include "Scripts/Guide/BeginnerGuide.h"

namespace Game {

/// Two more lives: one that an ad ends at once, and one with a new game, double income and the list of
/// missions. Then somebody knocks.
class ThirdGuide : public BeginnerGuide {
public:
    void OnLeaveForNextGuide() override;
    Routine OnStartGuide_Loop() override;

private:
    /// The second live; what it has brought; and the third live.
    Routine RecoverPoint1();
    Routine RecoverPoint2();
    Routine RecoverPoint3();
    /// Double income for five minutes.
    Routine IDoubleIncome();
    void LetKnock();

    DESCRIBE(ThirdGuide, BeginnerGuide)
};

}  // namespace Game
