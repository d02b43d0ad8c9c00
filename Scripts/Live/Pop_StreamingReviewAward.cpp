/*
 * Shows a coin award and pays it out, plainly or doubled for an ad. Both ways have
 * _LiveRoomUserData grant the coins and end in Celebrate, which tells the opener, lets the coins
 * fly and closes. The amount from the opener is only for display, as GetNowPlaceAward isn't given
 * it.
 */
#include "Scripts/Live/Pop_StreamingReviewAward.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_StreamingReviewAward)

Ref<Pop_StreamingReviewAward> Pop_StreamingReviewAward::Open() {
    return PopMgr::Instance()->Open<Pop_StreamingReviewAward>();
}

void Pop_StreamingReviewAward::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Get, {this, &Pop_StreamingReviewAward::OnUIBtn_GetClick});
    ExtendMethods::SetOnClick(UIBtn_ADGet, {this, &Pop_StreamingReviewAward::OnUIBtn_ADGetClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StreamingReviewAward::Close});
}

void Pop_StreamingReviewAward::RefreshUI(const OpenData& args) {
    // Without such arguments the earlier award stays and just the texts are drawn again.
    if (auto* given = std::any_cast<Pop_StreamingReviewAwardArgs>(&args)) award = *given;
    RefreshHelpUI();
}

void Pop_StreamingReviewAward::RefreshHelpUI() {
    // The cast drops any fraction, so 12.7 would read as 12.
    auto total = [](EAffectType type) { return int64_t(AffectHelper::GetAffectTotal(type)); };
    ImgTxt_HelpInfo->SetText(Format(ExtendMethods::_ToLanguage("Review_UI_1004"),
                                    total(EAffectType::PlaceAward), total(EAffectType::PlaceAwardLimit)));
    ImgTxt_AwardAmount->SetText(Format("<sprite=Cash_icon/>x{0}", award.amount));
}

void Pop_StreamingReviewAward::OnUIBtn_GetClick() {
    // They are about to come doubled.
    if (AdsPlayMgr::Reward().IsPaying()) return;
    GameDataMgr::_LiveRoomUserData->GetNowPlaceAward(false);
    Celebrate();
}

void Pop_StreamingReviewAward::OnUIBtn_ADGetClick() {
    // The grant captures nothing of this pop, while Celebrate is bound to it.
    AdsPlayMgr::Reward().Play([] { GameDataMgr::_LiveRoomUserData->GetNowPlaceAward(true); },
                              "回看打赏双倍领取", "", {this, &Pop_StreamingReviewAward::Celebrate});
}

void Pop_StreamingReviewAward::Celebrate() {
    award.onGetAward();
    // Without a counter on screen the flight is skipped, but the opener is still told and the pop
    // still closes.
    if (auto counter = FBtn_Coin::Instance) counter->FlyCoinToUI(&ImgTxt_AwardAmount->GetNode());
    Close();
}

}  // namespace Game
