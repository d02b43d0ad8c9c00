#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// Platforms and battles: sign the first contract, win a battle, and raise a card with what that has brought.
class FourteenthGuide : public FeatureGuide {
protected:
    bool CheckNeedStartGuide() override;
    /// Closes whatever is open, but nothing that the player has paid for and is still playing.
    bool IsScreenFree() const override { return !IsInGame(); }
    Routine OnStartGuide_Loop() override;

private:
    Routine ISign();
    Routine IFight();
    /// A hand of cards that is better than the first.
    Routine ITakeHand();
    /// Then the player is alone with the battle, until its end.
    Routine IPlayFirstCard();
    Routine IWaitForEndOfBattle();
    Routine IPractise();
    Routine IOpenPlatform(std::string_view row);

    DESCRIBE(FourteenthGuide, FeatureGuide)
};

/// The same by its former name, under which old saves say that it was seen. Nobody asks for it any more.
class EleventhGuide : public FourteenthGuide {
    bool CheckNeedStartGuide() override { return false; }

    DESCRIBE(EleventhGuide, FourteenthGuide)
};

}  // namespace Game
