#pragma once
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/Controls/CustomImageText.h"

/// What buying a game and raising it by a level have in common. An offer is the row of the level to come.
namespace Game::GameOffer {

/// Shows what it costs and how long it downloads; the time is hidden when it takes none.
void Show(const GameLVsItem& offer, CustomImageText& price, CustomImageText& downloadTime);

/// Whether the player has the coins. If wanted, who hasn't is told so.
bool CanPay(const GameLVsItem* offer, bool showMsg);

/// Takes the coins for something whose rest an ad has paid: all that there are, but never more than the
/// price. False, and the player is told, when they can't be taken.
bool PayWithAd(int64_t price);

}  // namespace Game::GameOffer
