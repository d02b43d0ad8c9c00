/*
 * Keeps a desk in step with the record of the staff member it belongs to: whether they are hired,
 * whether they are locked, and which model their level calls for. UpdateSlot reads the table and
 * the record and has the model replaced only when it differs, with the character moved from the
 * old seat to the new one. The other methods pass orders on to the character, the buttons and the
 * AutoDeal helpers gathered at creation.
 */
#include "Scripts/Studio/Staff/Slot_StudioWorkDesk.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/GameView/AutoDeal.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_Studio.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Studio/Staff/StudioDeskUIGroup.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"

namespace Game {
FOUND_BY_NAME(Slot_StudioWorkDesk)

DESCRIBED(Slot_StudioWorkDesk, Slot_Studio, m_notBuildTran, m_lockColor, m_ChangeCharacterSkinCtr,
          m_characterFsm, m_studioDeskUIGroup)

Ref<Slot_StudioWorkDesk> Slot_StudioWorkDesk::Of(const std::string& staffId) {
    auto studio = ViewMgr::Instance()->Find<View_Studio>(EGameView::View_Studio);
    // The result is null when the studio view is not found, and also when the slot is of another
    // class.
    return studio ? dynamic_cast<Slot_StudioWorkDesk*>(studio->SlotOf(staffId).Get()) : nullptr;
}

void Slot_StudioWorkDesk::Created() {
    Slot_Studio::Created();
    autoDeals = GetNode().GetAllBelow<AutoDeal>();
}

void Slot_StudioWorkDesk::UpdateSlot() {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataByType(equipType());
    if (!staff) return;
    auto* hired = GameDataMgr::_StudioUserData->GetStaffUserDataById(staff->ID);
    const bool isUnlock = ConditionHelper::IsMeetConditions(staff->Unlock);
    // Whoever is hired never counts as locked, even if the unlock conditions no longer hold.
    isLocked = !hired && !isUnlock;
    for (auto& work : autoDeals) work->SetDealInterval();
    m_notBuildTran->GetNode().SetActive(!hired);
    m_notBuildTran->SetColor(isLocked ? m_lockColor : Color());
    m_ChangeCharacterSkinCtr->GetNode().SetActive(hired);
    auto* level = hired ? staff->GetLevelData(hired->Level) : nullptr;
    // The model changes only for someone hired whose level row names one, and only if it is not
    // the current one. Without that last test every update would rebuild the desk.
    if (level && !level->EquipmentPrefabRes.empty() && level->EquipmentPrefabRes != modelName)
        UpdateSlotToTarget(level->EquipmentPrefabRes);
    m_studioDeskUIGroup->Init(staff->ID, isUnlock, hired);
}

void Slot_StudioWorkDesk::UpdateSlotToTarget(const std::string& wanted) {
    // Whoever sits there gets up while the desk is changed.
    modelName = wanted;
    Node& person = m_ChangeCharacterSkinCtr->GetNode();
    // The character hangs on the slot itself while the base method swaps the models, so they are
    // not below the old one at that moment.
    person.SetParent(GetNode());
    Slot_Base::UpdateSlotToTarget(wanted);
    // The first model with a seat takes the character, at position zero and scale 1 relative to
    // it. If none has a seat, they stay directly under the slot.
    for (auto& model : m_Instances)
        if (Node* seat = model->FindBelow("Seat")) {
            person.SetParent(*seat, false);
            person.SetLocalPosition({});
            person.SetLocalScale(1);
            return;
        }
}

void Slot_StudioWorkDesk::UpdateTargetSkin() {
    if (auto* staff = GameDataMgr::StudioStaffCfgs->GetDataByType(equipType()))
        m_ChangeCharacterSkinCtr->Equip(GameDataMgr::RoleCfgs->GetCostumeID(staff->RoleID));
}

void Slot_StudioWorkDesk::SwitchState(EBaseCharacterState state) {
    m_characterFsm->playerStateMachine.SwitchState(uint32_t(state));
}

void Slot_StudioWorkDesk::ShowButtons(bool on) {
    m_studioDeskUIGroup->GetNode().SetActive(on);
}

void Slot_StudioWorkDesk::OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args) {
    // Fans can matter to the unlock conditions, so a locked desk looks again when their number
    // changes. Once it is open, these events are ignored.
    if (isLocked && args.id == GoodsID::ID_Fans) UpdateSlot();
}

// ---- help in the live room

void Slot_StudioWorkDesk::CheckNeedOpenAutoDeal() {
    // Outside a live show this does nothing. StartAutoDeal itself does not ask, so its callers
    // decide.
    if (LiveHelper::CheckIsInLive()) StartAutoDeal();
}

void Slot_StudioWorkDesk::StartAutoDeal() {
    for (auto& work : autoDeals) work->StartDeal();
}

void Slot_StudioWorkDesk::StopAutoDeal() {
    for (auto& work : autoDeals) work->StopDeal();
}

}  // namespace Game
