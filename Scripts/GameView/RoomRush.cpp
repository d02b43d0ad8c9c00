/*
 * Speeds up a room and switches on two camera effects on construction, and undoes both on
 * destruction, with the reason string as the key that tells whose speed is in force.
 */
#include "Scripts/GameView/RoomRush.h"

#include "Engine/Scene/CameraEffects.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {

RoomRush::RoomRush(EGameView room, std::string reason) : room(room), why(std::move(reason)) {
    auto& speed = AnimSpeedMgr::Instance();
    for (auto& each : speed.GetSpeedObjByView(room)) speed.AddToSpeedList(each);
    // Reads the member, because `reason` has already been moved from.
    speed.SetSpeedTo(5, why);
    ShowInPicture(true);
}

RoomRush::~RoomRush() {
    auto& speed = AnimSpeedMgr::Instance();
    for (auto& each : speed.GetSpeedObjByView(room)) speed.RemoveFromSpeedList(each);
    // What another feature has sped up meanwhile is left alone.
    if (speed.speedKey() == why) speed.SetSpeedTo(1, "");
    ShowInPicture(false);
}

void RoomRush::ShowInPicture(bool on) {
    // Without a UI manager or a scene camera only the picture part is skipped.
    if (!UIMgr::Instance || !UIMgr::Instance->sceneCamera) return;
    Node& camera = UIMgr::Instance->sceneCamera->GetNode();
    camera.GetOrAdd<Engine::WhiteFlash>().SetEnabled(on);
    camera.GetOrAdd<Engine::Distortion>().SetEnabled(on);
}

}  // namespace Game
