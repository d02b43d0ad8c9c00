#include "Scripts/Studio/Slot_Studio.h"

#include "Scripts/Framework/MEventCentre.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Studio/ChangeSkinCtr.h"
#include "Scripts/Tables/RoleCfgs.h"
#include "Scripts/Tables/StudioStaffCfgs.h"

namespace Game {
FOUND_BY_NAME(Slot_Studio)
FOUND_BY_NAME(Slot_StudioWorkDesk)

DESCRIBED(Slot_StudioWorkDesk, Slot_Studio, m_notBuildTran, m_lockColor, m_ChangeCharacterSkinCtr)

void Slot_StudioWorkDesk::Created() {
    MEventCentre::AddListener(this, MEventType::OnBagGoodsItemCountChangedArgs,
                              &Slot_StudioWorkDesk::OnBagItemCountChanged);
}

void Slot_StudioWorkDesk::Destroyed() {
    MEventCentre::RemoveListener(this);
}

void Slot_StudioWorkDesk::UpdateSlot() {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataByType(equipType());
    auto* hired = staff ? GameDataMgr::_StudioUserData->GetStaffUserDataById(staff->ID) : nullptr;
    isLocked = !hired && staff && Neighbours::FirstUnmet(staff->Unlock);
    m_notBuildTran->GetNode().SetActive(!hired);
    m_notBuildTran->SetColor(isLocked ? m_lockColor : Color());
    m_ChangeCharacterSkinCtr->GetNode().SetActive(hired);
    auto* level = hired ? staff->GetLevelData(hired->Level) : nullptr;
    if (level && !level->EquipmentPrefabRes.empty()) UpdateSlotToTarget(level->EquipmentPrefabRes);
}

void Slot_StudioWorkDesk::UpdateSlotToTarget(const std::string& modelName) {
    // Whoever sits there gets up while the desk is changed.
    Node& person = m_ChangeCharacterSkinCtr->GetNode();
    person.SetParent(GetNode());
    Slot_Base::UpdateSlotToTarget(modelName);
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

void Slot_StudioWorkDesk::OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args) {
    if (isLocked && args.id == "goods_fans") UpdateSlot();
}

}  // namespace Game
