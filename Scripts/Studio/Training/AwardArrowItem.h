#pragma once
#include "Scripts/Tables/GoodsItem.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"

namespace Game {

/// A bubble that shows what lies in a chest, until the player taps beside it.
class AwardArrowItem : public Component {
public:
    void SetData(const std::vector<GoodsItem>& awards);
    void Show();
    void Btn_Hide();

private:
    /// The bubble grows out of this point.
    Ref<Node> Tran_Anchor;
    Ref<Node> KKImg_Bg;
    Ref<GoodsItemsGroup> Tran_Goods;
    /// The whole screen behind it.
    Ref<UIButton> UIBtn_Hide;

    DESCRIBE(AwardArrowItem, Component, Tran_Anchor, KKImg_Bg, Tran_Goods, UIBtn_Hide)
};

}  // namespace Game
