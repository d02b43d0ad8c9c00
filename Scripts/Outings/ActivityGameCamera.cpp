/*
 * Drags the scene's camera sideways and tells drags from taps. Update follows one press at a time,
 * and moves nothing until the finger is more than 0.1 from where it took hold, in world units.
 */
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

float ActivityGameCamera::FingerX() const {
    return UIMgr::Instance->sceneCamera->ToWorld(GetScene().Get<Engine::Input>().Position()).x;
}

// In a long frame its whole way comes with the release, and the tap is told before this component moves on.
bool ActivityGameCamera::HasDragged() const {
    constexpr float Threshold = 0.1f;
    return hasDragged || (isHeld && std::abs(FingerX() - heldX) > Threshold);
}

void ActivityGameCamera::Update() {
    auto& input = GetScene().Get<Engine::Input>();
    const float fingerX = FingerX();
    if (input.Pressed()) {
        hasDragged = false;
        isHeld = MayBegin();
        heldX = fingerX;
    }
    auto board = View_ActivityGame::Get();
    // The frame of the release still counts, so a quick drag isn't lost. Once this is false, only
    // a new press can take hold again.
    isHeld = isHeld && (input.Held() || input.Released()) && board && Get<Window_ActivityGame>()->canMove;
    if (!isHeld || fingerX == heldX) return;
    hasDragged = HasDragged();
    if (!hasDragged) return;
    board->LetGoOfCamera();
    constexpr float Left = -1, Right = 16;
    Node& camera = UIMgr::Instance->sceneCamera->GetNode();
    Vec3 place = camera.WorldPosition();
    // The camera goes against the finger, so heldX stays valid: held at 5 with the finger at 5.5,
    // it moves 0.5 left and the finger is over 5 again.
    place.x -= fingerX - heldX;
    if (place.x >= Left && place.x <= Right) camera.SetWorldPosition(place);
}

bool ActivityGameCamera::MayBegin() const {
    constexpr float LowerEdge = 240;
    auto at = GetScene().Get<Engine::Input>().Position();
    return at.y > LowerEdge && !GetScene().Get<Engine::EventSystem>().IsOverInterface(at);
}

}  // namespace Game
