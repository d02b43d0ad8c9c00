/*
 * Connects the game's calls to AdCtr and brings the reports of the ads back to the game. A show
 * call first stores the caller's callback and then asks AdCtr for an ad. Reports arrive as events,
 * are queued, and run in Update, where they use whatever callback is stored by then. Beside that,
 * a countdown in Update decides when an interstitial with waiting time may come next.
 */
#include "Scripts/Services/Ads/AdManager.h"

#include "Engine/Core/Log.h"
#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Services/Ads/AdRandomCtr.h"
#include "Scripts/Services/Ads/NativeCallBack.h"

namespace K_SDK {
namespace {

void Write(const std::string& line) {
    Engine::WriteLog(Engine::LogKind::Info, line);
}

}  // namespace

void AdManager::Create() {
    Node* home = Engine::Scene::Current().Find("K_SDK");
    if (!home) return Engine::WriteLog(Engine::LogKind::Warning, "====== new AdManager error! =========");
    // Instance is set before Init, so code that Init calls can already reach the manager.
    Instance = &home->AddChild("AdManager").Add<AdManager>();
    Instance->Init();
}

void AdManager::Init() {
    NativeCallBack::Create();
    // The default weights are loaded before AdCtr is made and the networks are created.
    AdRandomCtr::InitRandomConfig();
    m_AdCtr = std::make_unique<AdCtr>();
    m_AdCtr->Init();
    EventCenter::AddEvent(this, EventCenterName::RewardComplete, {this, &AdManager::OnRewardComplete});
    EventCenter::AddEvent(this, EventCenterName::RewardClose, {this, &AdManager::OnAdRewardClose});
    EventCenter::AddEvent(this, EventCenterName::InterstitialClose, {this, &AdManager::OnInterstitialClose});
}

void AdManager::AdLog(const std::string& text) {
    Write(text);
}

void AdManager::ExitGame() {
    if (m_AdCtr) m_AdCtr->OnExitGame();
}

// ---- every frame

void AdManager::Update() {
    WaitForInterstitial();
    RunCallbacks();
    if (m_AdCtr) m_AdCtr->Update();
}

void AdManager::WaitForInterstitial() {
    // Once the wait is over the countdown rests until ShowInterstitialAd_WaitTime lowers the flag
    // again.
    if (isInterstitialWaitTimeOK) return;
    interstitialAdWaitTime -= float(GetScene().Time().delta);
    if (interstitialAdWaitTime > 0) return;
    isInterstitialWaitTimeOK = true;
    // Refills the time for the next round. Unless SetInterstitialAdWaitTime changes it, the first
    // round lasts 180 seconds and later ones 5.
    ResetInterstitialAdWaitTime();
}

void AdManager::RunCallbacks() {
    while (!callbackQueue.empty()) {
        // Taken out of the queue before it runs, so a callback may queue another one; that one
        // still runs in this same loop.
        auto callback = std::move(callbackQueue.front());
        callbackQueue.pop();
        Engine::Guard("the report of an ad", callback);
    }
}

// ---- what the phone reports

void AdManager::OnRewardComplete() {
    // OnAdRewarded is read when the queue runs, not when the report comes in. An action stored in
    // between gets the reward.
    callbackQueue.push([this] {
        Write(std::string("====:激励发放奖励回调! ") + (OnAdRewarded ? "有回调调函数" : "无回调函数"));
        OnAdRewarded(true);
    });
}

void AdManager::OnAdRewardClose() {
    Write("====:激励广告关闭回调!");
    callbackQueue.push([this] {
        // The callback for this kind of ad comes first, then the event that hears of every ad.
        OnRewardClose();
        AdClose();
    });
}

void AdManager::OnInterstitialClose() {
    Write("====:插页广告关闭回调!");
    callbackQueue.push([this] {
        OnAdInterstitialClose();
        AdClose();
    });
}

// ---- rewarded videos

void AdManager::ShowRewardAd(Delegate<bool> action, ADTYPE adtype) {
    // Stored before the show, so that the report finds it. It replaces the earlier action even if
    // no ad appears.
    OnAdRewarded = std::move(action);
    if (m_AdCtr) m_AdCtr->ShowRewardAd(adtype);
}

void AdManager::ShowRewardAdConfig(Delegate<bool> action) {
    ShowRewardAd(std::move(action), ADTYPE::A_Config);
}

void AdManager::ShowRewardAd2() {
    // Stores no action, so a reward goes to the one that was given last.
    if (m_AdCtr) m_AdCtr->ShowRewardAd2();
}

// ---- interstitials

void AdManager::ShowInterstitialAd(Delegate<> closeCallBack, ADTYPE adtype) {
    // An empty callback, as the overload without one passes, also replaces the earlier one.
    OnAdInterstitialClose = std::move(closeCallBack);
    if (m_AdCtr) m_AdCtr->ShowInterstitialAd(adtype);
}

bool AdManager::IsInterAd_WaitTimeOk() const {
    if (isInterstitialWaitTimeOK) return IsInterAdOk();
    Write("====插页剩余等待时间==== " + ToText(interstitialAdWaitTime));
    return false;
}

void AdManager::ShowInterstitialAd_WaitTime(Delegate<> closeCallBack) {
    // A call that comes too early is dropped whole: its callback isn't stored and the earlier one
    // stays.
    if (!isInterstitialWaitTimeOK) return Write("====插页剩余等待时间====" + ToText(interstitialAdWaitTime));
    // The wait starts over whether or not an ad then appears. With the default of 5 seconds the
    // six-second pause in AdInterstitial can still refuse the next one.
    isInterstitialWaitTimeOK = false;
    ShowInterstitialAd(std::move(closeCallBack), ADTYPE::A_Auto);
}

// ---- ads beside the game

void AdManager::ShowBannerAd() {
    Write("====显示 底部横条广告====");
    if (m_AdCtr) m_AdCtr->ShowBannerAd(ADTYPE::A_Auto);
}

void AdManager::HideBannerAd() {
    Write("====隐藏 底部横条广告====");
    if (m_AdCtr) m_AdCtr->HideBannerAd();
}

void AdManager::ShowClueAd() {
    Write("====显示 中间方形广告====");
    if (m_AdCtr) m_AdCtr->ShowClueAd(ADTYPE::A_Auto);
}

void AdManager::HideClueAd() {
    Write("====隐藏 中间方形广告====");
    if (m_AdCtr) m_AdCtr->HideClueAd();
}

void AdManager::ShowExpressFeedAd(ADTYPE adtype) {
    if (m_AdCtr) m_AdCtr->ShowExpressFeedAd(adtype);
}

void AdManager::HideExpressFeedAd() {
    if (m_AdCtr) m_AdCtr->HideExpressFeedAd();
}

}  // namespace K_SDK
