/*
 * Fills the live room's equipment slots from the player's records and dresses the people at the
 * chair. UpdateSlot goes from the equipment type to the record in use, to its table row, to a
 * prefab name, and hands that to the virtual UpdateSlotToTarget, which the wall extends to settle
 * the white board. The chair passes costumes to its skin controls and follows the speed object to
 * switch two fires. A separate component hides its node while one of its listed types is in use.
 */
#include "Scripts/GameView/Slot_LiveRoom.h"

#include <algorithm>

#include "Engine/Motion/Particles.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/GameView/Streamer/StreamerFSM.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"

namespace Game {
FOUND_BY_NAME(Slot_LiveRoom)
FOUND_BY_NAME(Slot_LiveRoomChair)
FOUND_BY_NAME(Slot_LiveRoomWall)
FOUND_BY_NAME(LiveRoom_Wall)
FOUND_BY_NAME(LiveRoomLevle0EquipCtrl)

DESCRIBED(Slot_LiveRoomChair, Slot_LiveRoom, m_ChangeCharacterSkinCtr, _FriendCharacter, animatorSpeed, fire,
          _FriendFire)

void Slot_LiveRoom::UpdateSlot() {
    auto* used = GameDataMgr::_LiveRoomEquipUserData->GetInUseEquipUserData(m_EquipType);
    auto* row = used ? GameDataMgr::LiveRoomEquipCfgs->GetDataById(used->EquipID) : nullptr;
    // With no record in use, or no row for its ID, the slot keeps what it shows.
    if (row) UpdateSlotToTarget(row->ItemPrefab);
}

void Slot_LiveRoom::PlayEquipChangeFX() {
    auto form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::liveroom,
                                                                       "Particle_RoomItemExchange");
    if (!form) return;
    for (auto& model : m_Instances) {
        Ref<Node> cloud = &form->Instantiate(GetNode());
        cloud->SetWorldPosition(model->WorldPosition());
        cloud->Get<Engine::Particles>()->Play();
        // The call captures the cloud and not the slot, so it needs nothing of the slot later; the
        // check covers a cloud that is gone by then.
        DelayCallAction::Instance()->DelayStart(cloud->Get<Engine::Particles>()->Length(), [cloud] {
            if (cloud) cloud->Destroy();
        });
    }
}

void Slot_LiveRoomChair::UpdateCharacterNowSkin() {
    if (!m_ChangeCharacterSkinCtr) return Log::e("角色换装组件为空");
    m_ChangeCharacterSkinCtr->EquipNow();
    animatorSpeed->SetOnSpeedChangeCallBack({this, &Slot_LiveRoomChair::OnSpeedChanged});
    // Sets the fires for the speed in force now, without waiting for a change.
    OnSpeedChanged();
}

void Slot_LiveRoomChair::OnSpeedChanged() {
    const bool isFast = animatorSpeed->speed() > 1;
    fire->SetActive(isFast);
    _FriendFire->SetActive(isFast);
}

void Slot_LiveRoomWall::UpdateSlotToTarget(const std::string& modelName) {
    // Has to come first, since it replaces the models that the loop goes through.
    Slot_LiveRoom::UpdateSlotToTarget(modelName);
    for (auto& model : m_Instances)
        if (auto* wall = model->Get<LiveRoom_Wall>())
            showWhiteBoardSlot == model->Parent() ? wall->ShowWhiteBord() : wall->HideWhiteBord();
}

Ref<StreamerCharacterFSM> Slot_LiveRoomChair::Streamer() const {
    return m_ChangeCharacterSkinCtr->Get<StreamerCharacterFSM>();
}

void Slot_LiveRoomChair::ShowFriend(const std::string& friendId) {
    auto* row = GameDataMgr::FriendCfgs->GetConfig(friendId);
    if (!row) return;
    // Switches the parent node, so what hangs beside the friend appears too. An unknown friend has
    // returned above and changes nothing.
    _FriendCharacter->GetNode().Parent()->SetActive(true);
    _FriendCharacter->Equip(GameDataMgr::RoleCfgs->GetCostumeID(row->RoleID));
}

void Slot_LiveRoomChair::HideFriend() {
    _FriendCharacter->GetNode().Parent()->SetActive(false);
}

void LiveRoomLevle0EquipCtrl::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnLiveRoomEquipChangedArgs,
                              &LiveRoomLevle0EquipCtrl::OnEquipChanged);
    // Catches up with changes made while this was disabled and not listening.
    CheckNeedHideLevel0();
}

void LiveRoomLevle0EquipCtrl::Disabled() {
    MEventCentre::RemoveListener(this);
}

void LiveRoomLevle0EquipCtrl::CheckNeedHideLevel0() {
    // An empty list of types counts as nothing used, so the node stays visible.
    bool isUsed = std::ranges::any_of(liveRoomEquipTypes, [](ELiveRoomEquipType type) {
        return GameDataMgr::_LiveRoomEquipUserData->GetInUseEquipUserData(type);
    });
    level0Go->SetActive(!isUsed);
}

}  // namespace Game
