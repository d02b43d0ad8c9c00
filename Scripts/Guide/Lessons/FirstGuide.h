#pragma once
#include "Scripts/Guide/BeginnerGuide.h"

namespace Game {

/// The first live: buy a game, go on air, tap the clock faster, remove an unkind comment, take a gift, end
/// early, and collect.
class FirstGuide : public BeginnerGuide {
public:
    void OnLeaveForNextGuide() override;
    void StopScript() override;
    Routine OnStartGuide_Loop() override;

private:
    /// The live itself; and what it has brought.
    Routine RecoverPoint1();
    Routine RecoverPoint2();

    /// In full light the player taps the room as he likes. A hand shows how.
    void LetTap(std::string_view row);
    void EndTapping();
    Routine ITreatCommentAndGift();
    /// Until the live may be ended for free. Without energy the hand shows where some comes from.
    Routine IKeepEnergyUp();

    DESCRIBE(FirstGuide, BeginnerGuide)
};

}  // namespace Game
