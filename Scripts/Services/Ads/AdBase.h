#pragma once
#include "Engine/Core/Log.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Services/Ads/AdTypes.h"

namespace K_SDK {

/// What can be asked of an ad network, or of its bridge to the phone. These are the answers of one that has
/// no ads.
class IAdInterface {
public:
    virtual ~IAdInterface() = default;

    virtual void Init() {}
    virtual void RetryInitSdk() {}

    virtual bool IsBannerReady(ADTYPE) { return false; }
    virtual void ShowBannerAd(ADTYPE) {}
    virtual void HideBannerAd() {}

    /// The square ad in the middle.
    virtual bool IsCubeReady(ADTYPE) { return false; }
    virtual void ShowClueAd(ADTYPE) {}
    virtual void HideClueAd() {}

    virtual bool IsInterAdReady(ADTYPE) { return false; }
    virtual bool IsInterAd_WaitTimeReady(ADTYPE) { return false; }
    virtual void ShowInterstitialAd_WaitTime(ADTYPE) {}
    virtual void ShowInterstitialAd(ADTYPE) {}

    virtual bool IsRewardAdReady(ADTYPE) { return false; }
    virtual void ShowRewardAd(ADTYPE) {}
    virtual void ShowRewardAdConfig() {}
    virtual void ShowRewardAd2() {}

    virtual bool IsFullScreenVideoAdReady() { return false; }
    virtual void ShowFullScreenVideoAd() {}

    virtual void ShowExpressFeedAd(ADTYPE) {}
    virtual void HideExpressFeedAd() {}
    virtual bool IsExpressFeedReady(ADTYPE) { return false; }

    virtual void OnExitGame() {}
};

/// One ad network as the game sees it. What it is asked goes to its bridge; without one it has no ads.
class AdBase : public IAdInterface {
public:
    ADTYPE adType = ADTYPE::A_Auto;
    /// The phone has reported that the network has started.
    bool IsInitOk = false;
    std::shared_ptr<IAdInterface> m_IAd;

    /// Lets a network join. None, with a warning, when that one has joined already.
    template <class T>
    static std::shared_ptr<T> CreateObj(ADTYPE type, AdTable& table) {
        if (table.contains(type)) return WarnOfSecond(type), nullptr;
        std::shared_ptr<T> made = CreateObj<T>(type);
        table[type] = made;
        return made;
    }
    template <class T>
    static std::shared_ptr<T> CreateObj(ADTYPE type) {
        auto made = std::make_shared<T>();
        made->adType = type;
        made->Init();
        return made;
    }
    static void WarnOfSecond(ADTYPE type);

    /// The settings of a network for this channel, and the same as JSON. A developer who forgot them is told
    /// by the phone.
    template <class T>
    static std::unique_ptr<T> GetConfig(std::string_view assetName, std::string& json) {
        json = "{}";
        auto config =
            JsonUtil::FromJson<T>(ReadConfig(Engine::PrettyTypeName(typeid(T)), assetName), assetName);
        if (config) json = JsonUtil::ToJson(*config);
        return config;
    }
    /// Tells a developer when one of the ids is missing.
    static void CheckID(ADTYPE type, const std::vector<std::string>& ids);

    /// Every frame.
    virtual void Update() {}

    bool IsBannerReady(ADTYPE type) override { return m_IAd && m_IAd->IsBannerReady(type); }
    void ShowBannerAd(ADTYPE type) override {
        if (m_IAd) m_IAd->ShowBannerAd(type);
    }
    void HideBannerAd() override {
        if (m_IAd) m_IAd->HideBannerAd();
    }
    bool IsCubeReady(ADTYPE type) override { return m_IAd && m_IAd->IsCubeReady(type); }
    void ShowClueAd(ADTYPE type) override {
        if (m_IAd) m_IAd->ShowClueAd(type);
    }
    void HideClueAd() override {
        if (m_IAd) m_IAd->HideClueAd();
    }
    bool IsInterAdReady(ADTYPE type) override { return m_IAd && m_IAd->IsInterAdReady(type); }
    bool IsInterAd_WaitTimeReady(ADTYPE type) override {
        return m_IAd && m_IAd->IsInterAd_WaitTimeReady(type);
    }
    void ShowInterstitialAd_WaitTime(ADTYPE type) override {
        if (m_IAd) m_IAd->ShowInterstitialAd_WaitTime(type);
    }
    void ShowInterstitialAd(ADTYPE type) override;
    bool IsRewardAdReady(ADTYPE type) override { return m_IAd && m_IAd->IsRewardAdReady(type); }
    void ShowRewardAd(ADTYPE type) override;
    void ShowRewardAdConfig() override {
        if (m_IAd) m_IAd->ShowRewardAdConfig();
    }
    void ShowRewardAd2() override {
        if (m_IAd) m_IAd->ShowRewardAd2();
    }
    bool IsFullScreenVideoAdReady() override { return m_IAd && m_IAd->IsFullScreenVideoAdReady(); }
    void ShowFullScreenVideoAd() override;
    void ShowExpressFeedAd(ADTYPE type) override {
        if (m_IAd) m_IAd->ShowExpressFeedAd(type);
    }
    void HideExpressFeedAd() override {
        if (m_IAd) m_IAd->HideExpressFeedAd();
    }
    bool IsExpressFeedReady(ADTYPE type) override { return m_IAd && m_IAd->IsExpressFeedReady(type); }
    void OnExitGame() override {
        if (m_IAd) m_IAd->OnExitGame();
    }

private:
    static std::string ReadConfig(const std::string& typeName, std::string_view assetName);
};

}  // namespace K_SDK
