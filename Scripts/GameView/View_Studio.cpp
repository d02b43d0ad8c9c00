#include "Scripts/GameView/View_Studio.h"

#include "Scripts/Framework/MEventCentre.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Tables/StudioStaffCfgs.h"

namespace Game {

void View_Studio::Created() {
    MEventCentre::AddListener(this, MEventType::OnStaffLvChangedArgs, &View_Studio::OnStaffLvChanged);
    MEventCentre::AddListener(this, MEventType::OnSystemUnlockArgs, &View_Studio::OnSystemUnlock);
}

void View_Studio::Destroyed() {
    MEventCentre::RemoveListener(this);
}

void View_Studio::Init() {
    if (std::exchange(isInit, true)) return;
    UpdateAllSlot();
    for (auto& slot : slotStudioL())
        if (auto* desk = dynamic_cast<Slot_StudioWorkDesk*>(slot.Get())) desk->UpdateTargetSkin();
    CheckLock();
}

const std::vector<Ref<Slot_Studio>>& View_Studio::slotStudioL() {
    if (m_SlotStudioL.empty())
        for (auto* slot : GetNode().GetAllBelow<Slot_Studio>(true)) m_SlotStudioL.push_back(slot);
    return m_SlotStudioL;
}

void View_Studio::UpdateAllSlot() {
    for (auto& slot : slotStudioL()) slot->UpdateSlot();
}

void View_Studio::OnStaffLvChanged(const OnStaffLvChangedArgs& args) {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataById(args.staffId);
    auto job = staff ? FromText<EStudioEquipType>(staff->JobType) : std::nullopt;
    if (auto desk = job ? FindSlot(*job) : nullptr) desk->UpdateSlot();
}

void View_Studio::OnSystemUnlock(const OnCommonStringArgs& args) {
    if (args.msg == StudioSystem) CheckLock();
}

void View_Studio::CheckLock() {
    _lock->SetActive(!GameDataMgr::_SystemUnlockUserData->CheckSystemIsUnlock(StudioSystem));
}

}  // namespace Game
