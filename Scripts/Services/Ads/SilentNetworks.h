/*
 * Pairs the settings of each network with a manager that is built on SilentNetwork and mostly
 * empty. The callbacks that remain send the same EventCenter events as NativeCallBack, note that a
 * network is ready, or write a warning, so code that names these types still compiles and behaves
 * plainly. Nothing here enters a network in the AdTable.
 */
#pragma once
#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Services/Ads/AdBase.h"

// The networks that other builds may have. In this one none of them joins; each is its settings and the
// little that others may call.

namespace K_SDK {

// Create() takes the same arguments as that of GDTAdsMgr but makes no object and leaves the table
// as it was. A network that should join needs a Create() of its own, which then hides this one.
struct SilentNetwork : AdBase {
    static void Create(ADTYPE, AdTable&) {}

protected:
    // Both helpers are static and protected: they need no state of the network, and only the
    // managers below can call them.
    static void Tell(EventCenterName name) { EventCenter::SendEvent(name); }
    static void Warn(const std::string& text) { Engine::WriteLog(Engine::LogKind::Warning, text); }
};

struct AdmobAsset {
    std::string AdMobAppId, BannerCodeID, CubeCodeID, InterteristalCodeID, RewardVideoCodeID;
    // The fields are named a second time here, so one that is renamed or removed has to change in
    // both places, odd spellings included.
    DESCRIBE(AdmobAsset, Engine::Plain, AdMobAppId, BannerCodeID, CubeCodeID, InterteristalCodeID,
             RewardVideoCodeID)
};
// Reads no settings: the id is empty whatever AdmobAsset would hold.
struct Google_AdmobAdMgr : SilentNetwork {
    static std::string GetAdMobAppId() { return ""; }
};

struct TTAdAsset {
    std::string AdAppId, AppName, BannerCodeID, CubeCodeID, InterteristalCodeID, RewardVideoCodeID,
        FullScreenVideoCodeID, SplashCodeID, FeedCodeID, GameName, PackageName;
    DESCRIBE(TTAdAsset, Engine::Plain, AdAppId, AppName, BannerCodeID, CubeCodeID, InterteristalCodeID,
             RewardVideoCodeID, FullScreenVideoCodeID, SplashCodeID, FeedCodeID, GameName, PackageName)
};
// Reward and close are two separate callbacks here, and each sends one event. The text that comes
// with them is dropped.
struct TTAdsMgr : SilentNetwork {
    void RewardCallBack(const std::string&) { Tell(EventCenterName::RewardComplete); }
    void RewardClose(const std::string&) { Tell(EventCenterName::RewardClose); }
    void InterstitialClose(const std::string&) { Tell(EventCenterName::InterstitialClose); }
    // Counts as success whatever the text says.
    void InitCallBack(const std::string&) { IsInitOk = true; }
    // Both kinds of text end up in the log as warnings and change no state.
    void TTCallBack(const std::string& text) { Warn(text); }
    void LogCallBack(const std::string& text) { Warn(text); }
};

struct EngineAdAsset {
    std::string AdId;
    DESCRIBE(EngineAdAsset, Engine::Plain, AdId)
};
// Adds nothing to its base and exists for its name, as do VungleAdMgr, MintegralAdMgr, VIVOAdsMgr
// and M4399Ads.
struct EngineAdMgr : SilentNetwork {};

struct VungleAdAsset {
    std::string AdId, DefaultID, RewardedID;
    DESCRIBE(VungleAdAsset, Engine::Plain, AdId, DefaultID, RewardedID)
};
struct VungleAdMgr : SilentNetwork {};

struct ZelpADAsset {
    std::string UserId, AdAppId, AppKey;
    // A newly made object has both kinds of ads off, while isCheckUmeng below starts as true.
    bool HaveInterteristalAd = false, HaveRecommendAd = false;
    std::string AdmobID;
    bool isCheckUmeng = true;
    std::string payTitle, GameName, PackageName;
    DESCRIBE(ZelpADAsset, Engine::Plain, UserId, AdAppId, AppKey, HaveInterteristalAd, HaveRecommendAd,
             AdmobID, isCheckUmeng, payTitle, GameName, PackageName)
};
struct ZelpADManager : SilentNetwork {
    // These two do nothing, so callers need not ask first whether the network is there.
    void LoadRecommendAd() {}
    void ReLoadReward() {}
    // The caller owns the result and has to test it for null, as GDTAdsMgr::Init() does with the
    // same GetConfig() call. The text that GetConfig() fills in serves only the log line.
    static std::unique_ptr<ZelpADAsset> GetZelpADConfig() {
        std::string json;
        auto config = GetConfig<ZelpADAsset>("ZelpADAsset", json);
        Engine::WriteLog(Engine::LogKind::Info, "==:" + json);
        return config;
    }
};

struct MTGAdAsset {
    std::string AdAppId, AppKey, BannerCodeID, CubeCodeID, InterteristalCodeID, RewardVideoCodeID,
        FullScreenVideoCodeID, SplashCodeID, GameName, PackageName;
    DESCRIBE(MTGAdAsset, Engine::Plain, AdAppId, AppKey, BannerCodeID, CubeCodeID, InterteristalCodeID,
             RewardVideoCodeID, FullScreenVideoCodeID, SplashCodeID, GameName, PackageName)
};
struct MintegralAdMgr : SilentNetwork {};

struct VivoAsset {
    std::string UnionAppId, AdAppId, BannerCodeID, InterteristalCodeID, InterteristalCodeID2,
        RewardVideoCodeID, SplashCodeID;
    DESCRIBE(VivoAsset, Engine::Plain, UnionAppId, AdAppId, BannerCodeID, InterteristalCodeID,
             InterteristalCodeID2, RewardVideoCodeID, SplashCodeID)
};
struct VIVOAdsMgr : SilentNetwork {};

struct OppoAsset {
    std::string AppSecret, AdAppId, BannerCodeID, InterteristalCodeID, InterteristalCodeID2,
        RewardVideoCodeID, SplashCodeID, FullScreenVideoCodeID;
    DESCRIBE(OppoAsset, Engine::Plain, AppSecret, AdAppId, BannerCodeID, InterteristalCodeID,
             InterteristalCodeID2, RewardVideoCodeID, SplashCodeID, FullScreenVideoCodeID)
};
struct OPPOAdsMgr : SilentNetwork {
    /// This network reports the reward only, and only at the end.
    void RewardCallBack(const std::string&) {
        // The reward goes out before the close, the order that AdsRewardBase works with: at the
        // close it looks whether the request is already marked as rewarded.
        Tell(EventCenterName::RewardComplete);
        Tell(EventCenterName::RewardClose);
    }
    void InterstitialClose(const std::string&) { Tell(EventCenterName::InterstitialClose); }
    void InitCallBack(const std::string&) { IsInitOk = true; }
};

struct M4399Asset {
    std::string AdAppId, BannerCodeID, CubeCodeID, InterteristalCodeID, InterteristalCodeID2,
        RewardVideoCodeID, SplashCodeID, FullScreenVideoCodeID;
    DESCRIBE(M4399Asset, Engine::Plain, AdAppId, BannerCodeID, CubeCodeID, InterteristalCodeID,
             InterteristalCodeID2, RewardVideoCodeID, SplashCodeID, FullScreenVideoCodeID)
};
struct M4399Ads : SilentNetwork {};

/// Only named among those that phones outside China prefer.
struct FBAdAsset {
    // The one set of settings here without a manager. TestDeviceID is also the only list among
    // them, and is empty until filled.
    std::string BannerCodeID, CubeCodeID, InterteristalCodeID, RewardVideoCodeID;
    std::vector<std::string> TestDeviceID;
    std::string GameName, PackageName;
    DESCRIBE(FBAdAsset, Engine::Plain, BannerCodeID, CubeCodeID, InterteristalCodeID, RewardVideoCodeID,
             TestDeviceID, GameName, PackageName)
};

}  // namespace K_SDK
