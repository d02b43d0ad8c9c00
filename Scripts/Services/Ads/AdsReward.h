#pragma once
#include <functional>
#include <memory>
#include <string>

#include "Scripts/Game.h"

namespace Game {

/// What a watched ad pays. It belongs to no screen: the one whose button was tapped may be gone by then. So
/// it is a plain function that holds the ids of the tap, never `this`; a Delegate, which falls silent with
/// its screen, is refused.
struct AdPay : std::function<void()> {
    using function::function;
    AdPay(Delegate<>) = delete;
};

enum class AdsRewardPlayResult { Nil = 0, NotReady = 10, Suc = 100 };

/// One request for a rewarded ad.
struct RewardInfo {
    AdPay onCompleteReward;
    Delegate<> onShow;
    std::string AdsName, Description, TD_RequestID;
    enum Result { Pending, Rewarded, Failed } playResult = Pending;
    /// Its ad has closed: in a moment it ends, and pays if that was watched.
    bool isClosed = false;
};

/// Plays rewarded ads. Every feature that pays for one asks here, after it has looked at its own limits:
///
///     AdsPlayMgr::Reward().Play([id] { BuyWithAd(id); }, "立即到货", "", {this, &Pop_Deliver::Refresh});
///
/// The first function reaches the records in any case, once, 0.1 s after the ad has closed; the last is for
/// the screen, and is dropped when that is gone.
class AdsRewardBase : public Object {
public:
    /// Hear the label of a request whose ad starts, and that of one that ends.
    Delegate<const std::string&> onAdsStart, onAdsComplete;
    /// An ad is on the screen, or has just closed and is about to pay.
    bool isInAd = false;
    std::shared_ptr<RewardInfo> m_CurrentRewardInfo;
    bool IsInited = false;

    virtual void Init();
    virtual bool IsRewardReady();
    /// Without an ad it tells the player so, and the request is forgotten. While the last one is paying,
    /// nothing happens.
    virtual AdsRewardPlayResult Play(AdPay onCompleteReward, const std::string& adsNameID,
                                     const std::string& description, Delegate<> onShow = {});

    /// The ad has closed and has not paid yet: for a plain button that must not come before it.
    bool IsPaying() const;

    void OnRewardClosed();
    void SetCurrentRewardMarkPlaySuc(bool isSuc);
    /// As if the ad had been watched.
    void SetSimulateCompleteReward();

    /// Requests in the player's life, without those of guides.
    int32_t adsRewardRequestCount() const;

private:
    void MAdsOnStart(const std::string& label);
    void MAdsOnComplete(const std::string& label);
    void AddRewardRequestCount();
    void End(const std::shared_ptr<RewardInfo>& request);
};

class AdsReward_Android : public AdsRewardBase {};
class AdsReward_IOS : public AdsRewardBase {};
class AdsReward_EngineEditor : public AdsRewardBase {};

}  // namespace Game
