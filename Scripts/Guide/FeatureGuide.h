#pragma once
#include "Scripts/Framework/EGameView.h"
#include "Scripts/Guide/GuideScript.h"

namespace Game {

/// What the guides share that show a feature when it opens. Each waits for a moment in which all that it
/// needs is there and the player does nothing else, and then asks to be run.
class FeatureGuide : public GuideScript {
protected:
    void Enabled() override;
    /// Whether its feature is there to be shown. Asked in every frame, as long as no guide runs or waits.
    virtual bool CheckNeedStartGuide() = 0;
    /// Whether it may begin over what is open now. Most wait until nothing is.
    virtual bool IsScreenFree() const;

    /// The main window is gone in battles and outings, and its buttons while a live rushes on.
    static bool AreRoomsInSight();
    /// Whether the player is in the middle of something that he has paid for.
    static bool IsInGame();
    static bool IsComplete(GuideGroupType guide);
    static bool IsIn(EGameView room);
    /// Moves to that room, from whichever the player looks at.
    static Routine IGoTo(EGameView room);

    // ---- what analytics counts
    enum FreshStep {
        PlayWithViewers = 14,
        BuyFourthGame = 15,
        DigForPotential = 16,
        BuyFifthGame = 17,
        SignWithPlatform = 18,
        ChatWithFriend = 19,
        FightDuel = 20,
        RunStudio = 21,
    };

private:
    Routine WaitToCheck();

    DESCRIBE(FeatureGuide, GuideScript)
};

}  // namespace Game
