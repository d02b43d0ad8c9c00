/*
 * Shows the screens before, during and after a live. Most openers make sure that the player has a
 * game, start a live with it or hand its id to a pop, and then adjust the shared records to the
 * moment wanted. Events and refreshes come after the records are written, since they are what
 * makes the screen read them.
 */
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Live/FBtn_Double.h"
#include "Scripts/Live/Pop_ProficiencyPropAdd.h"
#include "Scripts/Live/Pop_ProficiencyUpStage.h"
#include "Scripts/Live/Pop_StreamingReviewAward.h"
#include "Scripts/Live/Preparing/Pop_SelectAnchor.h"
#include "Scripts/Live/Rating/Pop_LiveRate.h"
#include "Scripts/Live/Window_LiveStreaming.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/LiveScreens.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Belongings.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// The first game that the player has; a new player gets one.
static std::string AGame() {
    // The id goes through OwnGame even when it comes from the list, so callers can look the game
    // up afterwards without a test for null.
    auto& games = GameDataMgr::_LiveGameUserData->liveGameUserDatas;
    return OwnGame(games.empty() ? "PC_Game_1001" : games.front().GameId).GameId;
}

// The empty text means that no friend joins the live.
static void GoLive() {
    LiveHelper::StartStreaming(AGame(), "Style_1001", "", {});
}

static void Rate(int64_t lostToBombs = 0) {
    GoLive();
    // A fresh container replaces what an earlier live has left, and one entry carries the whole
    // loss: 1234 for "Pop_LiveRate.bombed", 0 for the plain rating.
    GameDataMgr::_LiveUserData->RemoveLiveGiftsUserDataArges.emplace()[1].Price = lostToBombs;
    auto& live = *GameDataMgr::_LiveUserData;
    // Puts SpeedTime one past LiveTime, for example 601 for a live of 600, so the rating opens on
    // a live that has run its full length.
    live.SpeedTime = live.LiveTime + 1;
    Pop_LiveRate::Open();
}

/// Something has happened at the door.
static void ShowEvent(const char* id) {
    // The main window is opened before the broadcast, so it is there to react to it. The id is
    // written in between, because the event itself carries none.
    Window_Main::Open();
    GameDataMgr::_RandomEventUserData->noBodyEventID = id;
    MEventCentre::Broadcast(MEventType::OnNewNoPersonRandomEvent_NoArgs);
}

static const bool joined = Screens::Join({
    {"Group_RandomEvent", [] { ShowEvent("NoBodyEvent_1001"); }},
    {"Group_RandomEvent.long", [] { ShowEvent("NoBodyEvent_1019"); }},
    {"Window_LiveStreaming", GoLive},
    {"FBtn_Double.end",
     [] {
         Window_Main::Open();
         GoLive();
         // Set after GoLive, so the start of the live cannot overwrite it.
         GameDataMgr::_LiveUserData->LiveTime = 600;
         GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(SysID::ID_Live_Doubler);
         GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.AddDoubleGiftKeepTime(60);
         // The button must exist by now, as Instance is used without a test. It is refreshed last,
         // when the system is unlocked and there are 60 seconds of double income to show.
         FBtn_Double::Instance->RefreshUI();
     }},
    {"Window_LiveStreaming.talk",
     [] {
         GoLive();
         Neighbours::ShowStreamerBubble("大家晚上好，今天我们来种萝卜！");
     }},
    {"Pop_LivePrepare",
     [] { PopMgr::Instance()->Open(EPopName::Pop_LivePrepare, Pop_LivePrepareOpenArgs{AGame()}); }},
    {"Pop_SelectAnchor.friends",
     [] {
         // All three have passed, which makes them candidates. The third is then put on its
         // cooldown and the first is handed over as the one chosen, so the list shows three
         // different states.
         for (auto* id : {"Friend_1001", "Friend_1002", "Friend_1003"})
             GameDataMgr::_FriendUserData->SaveState(id, FriendState::AlreadyPass).NowChatIndex = 3;
         GameDataMgr::_LivePlatformUserData->SetFriendCD("Friend_1003");
         PopMgr::Instance()->Open<Pop_SelectAnchor>(Pop_SelectAnchorOpenArgs{"Friend_1001", {}});
     }},
    {"Pop_LiveRate", [] { Rate(); }},
    {"Pop_LiveRate.bombed", [] { Rate(1234); }},
    {"Pop_ProficiencyPropAdd", [] { Pop_ProficiencyPropAdd::Open()->SetGameID(AGame())->RefreshUI(); }},
    {"Pop_ProficiencyUpStage",
     [] {
         const std::string game = AGame();
         // AGame has made sure that the record exists. The proficiency is raised before the pop
         // opens, so the pop finds the new value.
         GameDataMgr::_LiveGameUserData->GetGameDataById(game)->Proficiency = 300;
         PopMgr::Instance()->Open<Pop_ProficiencyUpStage>(Pop_ProficiencyUpStageOpenArgs{game, {}});
     }},
    {"Pop_StreamingReviewAward",
     [] { PopMgr::Instance()->Open<Pop_StreamingReviewAward>(Pop_StreamingReviewAwardArgs{1250}); }},
    {"Pop_LiveRateRequest",
     [] { PopMgr::Instance()->Open(EPopName::Pop_LiveRateRequest, Common_StringArgs{AGame()}); }},
});
