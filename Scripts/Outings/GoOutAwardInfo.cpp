#include "Scripts/Outings/GoOutAwardInfo.h"

#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/PopBase.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(GoOutAwardInfo)

/// How far the bubble's tail is from its left end.
static constexpr float Tail = 54;

void GoOutAwardInfo::Show(Node& square, const std::vector<GoodsItem>& goods) {
    if (std::exchange(lastTarget, nullptr) == &square || goods.empty()) return;
    target = &square;
    RowsOf<GoodsTemplete> cells{goodsTemplete, goodContent};
    cells.Clear();
    for (auto& each : goods) cells.Add().InitData(each, true);
    constexpr float CellWidth = 96, Margin = 34;
    const float width = CellWidth * float(goods.size()) + Margin;
    bg->SetSize({width, bg->Size().y});
    bg->SetPivot({Tail / width, 0});
    GetNode().SetActive(true);
    LateUpdate();
    PopEffectHelper::SetPopTweeningFast(GetNode());
}

void GoOutAwardInfo::Update() {
    if (!GetScene().Get<Engine::Input>().Pressed()) return;
    // A tap on one of the goods tells more about it.
    for (auto* hit : UIMgr::GetMouseEventUI())
        if (hit->GetNode().IsBelow(GetNode())) return;
    lastTarget = std::exchange(target, nullptr);
}

void GoOutAwardInfo::LateUpdate() {
    if (!target || !target->IsActiveInTree()) return GetNode().SetActive(false);
    // It opens towards the middle of the screen, where there is room for it.
    Vec3 place = target->WorldPosition(), middle = UIMgr::Instance->sceneCamera->GetNode().WorldPosition();
    const float x = place.x > middle.x ? -1 : 1, y = place.y > middle.y ? -1 : 1;
    constexpr float EdgeOfSquare = 0.3f, Above = 90;
    GetNode().SetWorldPosition({place.x, place.y + y * EdgeOfSquare, GetNode().WorldPosition().z});
    bg->SetLocalScale({x, y});
    goodContent->SetAnchored({x * (bg->Size().x / 2 - Tail), y * Above});
}

}  // namespace Game
