#pragma once
#include "Scripts/Services/Ads/AdChoice.h"

namespace K_SDK {

/// Which network shows an interstitial, or a full-screen video in its place. At most one in six seconds.
class AdInterstitial {
public:
    static AdChoice::Answer IsInterAdReady(ADTYPE adtype, const AdTable& table);
    static AdBase* GetFirstReadyAd(const AdTable& table);
    /// Shows one of that network, if it can.
    static bool InterstitialShow(ADTYPE adtype, const AdTable& table);

    /// The given network, or the first that can in the order of preference.
    static void ShowInterstitialAd(ADTYPE adtype, const AdTable& table);
    static void AddAdTypeToListAndShow(const AdTable& table, std::vector<ADTYPE> typeList);

    /// One drawn by the configured weights.
    static void ShowInterstitialAdConfig(LookCount& lookCount, const AdTable& table);
    static ADTYPE GetInterstitialOkExclude(ADTYPE excluded, const AdTable& table);
    static int32_t GetAdLoacWeight(ADTYPE adtype) { return AdChoice::GetLocalWeight(adtype); }

    /// When the last one was shown, in Unix seconds.
    static inline int64_t lastPlayTime = 0;
};

}  // namespace K_SDK
