/*
 * Takes a gift bubble from its growth on screen, through its drift, to its payment or dismissal. A
 * tap, the staff and a delayed take all end in GetGift, which plays an animation; the end of that
 * starts the coins, and the last coin to land books the value and calls onMoveEnd. isGet is the
 * latch between these paths: once it is set, taps, AutoDeal and PlayDismissAnim leave the bubble
 * alone. The area must be set before InitData, which starts the drift in it.
 */
#include "Scripts/Live/Room/Group_LiveStreamingGift.h"

#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/Live/LiveGiftCfgs.h"

namespace Game {
FOUND_BY_NAME(GiftLook)
FOUND_BY_NAME(Group_LiveStreamingGift)

using Bubble = Group_LiveStreamingGift;

// ---- its looks

void GiftLook::Reset() {
    // FlyCoins clones these nodes instead of moving them, so scaling them to zero is enough to
    // prepare them for the next gift.
    for (auto& coin : coins) coin->SetLocalScale(0);
    // OnActiveEnd switched it off.
    animator->SetEnabled(true);
}

// ---- set up

Bubble& Bubble::SetContent(const Ref<Node>& area) {
    content = area;
    return *this;
}
Bubble& Bubble::SetValue(int64_t price) {
    value = price;
    return *this;
}
Bubble& Bubble::SetOnClick(Callback callback) {
    onClick = std::move(callback);
    return *this;
}
Bubble& Bubble::SetMoveEndCallBack(Callback callback) {
    onMoveEnd = std::move(callback);
    return *this;
}

Bubble& Bubble::InitData(const GiftsUserDataArgs& giftData, const std::string& id, EGiftType type) {
    ExtendMethods::SetOnClick(UIBtn_Gift, {this, &Bubble::OnUIBtn_GiftClick});
    // Both looks are wired, because the same bubble may show the other one when it is set up again
    // with another giftID.
    for (auto& look : {rock, other}) {
        look->reciver->SetAction({this, &Bubble::OnActiveEnd});
        look->reciver->SetDismissEndAction({this, &Bubble::OnDismissEnd});
    }
    giftType = type;
    // isGet is still true from the last collection when a bubble is reused, and would make it
    // ignore taps.
    isGet = isCanSelect = isDoubleGet = false;
    instanceID = giftData.InstanceId;
    giftID = id;
    value = giftData.Price;
    GetNode().SetActive(true);
    GetNode().SetLocalScale(0);
    Engine::Tween::Scale(GetNode(), 1, 0.5f).Eased(Engine::Ease::Linear).OnComplete({this, [this] {
                                                                                         isCanSelect = true;
                                                                                     }});
    RefreshUI();
    wanderer->Start(content);
    return *this;
}

Bubble& Bubble::RefreshUI() {
    const bool isBig = IsRock() || IsShip();
    rock->GetNode().SetActive(isBig);
    other->GetNode().SetActive(!isBig);
    touchArea->raycastTarget = true;
    int64_t count = 1;
    if (giftType == EGiftType::InLive) {
        // The count is derived from the total: a value of 150 at a price of 50 gives x3. A price
        // of zero gives 0, which hides the label just as a single gift does.
        const int64_t price = LiveHelper::GetNowGiftsBuffPrice(giftID);
        count = price > 0 ? value / price : 0;
    }
    GiftLook& look = Look();
    look.count->GetNode().SetActive(count > 1);
    look.count->SetText(Format("x{0}", count));
    look.value->SetText(Format("+{0}", value));
    if (auto* row = GameDataMgr::LiveGiftCfgs->GetDataById(giftID))
        AssetBundleMgr::Instance().LoadAssetAsync<Engine::Sprite>(ABNames::ui, row->Icon,
                                                                  look.icon->AwaitSprite());
    return *this;
}

// Adds to the sum only. The labels keep the old figures until RefreshUI, which can be chained to
// the returned bubble.
Bubble& Bubble::AddValue(int64_t price) {
    value += price;
    Look().animator->Play("GiftAnimation_Add", 0);
    return *this;
}

// LivePoolHelper calls this before it hides or destroys a bubble. The growth, the drift and the
// routines for delay, coins and dismissal must end here, or they would go on in a bubble that is
// out of use. isGet stays as it is until InitData.
void Bubble::Reset() {
    Engine::Tween::KillOf(&GetNode());
    wanderer->Stop();
    StopRoutines();
    isDoubleGet = false;
    rock->Reset();
    other->Reset();
}

// ---- collected

void Bubble::OnUIBtn_GiftClick() {
    if (!isGet) GetGift();
}

void Bubble::AutoDeal() {
    // GetGift does not look at isGet itself, so its callers have to.
    if (isGet) return;
    GetGift();
    Log::i("自动处理了一个礼物");
}

void Bubble::DelayGet(float delay) {
    isGet = true;
    // The bubble is passed as a parameter because a coroutine keeps its parameters in its own
    // frame. Captures would live in the lambda object, which is gone before the wait is over.
    auto later = [](Bubble* self, float seconds) -> Routine {
        co_await Seconds(seconds);
        self->GetGift();
    };
    StartRoutine(later(this, delay), "DelayGet");
}

void Bubble::GetGift() {
    isGet = true;
    wanderer->Stop();
    touchArea->raycastTarget = false;
    if (giftType == EGiftType::InLive)
        LiveHelper::SendEnergy(GetNode().WorldPosition().XY(),
                               GameDataMgr::GameSettings->m_LiveGiftSettings->AddEnergyPerTapGift);
    // Decided once and kept, so the payment matches the figure shown even if the double time ends
    // while the coins fly.
    isDoubleGet = GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.CheckIsInDoubleTime();
    GiftLook& look = Look();
    look.count->GetNode().SetActive(false);
    // Only the text is doubled here. A value of 100 shows +200 but stays 100 until OnCoinLanded
    // doubles it.
    look.value->SetText(isDoubleGet ? Format("<color=#61C9FF>+{0}</color>", value * 2)
                                    : Format("<color=#FFFFFF>+{0}</color>", value));
    look.animator->Play(isDoubleGet ? "GiftAnimation_ActiveDouble" : "GiftAnimation_Active", 0);
    onClick(*this);
}

void Bubble::OnActiveEnd() {
    Look().animator->SetEnabled(false);
    StartRoutine(FlyCoins(), "FlyCoins");
}

// Copies fly: the counter takes with it what is on its way there when its window closes.
Routine Bubble::FlyCoins() {
    const auto coins = Look().coins;
    // Set to the full number before the first coin leaves, so that an early landing cannot bring
    // it to zero while others wait. With no coins nothing would land, and neither payment nor
    // onMoveEnd would follow.
    flyingCoins = coins.size();
    for (auto& coin : coins) {
        // Cloned before the original shrinks, so the copy keeps the size that was on screen.
        Ref<Node> flown = &coin->Clone(*coin->Parent());
        coin->SetLocalScale(0);
        // The copy may be gone by now; the landing counts all the same, or the payment would never
        // come.
        FBtn_Coin::MoveToWithEffect(flown, {this, [this, flown] {
                                                if (flown) flown->Destroy();
                                                OnCoinLanded();
                                            }});
        co_await NextFrame();
    }
}

void Bubble::OnCoinLanded() {
    // Only the last coin gets past this line, so the value is doubled and paid once: three coins
    // count 2, 1, 0.
    if (--flyingCoins > 0) return;
    if (isDoubleGet) value *= 2;
    GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Coin, value);
    onMoveEnd(*this);
}

// ---- lost

void Bubble::RemovePrice() {
    if (giftType == EGiftType::InLive)
        GameDataMgr::_LiveUserData->RmoveTargetGift(instanceID);
    else
        Log::e(Format("类型为:{0}的礼物没有实现移除价值功能", giftType));
}

// Claims the gift through isGet, so it can no longer be collected. If it was already taken,
// whenGone is dropped without a call; otherwise OnDismissEnd calls it when the exit animation
// reports its end.
void Bubble::PlayDismissAnim(Callback whenGone) {
    if (std::exchange(isGet, true)) return;
    onPlayDismissEnd = std::move(whenGone);
    touchArea->raycastTarget = false;
    auto later = [](Bubble* self) -> Routine {
        co_await Seconds(0.5f);
        const bool isBig = self->IsRock() || self->IsShip();
        self->Look().animator->Play(isBig ? "GiftAnimation_Rocket_Exit" : "GiftAnimation_Else_Exit", 0);
    };
    StartRoutine(later(this), "Dismiss");
}

}  // namespace Game
