/*
 * Sizes a bubble to its goods, grows it out of its anchor and shrinks it again on a tap. SetData
 * has to come before Show, since it fills the bubble and sets it to scale zero.
 */
#include "Scripts/Studio/Training/AwardArrowItem.h"

#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"

namespace Game {
FOUND_BY_NAME(AwardArrowItem)

using Engine::Ease;
using Engine::Tween;

void AwardArrowItem::SetData(const std::vector<GoodsItem>& awards) {
    // Each award takes a width of 100, and the background gets 55 more: three awards give 300 and
    // 355. The heights stay as they are.
    const float width = 100 * float(awards.size());
    KKImg_Bg->SetSize({width + 55, KKImg_Bg->Size().y});
    Tran_Goods->GetNode().SetSize({width, Tran_Goods->GetNode().Size().y});
    Tran_Goods->SetAwards(awards);
    Tran_Anchor->SetLocalScale(0);
    ExtendMethods::SetOnClick(UIBtn_Hide, {this, &AwardArrowItem::Btn_Hide});
}

void AwardArrowItem::Show() {
    // Ends a shrink still under way, which would pull at the same scale. UIBtn_Hide comes on only
    // once the bubble is fully grown.
    Tween::KillOf(Tran_Anchor);
    Tween::Scale(*Tran_Anchor, 1, 0.3f).Eased(Ease::OutBack).OnComplete({this, [this] {
                                                                             UIBtn_Hide->GetNode().SetActive(
                                                                                 true);
                                                                         }});
}

void AwardArrowItem::Btn_Hide() {
    // Stops a growth still running before shrinking from the scale reached so far.
    Tween::KillOf(Tran_Anchor);
    Tween::Scale(*Tran_Anchor, 0, 0.3f).Eased(Ease::InBack).OnComplete({this, [this] {
                                                                            UIBtn_Hide->GetNode().SetActive(
                                                                                false);
                                                                        }});
}

}  // namespace Game
