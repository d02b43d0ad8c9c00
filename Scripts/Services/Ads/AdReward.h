#pragma once
#include "Scripts/Services/Ads/AdChoice.h"

namespace K_SDK {

/// Which network shows a rewarded video.
class AdReward {
public:
    static AdChoice::Answer IsRewardAdReady(ADTYPE adtype, const AdTable& table);
    static AdBase* GetFirstReadyAd(const AdTable& table);
    /// Shows one of that network, if it can.
    static bool RewardVideoShow(ADTYPE adtype, const AdTable& table);

    /// The given network, or the first that can in the order of preference. One that was drawn twice in a row
    /// comes last.
    static void ShowRewardAd(const LookCount& lookCount, ADTYPE adtype, const AdTable& table);
    static void AddAdTypeToListAndShow(const LookCount& lookCount, const AdTable& table,
                                       std::vector<ADTYPE> typeList);

    /// One drawn by the configured weights.
    static void ShowRewardAdConfig(LookCount& lookCount, const AdTable& table);
    static ADTYPE GetRewardOkExclude(ADTYPE excluded, const AdTable& table);
    static int32_t GetAdLoacWeight(ADTYPE adtype) { return AdChoice::GetLocalWeight(adtype); }
};

}  // namespace K_SDK
