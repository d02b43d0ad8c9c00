/*
 * Translates the game's ad requests into calls by name on one native Android class. The static
 * Init makes the bridge and sends it the settings; after that the overrides go through Ask, and
 * the readiness questions read the reply as a flag. The ad type in the arguments is dropped, since
 * javaClass already fixes which native class answers.
 */
#pragma once
#include "Phone/NativeValue.h"
#include "Scripts/Services/Ads/AdBase.h"

namespace K_SDK {

/// The bridge to the native class of a network. Not on a phone there is none.
class AdAndroid : public IAdInterface {
public:
    /// Starts the native class with the network's settings, as JSON.
    static std::shared_ptr<IAdInterface> Init(const std::string& jsonConfig,
                                              const std::string& androidJavaClass);

    // Only stores the class name; the native init call comes from the static Init.
    explicit AdAndroid(std::string javaClass) : javaClass(std::move(javaClass)) {}
    using IAdInterface::Init;

    void RetryInitSdk() override { Ask("retryInitSdk"); }
    bool IsBannerReady(ADTYPE) override { return Ask("isBannerReady").Flag(); }
    void ShowBannerAd(ADTYPE) override { Ask("showBanner"); }
    void HideBannerAd() override { Ask("hideBanner"); }
    bool IsCubeReady(ADTYPE) override { return Ask("isCubeReady").Flag(); }
    void ShowClueAd(ADTYPE) override { Ask("showCube"); }
    void HideClueAd() override { Ask("hideCube"); }
    // The wait-time interstitials are not overridden, so they keep the base answers: not ready,
    // and showing does nothing.
    bool IsInterAdReady(ADTYPE) override { return Ask("isInterstitialReady").Flag(); }
    /// The phones know it by this spelling.
    void ShowInterstitialAd(ADTYPE) override { Ask("showInterteristal"); }
    bool IsRewardAdReady(ADTYPE) override { return Ask("isRewardVideoReady").Flag(); }
    // All three ways of showing a reward ad end in the same native method.
    void ShowRewardAd(ADTYPE) override { Ask("showRewardVideo"); }
    void ShowRewardAdConfig() override { Ask("showRewardVideo"); }
    void ShowRewardAd2() override { Ask("showRewardVideo"); }
    bool IsFullScreenVideoAdReady() override { return Ask("isFullScreenVideoReady").Flag(); }
    void ShowFullScreenVideoAd() override { Ask("showFullScreenVideo"); }
    void ShowExpressFeedAd(ADTYPE) override { Ask("showExpressFeedAd"); }
    void HideExpressFeedAd() override { Ask("hideExpressFeedAd"); }
    bool IsExpressFeedReady(ADTYPE) override { return Ask("isExpressFeedReady").Flag(); }
    void OnExitGame() override { Ask("OnExit"); }

private:
    Phone::NativeValue Ask(const char* method, std::vector<Phone::NativeValue> arguments = {});

    std::string javaClass;
};

}  // namespace K_SDK
