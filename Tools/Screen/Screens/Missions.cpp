/*
 * Fills the mission, task, tutorial and delivery pops with a believable mix of states and opens
 * them. Each helper writes progress, end times or orders into the player's records first, because
 * the pops are opened with no more than a page or nothing at all. Orders already in the save are
 * kept, so the mix is exact only for someone new.
 */
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Missions/Pop_Deliver.h"
#include "Scripts/Missions/Pop_DeliveryOpenBox.h"
#include "Scripts/Missions/Pop_Mission.h"
#include "Scripts/Missions/Pop_OpenNotification.h"
#include "Scripts/Missions/Pop_TutorialMission.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Rules/DeliveryScreens.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// A day in the middle: some missions are claimed, done, begun and not begun.
static void ShowMissions() {
    int place = 0;
    for (auto* mission : GameDataMgr::_DailyUserData->_DailyMissionUserDataArgs.GetMissions()) {
        auto* row = GameDataMgr::DailyMissionCfgs->GetConfig(mission->ID);
        // Progress cycles through none, half and all: a goal of 10 gives 0, 5, 10 and then 0
        // again. A mission without a row keeps its progress but still takes up a place.
        if (row) mission->ProgressValue = row->Value1 * (place % 3) / 2;
        // Only the sixth mission is claimed. Its place is 5, and 5 % 3 is 2, so it is also one
        // with full progress. The place is counted up here, after its last use.
        mission->HasClaimAward = place++ == 5;
    }
    place = 0;
    for (auto* row : GameDataMgr::AchievementCfgs->DesList()) {
        auto* achievement = GameDataMgr::_AchievementUserData->Find(row->ID);
        // Places 1, 5, 9 and 13 reach their goal, and of these 1 and 9 are claimed below. So a
        // claimed achievement is also a finished one, and 5 and 13 wait to be claimed. The goal is
        // text in the table and has to be converted.
        if (place % 4 == 1) achievement->ProgressValue = ExtendMethods::_ToLong(row->Value1);
        achievement->HasClaimAward = place++ % 8 == 1;
    }
    Pop_Mission::Open();
}

static void ShowSpecialTask(int64_t secondsLeft) {
    auto& events = *GameDataMgr::_RandomEventUserData;
    events.SetSpecialEventID(GameDataMgr::RandomEventCfgs->randomEventCfgD["SpecialEvent"].front()->ID);
    events.StartSpecialEvent();
    // Written after the start, so it replaces the end that the start has set. 725 leaves 12
    // minutes and 5 seconds; -5 means that the time ran out five seconds ago.
    events.specialEndTime = TimeHelper::GetServerTime() + secondsLeft;
    Pop_Mission::Open();
}

static void ShowTutorialMission(int order, bool isDone) {
    auto& tutorial = *GameDataMgr::_TutorialMissionUserData;
    // The mission is chosen before its progress is set, so the progress counts for this one and
    // not for the mission before it.
    tutorial.SetMiSSion(order);
    if (isDone) tutorial.SetActionProgress(99);
    Pop_TutorialMission::Open();
}

// Shared by the list of deliveries and the box that is opened.
static const std::vector<std::string> Pieces = {"LiveRoom_Chair_02", "LiveRoom_FillLight_02",
                                                "LiveRoom_Pet_03"};

static void ShowDeliveries(const char* page) {
    auto& observers = GameObserverMgr::Instance();
    int64_t now = TimeHelper::GetServerTime();
    for (int i = 0; auto& id : Pieces) {
        if (GameDataMgr::_LiveRoomEquipUserData->CheckHaveEquip(id)) continue;
        // `i` grows only for pieces that are really ordered, so the first arrives in 40 seconds
        // and the next ones in 3040 and 6040, without a gap for a piece already owned.
        GameDataMgr::_LiveRoomEquipUserData->AddANewEquip(id, now + 40 + 3000 * i++, false);
        observers.liveEquip->AddAEquipToDeliverList(id);
    }
    for (auto* id :
         {"PC_Game_1006", "Console_Game_1003", "Handheld_Game_1002", "Mobile_Game_1005", "PC_Game_1010"})
        if (!GameDataMgr::_LiveGameUserData->GetGameDataById(id))
            GameDataMgr::_LiveGameUserData->AddANewGame(id, now);
    // Both pages have been filled by now; `page` only picks the one to show, "1" for the
    // downloads.
    PopMgr::Instance()->Open<Pop_Deliver>(Common_StringArgs{page});
}

// "Pop_Deliver.empty" adds nothing, so it is empty only when the save has nothing on its way.
static const bool joined = Screens::Join({
    {"Pop_OpenNotification", [] { Pop_OpenNotification::Open(); }},
    {"Pop_Mission", ShowMissions},
    {"Pop_Mission.special", [] { ShowSpecialTask(725); }},
    {"Pop_Mission.specialdone", [] { ShowSpecialTask(-5); }},
    {"Pop_TutorialMission", [] { ShowTutorialMission(10, false); }},
    {"Pop_TutorialMission.done", [] { ShowTutorialMission(20, true); }},
    {"Pop_Deliver", [] { ShowDeliveries("0"); }},
    {"Pop_Deliver.downloads", [] { ShowDeliveries("1"); }},
    {"Pop_Deliver.empty", [] { Pop_Deliver::Open(); }},
    {"Pop_DeliveryOpenBox",
     [] {
         PopMgr::Instance()->Open<Pop_DeliveryOpenBox>(Pop_DeliveryOpenBoxArgs{{600, 700}, Pieces});
     }},
});
