/*
 * Shows the goods of an outing as sorted cells, for a look on the way or for collecting at the
 * end. Both modes go through Show, which builds a new Claim and picks the set of buttons. The get
 * button and the ad both pay through that Claim, which remembers how often it has paid. Collecting
 * ends in the owner's callback, while a look ends in an exit animation and a timer that closes the
 * pop.
 */
#include "Scripts/Outings/Pop_ActivityGameResult.h"

#include <algorithm>

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_ActivityGameResult)

DESCRIBED(Pop_ActivityGameResult, PopBase, _goodsItem, _content, Nothing, _backPack, _DisplayTool, UIBtn_Get,
          UIBtn_ADGet, UIBtn_Close, anim)

using Engine::Tween;

namespace {

constexpr const char* DelayedClose = "Pop_ActivityGameResultDelayClose";

/// Coins stand last, fans before them, and before those what raises skills.
int RankOf(const GoodsItem& goods) {
    if (goods.GoodsID == GoodsID::ID_Coin) return 3;
    if (goods.GoodsID == GoodsID::ID_Fans) return 2;
    return goods.GoodsID.starts_with("Materia_CharProperty") ? 1 : 0;
}

}  // namespace

Ref<Pop_ActivityGameResult> Pop_ActivityGameResult::Open() {
    return PopMgr::Instance()->Open<Pop_ActivityGameResult>({}, false);
}

void Pop_ActivityGameResult::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Get, {this, &Pop_ActivityGameResult::OnUIBtn_GetClick});
    ExtendMethods::SetOnClick(UIBtn_ADGet, {this, &Pop_ActivityGameResult::OnUIBtn_ADGetClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_ActivityGameResult::Btn_NormalClose});
}

Ref<Pop_ActivityGameResult> Pop_ActivityGameResult::ShowResult(const Collection& goods) {
    // A look that was just closed may still have its timer running, which would call Close while
    // the result is on show.
    TimerMgr::Instance().Destroy(DelayedClose);
    Show(goods, Result);
    return this;
}

void Pop_ActivityGameResult::ShowNormal(const Collection& goods) {
    Show(goods, Look);
}

void Pop_ActivityGameResult::Show(const Collection& goods, Buttons buttons) {
    // A new object, not a reset one: an ad that is still playing holds the earlier claim and pays
    // the goods of that one.
    claim = std::make_shared<Claim>();
    for (auto& [id, count] : goods) {
        GoodsItem item;
        item.GoodsID = id;
        item.GoodsCount = count;
        claim->goods.push_back(item);
    }
    // Ranks ascend and equal ranks keep their order. Coins, a plain item and fans have ranks 3, 0
    // and 2, so they appear as plain item, fans, coins.
    std::ranges::stable_sort(claim->goods, {}, RankOf);
    RowsOf<GoodsTemplete> cells{_goodsItem, _content};
    cells.Clear();
    for (auto& each : claim->goods) cells.Add().InitData(each, true);
    Nothing->SetActive(goods.empty());
    _DisplayTool->Display(buttons);

    if (auto window = Window_ActivityGame::Get())
        _backPack->SetWorldPosition(window->_AwardMoveEndTransform->WorldPosition());
    // Stops a slide still under way, so that two tweens do not move the bag at once.
    Tween::KillOf(_backPack);
    Tween::Anchored(*_backPack, {0, -100}, 0.7f);
    anim->Play("ActivityGame_Animation_Start", 0.f);
}

// ---- the end of an outing

void Pop_ActivityGameResult::Claim::AddGoods(int64_t times) {
    // Pays only the difference. After one payment, a call with 2 adds the goods once more; after a
    // call with 2, a call with 1 gives -1 and adds nothing. Either way the total is two.
    const int64_t missing = times - timesPaid;
    if (missing <= 0) return;
    timesPaid = times;
    for (auto& each : goods)
        GameDataMgr::_InBagItemUserData->AddItem(each.GoodsID, missing * each.GoodsCount);
    UIMgr::ShowMessageCenter("GameOver_Tip_1002");
}

void Pop_ActivityGameResult::OnUIBtn_GetClick() {
    claim->AddGoods(1);
    OnClaimed();
}

void Pop_ActivityGameResult::OnUIBtn_ADGetClick() {
    if (claim->timesPaid > 0) return;
    // The reward holds its own share of the claim, so it stays valid even if the pop gets another
    // claim meanwhile.
    AdsPlayMgr::Reward().Play([claim = claim] { claim->AddGoods(2); }, "双倍收益-外出", "",
                              {this, &Pop_ActivityGameResult::OnClaimed});
}

// ---- a look into it

void Pop_ActivityGameResult::Btn_NormalClose() {
    // A further press during the exit must not start the animation again.
    if (TimerMgr::Instance().IsRunning(DelayedClose)) return;
    anim->Play("ActivityGame_Animation_Exit", 0.f);
    const float below = -UIMgr::Instance->GetNode().Size().y / 2;
    Tween::Anchored(*_backPack, {0, below}, 0.4f).Delayed(0.5f);
    // The bag waits 0.5 seconds and slides for 0.4, so it is gone after 0.9, just before the pop
    // closes.
    TimerMgr::Instance().AddTimer(DelayedClose, 1, {this, &Pop_ActivityGameResult::Close});
}

}  // namespace Game
