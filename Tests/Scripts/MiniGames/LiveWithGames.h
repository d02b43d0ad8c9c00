/*
 * Base for tests of the games inside a live: its constructor unlocks them, provides a game to
 * stream and starts the live. Play then sets a game, opens it and hands back its data, and Reopen
 * closes the popup and returns by the bubble in the room. The helper that holds the current game
 * is a singleton, so it is disposed of after each test.
 */
#pragma once
#include <gtest/gtest.h>

#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/RoomsInPlay.h"

namespace Game {

/// A live that runs in the rooms, with viewers who want to play.
struct LiveWithGames : testing::Test {
    // Has to stay above player, which is bound to a member of it.
    RoomsInPlay rooms;
    ::Test::Player& player = rooms.player;
    InteractGameHelper* games = nullptr;

    LiveWithGames() {
        StartRoad::Take("MiniGames.Init");
        games = &InteractGameHelper::Instance();
        GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(SysID::ID_Interact);
        GameDataMgr::_LiveGameUserData->AddANewGame("PC_Game_1001", 0);
        // Set by hand, so the live can start without waiting for the game to arrive.
        GameDataMgr::_LiveGameUserData->GetGameDataById("PC_Game_1001")->Status =
            EStoreGameStatus::AreadyHave;
        LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
        player.Wait(0.5f);
    }
    // Runs before rooms is destroyed, so the helper goes while the rooms still exist.
    ~LiveWithGames() override { InteractGameHelper::Dispose(); }

    int64_t Amount(const char* goods) { return GameDataMgr::_InBagItemUserData->GetAmountById(goods); }
    /// Begins the game and opens it.
    template <class Data>
    Data& Play(EInteractGame game) {
        games->SetNowGame(game);
        games->OpenInteractGame();
        player.Wait(0.6f);
        // The data belongs to the helper. A Data type that does not fit the game throws
        // std::bad_cast here instead of giving a wrong view of it.
        return dynamic_cast<Data&>(*games->nowGameData());
    }
    /// Closes the game and comes back to it by the bubble.
    void Reopen(const char* pop) {
        player.Tap(std::string(pop) + "/UIBtn_Close");
        // Without this, WaitFor below could be satisfied by the popup that is just closing.
        player.WaitUntilGone(pop);
        player.Tap("LiveRoom_Bubble/uiBtn");
        player.WaitFor(pop);
        player.Wait(0.3f);
    }
};

}  // namespace Game
