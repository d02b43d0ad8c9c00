/*
 * Recounts the coins the room has earned, shows the total and plays an animation for what was
 * added since the last count. An open award popup is kept in step, and it is handed RefreshUI as a
 * callback so that it can ask for a new count.
 */
#include "Scripts/Live/FBtn_LRPlaceAward.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Pop_StreamingReviewAward.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_LRPlaceAward)

DESCRIBED(FBtn_LRPlaceAward, BaseFuncButton, KKTxt_Amount, KKTxt_CashArrivedNumber, KKImage_AFKdialog, anim)

void FBtn_LRPlaceAward::RefreshUI() {
    bool isFull = false;
    // The first count compares with 0. Going from 120 to 150 later shows +30; a total that has
    // dropped gives a negative difference and no animation.
    const int64_t old =
        std::exchange(amount, GameDataMgr::_LiveRoomUserData->CalculateNowPlaceAwardAmount(&isFull));
    addAmount = amount - old;
    KKTxt_Amount->SetText(ToText(amount));
    KKImage_AFKdialog->SetColor(ExtendMethods::_ToColor(isFull ? "#FF729A" : "#FFFFFF"));
    if (amount <= 0) return GetNode().SetActive(false);
    if (auto pop = PopMgr::Instance()->FindActive<Pop_StreamingReviewAward>())
        pop->RefreshUI(Pop_StreamingReviewAwardArgs{amount, {this, &FBtn_LRPlaceAward::RefreshUI}});
    if (addAmount <= 0 || !IsRunning()) return;
    KKTxt_CashArrivedNumber->SetText(Format("+{0}", addAmount));
    anim->Play("AFKdialog_Animation_AddCoin", 0, "Coins");
}

void FBtn_LRPlaceAward::OnClickButton() {
    PopMgr::Instance()->Open(EPopName::Pop_StreamingReviewAward,
                             Pop_StreamingReviewAwardArgs{amount, {this, &FBtn_LRPlaceAward::RefreshUI}});
}

}  // namespace Game
