#pragma once
#include "Scripts/Services/Ads/AdTypes.h"

namespace K_SDK {

/// Keeps the ad networks and leads every question and every show to those who choose among them.
class AdCtr {
public:
    LookCount lookCount, lookInterstitialCount;
    AdTable m_AdDic;

    /// Lets all networks of this build join.
    void Init();
    void RegisterAd(const std::shared_ptr<AdBase>& ad);
    void Update();

    bool IsRewardAdReady(ADTYPE adtype) const;
    /// The same, without a line in the log.
    bool IsRewardAdOk2(ADTYPE adtype) const;
    void ShowRewardAd(ADTYPE adtype);
    void ShowRewardAdConfig();
    void ShowRewardAd2() { ShowRewardAd(ADTYPE::A_Auto); }

    bool IsInterAdReady(ADTYPE adtype) const;
    void ShowInterstitialAd(ADTYPE adtype);
    void ShowInterstitialAdConfig();
    bool IsInterAd_WaitTimeReady(ADTYPE) const { return false; }
    void ShowInterstitialAd_WaitTime(ADTYPE) {}

    bool IsBannerReady(ADTYPE adtype) const;
    void ShowBannerAd(ADTYPE adtype);
    void HideBannerAd();
    bool IsCubeReady(ADTYPE adtype) const;
    void ShowClueAd(ADTYPE adtype);
    void HideClueAd();
    bool IsExpressFeedReady(ADTYPE adtype) const;
    void ShowExpressFeedAd(ADTYPE adtype);
    void HideExpressFeedAd();

    void ShowFullScreenVideoAd() {}
    bool IsFullScreenVideoAdReady() const { return false; }
    void RetryInitSdk() {}
    void OnExitGame();
};

}  // namespace K_SDK
