/*
 * Takes the player through growth, staff training and a first friend, mixing guided steps with
 * fixed taps. FollowTheHand does the guided part and calls DigOn whenever the digging board is
 * left to the player; a training is handed to SmallGames, which reports to the same arrived.
 */
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Tour/Road.h"
#include "Tests/Tour/SmallGames.h"
#include "Tools/Screen/Belongings.h"

// The streamer grows, so does the staff, and friends come.

void Road::RaiseASkill() {
    FollowTheHand();
    arrived("a skill gets better");
    Game::PopMgr::Instance()->CloseAll();
    player.Wait(0.5f);
}

// Makes a single move per call and relies on being called again while the board is in sight. An
// offer of an ad that lies over the board is closed first, and the digging waits for the next
// call. Otherwise the first tile that still has touches left is clicked.
void Road::DigOn() {
    if (player.Sees("Pop_CommonSingleAD")) {
        player.Wait(0.5f);
        return player.Tap("Pop_CommonSingleAD/UIBtn_Close");
    }
    auto game = Game::PopMgr::Instance()->FindActive<Game::Pop_SmallGameGetPotency>();
    for (auto* tile : game->GetNode().GetAllBelow<Game::TileItem>())
        if (tile->TouchNum() > 0) return tile->OnClick(*tile);
}

void Road::TrainTheStaff() {
    player.Tap("FBtn_Left");
    player.Wait(1);
    player.Tap("FBtn_TaskAlloc");
    player.Wait(0.5f);
    arrived("a training is offered");
    player.Tap("Pop_StaffTrain/_Btn");
    player.WaitFor("Pop_SmallGameStudio");
    player.Wait(2);
    SmallGames(player, arrived).PlayWhatIsOpen();
    // The card game ends with a tap on its result and does not wait for the popup to close, so
    // that is done here before the arrow is tapped.
    player.WaitUntilGone("Pop_SmallGameStudio");
    player.Wait(2);
    player.Tap("FBtn_Right");
    player.Wait(1);
}

void Road::MeetFriends() {
    Belongings{.things = {"fans:1900", "coin:1700", "power:100"}}.Give();
    FollowTheHand();
    player.WaitFor("Pop_FriendChat");
    player.Wait(6.5f);
    arrived("what to answer");
    player.Tap("Answer_1");
    player.Wait(1.5f);
    player.Tap("Answer_1");
    player.Wait(4);
    arrived("a chat that went well");
    player.TapAt({0, 400});
    player.WaitUntilGone("Pop_FriendChat");
    player.Wait(2);

    player.Tap("FBtn_Setting");
    player.Wait(0.6f);
    player.Tap("FBtn_FansCollection");
    player.Wait(0.6f);
    arrived("fans to win");
    player.Tap("Fans_CollectionCell/Item_3");
    player.Wait(0.4f);
    arrived("a mystery");
    player.Tap("Pop_FansInfo/UIBtn_Close");
    player.Wait(0.3f);
    player.Tap("Pop_Fans/UIBtn_Close");
    player.WaitUntilGone("Pop_Fans");
}
