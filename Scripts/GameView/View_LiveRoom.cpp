#include "Scripts/GameView/View_LiveRoom.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/MEventCentre.h"
#include "Scripts/GameView/BaseSceneNode.h"

namespace Game {

void View_LiveRoom::Created() {
    MEventCentre::AddListener(this, MEventType::OnLiveRoomEquipChangedArgs, &View_LiveRoom::OnEquipChanged);
    MEventCentre::AddListener(this, MEventType::OnChangeCharacterDress_NoArgs,
                              &View_LiveRoom::UpdateCharacter);
}

void View_LiveRoom::Destroyed() {
    MEventCentre::RemoveListener(this);
}

void View_LiveRoom::Init() {
    sceneNode->Focus();
    UpdateAllSlot();
    UpdateCharacter();
}

const std::vector<Ref<Slot_LiveRoom>>& View_LiveRoom::slotLiveRoomL() {
    if (m_SlotLiveRoomL.empty())
        for (auto* slot : GetNode().GetAllBelow<Slot_LiveRoom>(true)) m_SlotLiveRoomL.push_back(slot);
    return m_SlotLiveRoomL;
}

void View_LiveRoom::UpdateAllSlot() {
    for (auto& slot : slotLiveRoomL()) slot->UpdateSlot();
}

void View_LiveRoom::UpdateTargetSlot(ELiveRoomEquipType type) {
    auto slot = FindSlot(type);
    if (!slot) return Log::e(Format("未查询到插槽类型为:{0}的插槽", type));
    slot->UpdateSlot();
    // These fill the room: a cloud would hide nothing.
    if (type != ELiveRoomEquipType::Wall && type != ELiveRoomEquipType::Floor &&
        type != ELiveRoomEquipType::Carpet)
        slot->PlayEquipChangeFX();
}

void View_LiveRoom::UpdateCharacter() {
    if (auto chair = FindSlot<Slot_LiveRoomChair>(ELiveRoomEquipType::Chair)) chair->UpdateCharacterNowSkin();
}

void View_LiveRoom::OnEquipChanged(const OnLiveRoomEquipChangedArgs& args) {
    UpdateTargetSlot(args.equipType);
}

}  // namespace Game
