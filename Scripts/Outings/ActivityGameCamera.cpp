#include "Scripts/Outings/ActivityGameCamera.h"

#include <cmath>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"
#include "Scripts/Outings/View_ActivityGame.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(ActivityGameCamera)

void ActivityGameCamera::Update() {
    auto& input = GetScene().Get<Engine::Input>();
    auto& camera = *UIMgr::Instance->sceneCamera;
    const float fingerX = camera.ToWorld(input.Position()).x;
    if (input.Pressed()) {
        hasDragged = false;
        isHeld = MayBegin();
        heldX = fingerX;
    }
    auto board = View_ActivityGame::Get();
    isHeld = isHeld && input.Held() && board && Get<Window_ActivityGame>()->canMove;
    if (!isHeld || fingerX == heldX) return;
    constexpr float Left = -1, Right = 16, Threshold = 0.1f;
    hasDragged |= std::abs(fingerX - heldX) > Threshold;
    if (!hasDragged) return;
    board->LetGoOfCamera();
    Vec3 place = camera.GetNode().WorldPosition();
    place.x -= fingerX - heldX;
    if (place.x >= Left && place.x <= Right) camera.GetNode().SetWorldPosition(place);
}

bool ActivityGameCamera::MayBegin() const {
    constexpr float LowerEdge = 240;
    auto at = GetScene().Get<Engine::Input>().Position();
    return at.y > LowerEdge && !GetScene().Get<Engine::EventSystem>().IsOverInterface(at);
}

}  // namespace Game
