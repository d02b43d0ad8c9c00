#include "Scripts/GameView/GameRootMgr.h"

#include "Engine/Scene/Stage.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(GameRootMgr)

/// Where the camera sees no room: beneath them all.
constexpr float Outside = -50;

void GameRootMgr::MoveCameraOutside() {
    Node& camera = UIMgr::Instance->uiCamera->GetNode();
    Vec3 place = camera.LocalPosition();
    // Already outside: the place to come back to stays.
    if (place.y != Outside) mainCameraX = place.x;
    camera.SetLocalPosition({0, Outside, place.z});
}

void GameRootMgr::ResetCamera() {
    Node& camera = UIMgr::Instance->uiCamera->GetNode();
    camera.SetLocalPosition({mainCameraX, 0, camera.LocalPosition().z});
}

}  // namespace Game
