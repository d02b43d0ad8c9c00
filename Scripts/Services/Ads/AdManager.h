#pragma once
#include <queue>

#include "Scripts/Services/Ads/AdCtr.h"

namespace K_SDK {

/// The game's end of the phone's ads, on the node "K_SDK/AdManager" as long as the process lives. What the
/// phone reports waits for the next frame and takes effect in the order in which it came.
class AdManager : public Component {
public:
    static inline Ref<AdManager> Instance;
    /// Hears of the end of every ad.
    static inline Event<> OnAdClose;
    /// Hears of the end of rewarded videos.
    static inline Delegate<> OnRewardClose;

    /// Without the node "K_SDK" there is none.
    static void Create();

    std::unique_ptr<AdCtr> m_AdCtr;

    // ---- rewarded videos. Who asked last hears of every reward from then on.
    Delegate<bool> OnAdRewarded;
    bool IsRewardAdOk(ADTYPE adtype = ADTYPE::A_Auto) const {
        return m_AdCtr && m_AdCtr->IsRewardAdReady(adtype);
    }
    void ShowRewardAd(Delegate<bool> action, ADTYPE adtype = ADTYPE::A_Auto);
    void ShowRewardAdConfig(Delegate<bool> action);
    void ShowRewardAd2();

    // ---- interstitials
    Delegate<> OnAdInterstitialClose;
    bool IsInterAdOk(ADTYPE adtype = ADTYPE::A_Auto) const {
        return m_AdCtr && m_AdCtr->IsInterAdReady(adtype);
    }
    void ShowInterstitialAd(Delegate<> closeCallBack, ADTYPE adtype);
    void ShowInterstitialAd(ADTYPE adtype) { ShowInterstitialAd({}, adtype); }
    /// Those that leave the player in peace for a while after each other.
    bool IsInterAd_WaitTimeOk() const;
    void ShowInterstitialAd_WaitTime(Delegate<> closeCallBack);
    void SetInterstitialAdWaitTime(float seconds) { waitTime = interstitialAdWaitTime = seconds; }
    void ResetInterstitialAdWaitTime() { interstitialAdWaitTime = waitTime; }

    void ShowFullScreenVideoAd() {}
    bool IsFullScreenVideoAdReady() const { return false; }

    // ---- ads beside the game
    bool IsBannerReady() const { return m_AdCtr && m_AdCtr->IsBannerReady(ADTYPE::A_Auto); }
    void ShowBannerAd();
    void HideBannerAd();
    bool IsCubeReady() const { return m_AdCtr && m_AdCtr->IsCubeReady(ADTYPE::A_Auto); }
    void ShowClueAd();
    void HideClueAd();
    bool IsExpressFeedReady(ADTYPE adtype) const { return m_AdCtr && m_AdCtr->IsExpressFeedReady(adtype); }
    void ShowExpressFeedAd(ADTYPE adtype);
    void HideExpressFeedAd();

    bool CanShowPause() const { return true; }
    void RetryInitSdk() {}
    void AdLog(const std::string& text);
    /// Lets the networks ask the player whether to leave.
    void ExitGame();

private:
    void Init();
    void Update() override;
    void WaitForInterstitial();
    void RunCallbacks();

    void OnRewardComplete();
    void OnAdRewardClose();
    void OnInterstitialClose();
    void AdClose() { OnAdClose.Raise(); }

    std::queue<std::function<void()>> callbackQueue;
    bool isInterstitialWaitTimeOK = false;
    /// Seconds of play between two interstitials, and those that are left; before the first it is longer.
    float waitTime = 5, interstitialAdWaitTime = 180;
};

}  // namespace K_SDK
