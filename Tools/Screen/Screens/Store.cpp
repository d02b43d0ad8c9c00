/*
 * Gives the table of screens those of the store: its tabs, the details of equipment, costumes and
 * games, and the pops that follow a purchase or an update. Openers that need a game in the
 * player's hands put it there first, through OwnGame or the live game records, and then open the
 * pop with the same id.
 */
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Store/Pop_AutoLiveGameDetail.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"
#include "Scripts/Store/Pop_StatsIncrease.h"
#include "Scripts/Store/Pop_StoreDress.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/Store/Pop_StoreGameUpdate.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Belongings.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

// Open takes no argument, so the tab travels through the static showTag, which must be set before.
// It keeps its value afterwards.
static void ShowStore(int32_t tab) {
    Pop_LiveStore::showTag = tab;
    Pop_LiveStore::Open();
}

static void ShowGame(const std::string& gameId) {
    Pop_StoreGameDetail::Open()->SetData({gameId});
}

static const bool joined = Screens::Join({
    {"Pop_LiveStore", [] { ShowStore(Pop_LiveStore::Equipment); }},
    {"Pop_LiveStore.games", [] { ShowStore(Pop_LiveStore::Games); }},
    {"Pop_LiveStore.costumes", [] { ShowStore(Pop_LiveStore::Costumes); }},
    {"Pop_StoreDress", [] { PopMgr::Instance()->Open<Pop_StoreDress>(Pop_StoreDressOpenArgs{1}); }},
    {"Pop_LiveStoreBuyEquip", [] { Pop_LiveStoreBuyEquip::Open()->SetData({"LiveRoom_Camera_01"}); }},
    {"Pop_AutoLiveGameDetail",
     [] { Pop_AutoLiveGameDetail::Open()->SetData({OwnGame("PC_Game_1001").GameId}); }},
    {"Pop_StoreGameDetail", [] { ShowGame("PC_Game_1001"); }},
    {"Pop_StoreGameDetail.dear", [] { ShowGame("PC_Game_1012"); }},
    {"Pop_StoreGameDetail.owned",
     [] {
         // OwnGame returns a reference to the player's own record, so hot is changed in the game's
         // data and not in a copy.
         OwnGame("PC_Game_1002").hot = 40;
         ShowGame("PC_Game_1002");
     }},
    {"Pop_StoreGameDetail.loading",
     [] {
         // The time handed over lies 20 before the server's present one, so the game counts as
         // added a little while ago and not just now.
         GameDataMgr::_LiveGameUserData->AddANewGame("PC_Game_1005", TimeHelper::GetServerTime() - 20);
         ShowGame("PC_Game_1005");
     }},
    {"Pop_StoreGameUpdate",
     [] {
         // Only the owning matters here; the returned record is not needed.
         OwnGame("PC_Game_1001");
         PopMgr::Instance()->Open<Pop_StoreGameUpdate>(Pop_StoreGameUpdateOpenArgs{"PC_Game_1001"});
     }},
    {"Pop_StatsIncrease",
     [] {
         PopMgr::Instance()->Open<Pop_StatsIncrease>(Pop_StatsIncreaseOpenArgs{20, 45, 12, 30});
     }},
    {"Pop_TrophyWarning", [] { Pop_TrophyWarning::Open(); }},
});
