/*
 * Runs the room where the staff works. The first Init furnishes the desks; after that, events
 * about a level or a shift refresh the one desk they concern, found through SlotOf. The unlock
 * event lifts the cover and shows the buttons. CheckHaveNews works from records and tables alone,
 * without looking at the desks.
 */
#include "Scripts/GameView/View_Studio.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {
FOUND_BY_NAME(View_Studio)

void View_Studio::Created() {
    MEventCentre::AddListener(this, MEventType::OnStaffLvChangedArgs, &View_Studio::OnStaffLvChanged);
    MEventCentre::AddListener(this, MEventType::OnStudioTrainStatusChangeArgs,
                              &View_Studio::OnTrainStatusChanged);
    MEventCentre::AddListener(this, MEventType::OnSystemUnlockArgs, &View_Studio::OnSystemUnlock);
    // The lock must be right from the start, since the unlock event comes only when something
    // changes.
    _lock->CheckState();
}

void View_Studio::Destroyed() {
    MEventCentre::RemoveListener(this);
}

void View_Studio::Init() {
    // Marks the room as furnished and returns the old mark in one step, so later opens leave here.
    if (std::exchange(isInit, true)) return;
    UpdateAllSlot();
    for (auto& slot : slotStudioL()) slot->MoveIn();
    if (auto desk = FindSlot(EStudioEquipType::RoomManager)) desk->CheckNeedOpenAutoDeal();
    UpdateUIGroup();
}

const std::vector<Ref<Slot_Studio>>& View_Studio::slotStudioL() {
    // Searched once and kept; the loops over desks and FindSlot all go through this list.
    if (m_SlotStudioL.empty())
        for (auto* slot : GetNode().GetAllBelow<Slot_Studio>(true)) m_SlotStudioL.push_back(slot);
    return m_SlotStudioL;
}

void View_Studio::UpdateAllSlot() {
    for (auto& slot : slotStudioL()) slot->UpdateSlot();
}

void View_Studio::UpdateTargetSlot(EStudioEquipType type) {
    auto slot = FindSlot(type);
    if (!slot) return Log::e(Format("未查询到插槽类型为:{0}的插槽", type));
    slot->UpdateSlot();
}

void View_Studio::UpdateUIGroup() {
    const bool isOpen = SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio);
    for (auto& slot : slotStudioL()) slot->ShowButtons(isOpen);
}

Ref<Slot_Studio> View_Studio::SlotOf(const std::string& staffId) {
    // Goes from the ID to the row, from its job text to the enum, and from there to the desk. A
    // miss at any step gives none, which both callers take as nothing to do.
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataById(staffId);
    auto job = staff ? FromText<EStudioEquipType>(staff->JobType) : std::nullopt;
    return job ? FindSlot(*job) : nullptr;
}

void View_Studio::OnStaffLvChanged(const OnStaffLvChangedArgs& args) {
    if (auto desk = SlotOf(args.staffId)) desk->UpdateSlot();
}

void View_Studio::OnTrainStatusChanged(const OnCommonStringArgs& args) {
    // The message of this event is the ID of the staff member.
    auto desk = SlotOf(args.msg);
    if (!desk) return;
    desk->UpdateSlot();
    desk->CheckNeedOpenAutoDeal();
}

void View_Studio::OnSystemUnlock(const OnCommonStringArgs& args) {
    // The event is shared by every system, so other unlocks are passed over.
    if (args.msg != SysID::ID_Studio) return;
    _lock->CheckState();
    UpdateUIGroup();
}

// ---- news

bool View_Studio::CheckHaveNews(std::string& newsType) {
    newsType.clear();
    if (SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio)) return HasStaffNews();
    auto* row = GameDataMgr::SystemUnlockCfgs->GetConfig(SysID::ID_Studio);
    // Without a row, or with the condition unmet, the kind of news stays empty.
    if (!row || !ConditionHelper::IsMeetCondition(DefaultConditioin(row->Type, row->Value))) return false;
    // Set before the price is checked: a player who meets the condition but can't pay gets false
    // together with this kind. A caller must not take false to mean that the text is empty.
    newsType = "CanUnlockStudio";
    return GameDataMgr::_InBagItemUserData->CheckConsum(row->GoodsID, row->GoodsValue);
}

bool View_Studio::HasStaffNews() {
    using enum EStudioTrainStatus;
    auto& studio = *GameDataMgr::_StudioUserData;
    // One person who is idle or has finished a shift is enough, and the table is then not
    // searched.
    if (!studio.GetDataByTrainStatus({NotTrain, TrainEnd}).empty()) return true;
    auto& table = *GameDataMgr::StudioStaffCfgs;
    auto all = table.GetAllData();
    return std::any_of(all.begin(), all.end(), [&](auto* staff) {
        // Someone without a status yet counts as news once the conditions for level 1 are met.
        return studio.GetStudioStaffStatus(staff->ID) == None &&
               ConditionHelper::IsMeetConditions(table.GetTargetIDLevelCondition(staff->ID, 1));
    });
}

}  // namespace Game
