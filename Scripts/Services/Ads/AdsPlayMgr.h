#pragma once
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Services/Ads/AdsReward.h"

namespace Game {

struct AdsBanner {
    bool IsShowBanner_H5 = false;
};

/// The door to all ads of the game:
///
///     AdsPlayMgr::Reward().Play([id] { BuyWithAd(id); }, "立即到货", "");
///
/// An offer in a pop of its own is OfferAd. Tests/Scripts/Ads.h watches ads and closes them.
class AdsPlayMgr : public Singleton<AdsPlayMgr>, public IMgr {
public:
    /// Ads are skipped, and pay. Guides and developers switch it on and off; it outlives a restart.
    bool AdFree = false;
    /// The same, also for players on the white list.
    bool m_AdFree() const;

    static AdsRewardBase& Reward();
    static inline std::unique_ptr<AdsBanner> Banner;

    void Init() override;
    /// Nothing: an ad that runs pays through a restart as well.
    void Clear() override {}

private:
    static inline bool isInit = false;
    std::unique_ptr<AdsRewardBase> _Reward;
};

}  // namespace Game
