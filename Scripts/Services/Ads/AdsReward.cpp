/*
 * Carries a rewarded request from the tap to its payment. Play() keeps it in m_CurrentRewardInfo,
 * the ad's result is marked on it, the close sets isClosed and starts a short delay, and End()
 * pays, clears it and brings the sound back. A free request takes the same path, with the result
 * and the close made up on the spot.
 */
#include "Scripts/Services/Ads/AdsReward.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Services/Ads/AdManager.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
namespace {

constexpr const char* RequestCount = "AdsRewardRequestCount";
// A result marked within this delay still counts, as End() reads playResult only when it is over.
constexpr float SecondsUntilPaid = 0.1f;

}  // namespace

void AdsRewardBase::Init() {
    if (std::exchange(IsInited, true)) return;
    AdManager::OnAdClose.Add({this, &AdsRewardBase::OnRewardClosed});
}

bool AdsRewardBase::IsRewardReady() {
    return AdManager::Instance && AdManager::Instance->IsRewardAdOk();
}

AdsRewardPlayResult AdsRewardBase::Play(AdPay onCompleteReward, const std::string& adsNameID,
                                        const std::string& description, Delegate<> onShow) {
    using enum AdsRewardPlayResult;
    // From the close until End() clears it, the old request must stay in place; one accepted now
    // would be wiped by that End() and never paid.
    if (IsPaying()) return Nil;
    const bool isReady = IsRewardReady(), isFree = AdsPlayMgr::Instance().m_AdFree();
    if (!isReady && !isFree) {
        UIMgr::ShowMessageCenter("Msg_Reward_NotFill");
        return NotReady;
    }
    auto request = std::make_shared<RewardInfo>();
    request->onCompleteReward = std::move(onCompleteReward);
    request->onShow = std::move(onShow);
    request->AdsName = adsNameID;
    request->Description = description;
    // A free request is reported as started too when an ad happens to be ready, though none is
    // shown.
    if (isReady) request->TD_RequestID = MStatistics::OnReward_Start(ExtendMethods::_ToLanguage(adsNameID));
    m_CurrentRewardInfo = request;
    AddRewardRequestCount();
    if (isFree) {
        SetSimulateCompleteReward();
        return Suc;
    }
    MAdsOnStart(adsNameID);
    AdManager::Instance->ShowRewardAd({this, &AdsRewardBase::SetCurrentRewardMarkPlaySuc});
    return Suc;
}

bool AdsRewardBase::IsPaying() const {
    return m_CurrentRewardInfo && m_CurrentRewardInfo->isClosed;
}

void AdsRewardBase::SetSimulateCompleteReward() {
    SetCurrentRewardMarkPlaySuc(true);
    OnRewardClosed();
}

void AdsRewardBase::SetCurrentRewardMarkPlaySuc(bool isSuc) {
    if (!m_CurrentRewardInfo) return Log::e("播放激励广告 m_CurrentRewardInfo==null");
    if (!isSuc) Log::e("播放激励广告 回调结果==false");
    m_CurrentRewardInfo->playResult = isSuc ? RewardInfo::Rewarded : RewardInfo::Failed;
}

void AdsRewardBase::OnRewardClosed() {
    auto request = m_CurrentRewardInfo;
    if (!request) return Log::e("Play CurCallBack 回调参数为空");
    // The same close may be reported twice; a second delay would make End() pay twice.
    if (std::exchange(request->isClosed, true)) return;
    Log::i("广告关闭 m_CurrentRewardInfo Name=" + request->AdsName);
    if (request->playResult == RewardInfo::Rewarded)
        MStatistics::OnReward_Complete(request->TD_RequestID, ExtendMethods::_ToLanguage(request->AdsName));
    // The delayed call shares ownership of the request, so it pays the one that closed and not
    // whatever m_CurrentRewardInfo holds by then.
    DelayCallAction::Instance()->DelayAction(SecondsUntilPaid, {this, [this, request] { End(request); }});
}

void AdsRewardBase::End(const std::shared_ptr<RewardInfo>& request) {
    // Payment comes before onShow, so the screen redraws with the reward already in the records. A
    // failed or unfinished ad skips both but still runs the lines below, which let the next
    // request in.
    if (request->playResult == RewardInfo::Rewarded) {
        if (request->onCompleteReward) Engine::Guard("the reward of an ad", request->onCompleteReward);
        Engine::Guard("the screen of an ad", request->onShow);
        Log::i("播放广告成功 " + request->AdsName);
    }
    // Cleared only after both functions have run: a Play() from inside them gets Nil.
    m_CurrentRewardInfo = nullptr;
    MAdsOnComplete(request->AdsName);
}

void AdsRewardBase::MAdsOnStart(const std::string& label) {
    onAdsStart(label);
    MAudioMgr::Instance()->SoundChange(false);
    isInAd = true;
}

void AdsRewardBase::MAdsOnComplete(const std::string& label) {
    onAdsComplete(label);
    MAudioMgr::Instance()->SoundChange(true);
    isInAd = false;
}

void AdsRewardBase::AddRewardRequestCount() {
    if (Neighbours::IsGuiding() || !GameDataMgr::_TempUserData) return;
    // With nothing stored the count reads as "0", so the first request writes 1.
    GameDataMgr::_TempUserData->Set(RequestCount, adsRewardRequestCount() + 1);
}

int32_t AdsRewardBase::adsRewardRequestCount() const {
    return Tools::Str2Int(GameDataMgr::_TempUserData->Get(RequestCount, "0"));
}

}  // namespace Game
