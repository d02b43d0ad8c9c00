#pragma once
#include "Scripts/Tables/GoodsItem.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"

namespace Game {

/// A bubble at a square of the board that shows what lies there. It goes along with the square, and closes at
/// the next press anywhere else or when the square is gone.
class GoOutAwardInfo : public Component {
public:
    /// A second tap on the same square closes it.
    void Show(Node& square, const std::vector<GoodsItem>& goods);

private:
    void Update() override;
    void LateUpdate() override;

    Ref<GoodsTemplete> goodsTemplete;
    Ref<Node> goodContent, bg;
    /// Its tail points at this square, or did before the last press.
    Ref<Node> target, lastTarget;

    DESCRIBE(GoOutAwardInfo, Component, goodsTemplete, goodContent, bg)
};

}  // namespace Game
