/*
 * Builds the reward player and the banner state on first use: Reward() calls Init() itself, and a
 * second Init() returns before it replaces either.
 */
#include "Scripts/Services/Ads/AdsPlayMgr.h"

#include "Scripts/Services/Login/Pop_Authentication.h"

namespace Game {

bool AdsPlayMgr::m_AdFree() const {
    return AdFree || Pop_Authentication::isInWhiteList;
}

AdsRewardBase& AdsPlayMgr::Reward() {
    Instance().Init();
    return *Instance()._Reward;
}

void AdsPlayMgr::Init() {
    if (std::exchange(isInit, true)) return;
    _Reward = std::make_unique<AdsReward_Android>();
    _Reward->Init();
    Banner = std::make_unique<AdsBanner>();
}

}  // namespace Game
