/*
 * Opens the small games inside a live, as they are played there, and the result pop of one of them
 * on its own. The player is given a game if there is none, a live starts with it, and then the
 * helper opens the small game chosen.
 */
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"
#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// In a live, where it is played.
static void Play(EInteractGame game) {
    auto& games = *GameDataMgr::_LiveGameUserData;
    if (games.liveGameUserDatas.empty()) games.AddANewGame("PC_Game_1001", 0);
    // The first game may still be on its way in a save, so it is marked as owned before the live
    // starts with it.
    games.liveGameUserDatas.front().Status = EStoreGameStatus::AreadyHave;
    LiveHelper::StartStreaming(games.liveGameUserDatas.front().GameId, "Style_1001", "", {});
    // OpenInteractGame takes no argument and opens what was set here, so the order matters.
    InteractGameHelper::Instance().SetNowGame(game);
    InteractGameHelper::Instance().OpenInteractGame();
}

static const bool joined = Screens::Join({
    {"Pop_LiveQA", [] { Play(EInteractGame::LiveAQ); }},
    {"Pop_LiveBarrage", [] { Play(EInteractGame::ReportBarrage); }},
    {"Pop_LiveCannon", [] { Play(EInteractGame::LiveCannon); }},
    {"Pop_LiveSinging", [] { Play(EInteractGame::LiveSinging); }},
    {"Pop_SmallGameGetPotencyResult", [] { Pop_SmallGameGetPotencyResult::Open()->SetDebrisData(142); }},
});
