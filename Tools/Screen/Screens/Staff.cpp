/*
 * Gives the table of screens those of the studio and its staff. The openers write levels, rest and
 * training straight into the StudioUserData that the game itself uses, then open a pop by the
 * staff id or bring the studio into view. Records are always written before the screen opens or is
 * refreshed, and they stay changed for whatever is opened later in the same game.
 */
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_Studio.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Studio/Staff/Director.h"
#include "Scripts/Studio/Staff/Pop_StaffDetail.h"
#include "Scripts/Studio/Staff/Pop_StaffShowcase.h"
#include "Scripts/Studio/Staff/Pop_StaffWork.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

static StudioUserData& Studio() {
    return *GameDataMgr::_StudioUserData;
}

/// Someone of that level, with so many seconds of rest still to come.
static void ShowStaff(const std::string& id, int64_t level, int64_t rest = 0) {
    // A level of 0 writes nothing, so the pop shows the staff member as the save has them. Note
    // the order of the arguments: the record takes rest before level.
    if (level > 0) Studio().SetStaffLevelData(id, rest, level);
    PopMgr::Instance()->Open<Pop_StaffDetail>(Common_StringArgs{id});
}

// A shift of 0 leaves the room manager idle at level 1; a greater one starts training of that
// length before the pop opens.
static void ShowWork(int64_t shift) {
    Studio().SetStaffLevelData("Staff_RoomManager", 0, 1);
    if (shift > 0) Studio().Train("Staff_RoomManager", shift, false);
    PopMgr::Instance()->Open<Pop_StaffWork>(Common_StringArgs{"Staff_RoomManager"});
}

/// Everyone at something else, and the robot in the middle.
static void ShowStudio() {
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ViewStudioCondition");
    Studio().SetStaffLevelData("Staff_RoomManager", 0, 1);
    Studio().SetStaffLevelData("Staff_Business", 0, 5);
    Studio().SetStaffLevelData("Staff_Publicity", 0, 10);
    Studio().Train("Staff_Business", 4000, false);
    // Set by hand, so that finished training shows without any having run. The result of the
    // lookup is used unchecked; the level given above comes first.
    Studio().GetStaffUserDataById("Staff_Publicity")->StudioTrainStatus = EStudioTrainStatus::TrainEnd;
    auto studio = ViewMgr::Instance()->Find<View_Studio>(EGameView::View_Studio);
    // The view is already there and is only looked up, so its slots have to be told of the records
    // changed above.
    studio->UpdateAllSlot();
    studio->sceneNode->Focus();
}

static const bool joined = Screens::Join({
    {"Studio", ShowStudio},
    {"Studio.robot",
     [] {
         // Added before ShowStudio, whose UpdateAllSlot then already finds this time in the
         // records.
         Studio().AddMgrAddSpeedTime(1800);
         ShowStudio();
     }},
    {"Pop_StaffDetail", [] { ShowStaff("Staff_RoomManager", 0); }},
    {"Pop_StaffDetail.level", [] { ShowStaff("Staff_Broker", 3); }},
    {"Pop_StaffDetail.stage", [] { ShowStaff("Staff_Broker", 9); }},
    {"Pop_StaffDetail.resting", [] { ShowStaff("Staff_RoomManager", 4, 1080); }},
    {"Pop_StaffDetail.top", [] { ShowStaff("Staff_Publicity", 15); }},
    {"Pop_StudioMgr.full",
     [] {
         // 4 * 3600 makes 14400, eight times what Studio.robot adds.
         Studio().AddMgrAddSpeedTime(4 * 3600);
         PopMgr::Instance()->Open<Pop_StudioMgr>();
     }},
    {"Pop_StaffWork", [] { ShowWork(0); }},
    {"Pop_StaffWork.working", [] { ShowWork(90); }},
    {"Pop_StaffShowcase",
     [] {
         PopMgr::Instance()->Open<Pop_StaffShowcase>(Pop_StaffShowcaseOpenArgs{"Staff_RoomManager", 0});
     }},
    {"Pop_StaffShowcase.promoted",
     [] {
         // The record gets level 10 first, so that it agrees with the promotion that the showcase
         // presents.
         Studio().SetStaffLevelData("Staff_Broker", 0, 10);
         PopMgr::Instance()->Open<Pop_StaffShowcase>(Pop_StaffShowcaseOpenArgs{"Staff_Broker", 1});
     }},
});
