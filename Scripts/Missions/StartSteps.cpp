/*
 * Sets Ways::PresentParcel in a step of the start road, so whoever calls that hook needs neither
 * the equipment records nor the pop.
 */
#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Missions/Pop_DeliveryOpenBox.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Rules/DeliveryScreens.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

/// Everything that waits in a box is unpacked at once.
void OpenParcels() {
    auto& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    const auto waiting = equipment.GetAllAreadyHaveNotUnwrapData();
    if (waiting.empty()) return;
    Pop_DeliveryOpenBoxArgs parcel;
    // The pop gets IDs of its own, collected before the records are told to unwrap the same
    // pieces.
    for (auto* piece : waiting) parcel.equipIdL.push_back(piece->EquipID);
    auto& camera = *UIMgr::Instance->uiCamera;
    parcel.startScreenPos = camera.ToScreen(camera.GetNode().WorldPosition());
    equipment.UnwrapEquipDeliver(waiting);
    PopMgr::Instance()->Open<Pop_DeliveryOpenBox>(parcel);
}

// The constant exists for its initialiser, which calls Join while the statics are set up.
const bool joined = StartRoad::Join("Missions.Init", [] { Ways::PresentParcel = OpenParcels; });

}  // namespace
}  // namespace Game
