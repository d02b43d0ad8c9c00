/*
 * Shows what a training has won and pays it out, once or doubled. SetData puts the goods into a
 * shared prize and fills the slots, and has to run before a button can act, because both handlers
 * read that prize. The buttons do nothing until AllowClose has set canClose. Payment goes through
 * GetDebrisAmount, which counts in the prize what was already paid, and Leave then shows the taken
 * goods and closes the pop behind a screen transition.
 */
#include "Scripts/Studio/Training/Pop_SmallGameStudioResult.h"

#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(StudioResultItem)
FOUND_BY_NAME(Pop_SmallGameStudioResult)

using Self = Ref<Pop_SmallGameStudioResult>;

Self Pop_SmallGameStudioResult::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_SmallGameStudioResult>();
}

void Pop_SmallGameStudioResult::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Get, {this, &Pop_SmallGameStudioResult::OnUIBtn_GetClick});
    ExtendMethods::SetOnClick(UIBtn_Double, {this, &Pop_SmallGameStudioResult::OnUIBtn_DoubleClick});
}

Self Pop_SmallGameStudioResult::SetData(const std::vector<GoodsItem>& awards, int32_t score) {
    prize = std::make_shared<Prize>(Prize{awards});
    for (size_t i = 0; i < Goods.size(); i++) {
        Goods[i]->GetNode().SetActive(i < awards.size());
        if (i < awards.size()) Goods[i]->InitData(awards[i], true);
    }
    // Each chest stands for three more pairs: the thresholds are 3, 6 and 9, so a score of 7 shows
    // the first two.
    for (size_t i = 0; i < Boxes.size(); i++) Boxes[i]->SetActive(score >= 3 * (int32_t(i) + 1));
    return this;
}

Self Pop_SmallGameStudioResult::SetOnCloseCallBack(Delegate<> action) {
    onClose = std::move(action);
    return this;
}

void Pop_SmallGameStudioResult::OpenChests() {
    for (auto& box : Animator_Boxes) box->Play("Trophy_Animation_Result_Start");
    MAudioMgr::Instance()->PlaySound("SoundEffect_Victory");
}

// ---- taking it

void Pop_SmallGameStudioResult::OnUIBtn_GetClick() {
    if (!canClose) return;
    GetDebrisAmount(*prize, false);
    Leave();
}

void Pop_SmallGameStudioResult::OnUIBtn_DoubleClick() {
    if (!canClose) return;
    // The reward handler captures its own share of the prize, not this pop, so paying does not
    // depend on the pop still being there.
    AdsPlayMgr::Reward().Play([prize = prize] { GetDebrisAmount(*prize, true); }, "双倍收益-培训", "",
                              {this, &Pop_SmallGameStudioResult::Leave});
}

void Pop_SmallGameStudioResult::GetDebrisAmount(Prize& prize, bool isDouble) {
    // Only the difference to what was paid goes out. A first double pays 2 times; a double after a
    // single pays 2 - 1 = 1 more; a single after a double gives 1 - 2 = -1 and stops at the check
    // below.
    const int64_t times = (isDouble ? 2 : 1) - prize.paid;
    if (times <= 0) return;
    prize.paid += times;
    UIMgr::ShowMessageCenter("GameOver_Tip_1002");
    for (auto& goods : prize.goods)
        GameDataMgr::_InBagItemUserData->AddItem(goods.GoodsID, goods.GoodsCount * times);
}

void Pop_SmallGameStudioResult::Leave() {
    // Clearing canClose in the same step lets a second call return here, so the goods rise and the
    // transition starts only once.
    if (!std::exchange(canClose, false)) return;
    for (size_t i = 0; i < std::min(Taken.size(), prize->goods.size()); i++) {
        GoodsItem taken = prize->goods[i];
        taken.GoodsCount *= prize->paid;
        Taken[i]->SetDate(taken);
        Taken[i]->Rise();
    }
    UITransitions::Instance()->Change({this, [this] {
                                           // The callback runs before Close, while this pop still
                                           // holds it.
                                           onClose();
                                           Close();
                                       }});
}

void StudioResultItem::SetDate(const GoodsItem& goods) {
    KKTxt_Amount->SetText(Format("x{0}", goods.GoodsCount));
    KKImg_Icon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::ui, goods.GetIconResName()));
}

void StudioResultItem::Rise() {
    GetNode().SetActive(true);
    Engine::Tween::LocalY(GetNode(), GetNode().LocalPosition().y + 90, 0.5f);
}

}  // namespace Game
