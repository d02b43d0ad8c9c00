/*
 * Holds the table of ad networks and passes requests for rewarded videos, interstitials and
 * banners on to the code that chooses among them, handing it the table. Init comes first, since it
 * gives the networks their chance to enter that table. The two run counts are kept here too, apart
 * for rewarded videos and interstitials, so a run of one kind doesn't weigh on draws of the other.
 * Questions mostly leave a line in the log on their way back.
 */
#include "Scripts/Services/Ads/AdCtr.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Services/Ads/AdBanner.h"
#include "Scripts/Services/Ads/AdInterstitial.h"
#include "Scripts/Services/Ads/AdReward.h"
#include "Scripts/Services/Ads/GDTAdsMgr.h"
#include "Scripts/Services/Ads/SilentNetworks.h"

namespace K_SDK {
namespace {

using enum ADTYPE;

// The creators run in this order. A network without an entry here can still come in through
// RegisterAd.
constexpr std::pair<ADTYPE, void (*)(ADTYPE, AdTable&)> Networks[] = {
    {A_Admob, &Google_AdmobAdMgr::Create}, {A_TTAd, &TTAdsMgr::Create},   {A_EngineAd, &EngineAdMgr::Create},
    {A_VungleAd, &VungleAdMgr::Create},    {A_GDT, &GDTAdsMgr::Create},   {A_ZelpAD, &ZelpADManager::Create},
    {A_MTGAD, &MintegralAdMgr::Create},    {A_VIVO, &VIVOAdsMgr::Create}, {A_OPPO, &OPPOAdsMgr::Create},
    {A_M4399, &M4399Ads::Create},
};

/// Names all that are ready in the log; the answer is whether the wanted one is.
bool Tell(const char* line, const AdChoice::Answer& answer) {
    // The names can be there although the answer is no: asked for A_GDT while just A_Admob has an
    // ad, this logs A_Admob and returns false.
    if (!answer.names.empty()) Log::i(line + answer.names);
    return answer.isReady;
}

/// The same, silent about those that nobody asked for.
bool TellReady(const char* line, const AdChoice::Answer& answer) {
    // Tell is reached only after a yes, so a no leaves the log alone even when other networks are
    // ready.
    return answer.isReady && Tell(line, answer);
}

}  // namespace

void AdCtr::Init() {
    // Runs and networks of an earlier call are dropped before the creators fill the table anew.
    lookCount = lookInterstitialCount = {};
    m_AdDic.clear();
    for (auto& [type, create] : Networks) create(type, m_AdDic);
    StartRoad::Take("GDTActionTrackAdapter.Init");
    StartRoad::Take("BDTrackAdapter.Init");
    std::string line = "===使用了的广告:";
    for (auto& [type, network] : m_AdDic) line += ToText(type) + "  ";
    Log::i(line);
}

void AdCtr::RegisterAd(const std::shared_ptr<AdBase>& ad) {
    if (!ad) return;
    // The first of a type stays; a second one is reported and not stored, so pointers to the first
    // keep their meaning.
    if (m_AdDic.contains(ad->adType)) return AdBase::WarnOfSecond(ad->adType);
    m_AdDic[ad->adType] = ad;
}

void AdCtr::Update() {
    for (auto& [type, network] : m_AdDic) network->Update();
}

void AdCtr::OnExitGame() {
    for (auto& [type, network] : m_AdDic) network->OnExitGame();
}

// ---- rewarded videos

bool AdCtr::IsRewardAdReady(ADTYPE adtype) const {
    return Tell("======准备好了的激励广告======:", AdReward::IsRewardAdReady(adtype, m_AdDic));
}

bool AdCtr::IsRewardAdOk2(ADTYPE adtype) const {
    return AdReward::IsRewardAdReady(adtype, m_AdDic).isReady;
}

void AdCtr::ShowRewardAd(ADTYPE adtype) {
    // A_Config is no network. Passed on as it is, it would count as "the first that is ready" in
    // AdChoice::Find, and the configured weights would have no say.
    if (adtype == A_Config) return ShowRewardAdConfig();
    AdReward::ShowRewardAd(lookCount, adtype, m_AdDic);
}

void AdCtr::ShowRewardAdConfig() {
    AdReward::ShowRewardAdConfig(lookCount, m_AdDic);
}

// ---- interstitials

bool AdCtr::IsInterAdReady(ADTYPE adtype) const {
    return Tell("======准备好了的插页广告======:", AdInterstitial::IsInterAdReady(adtype, m_AdDic));
}

void AdCtr::ShowInterstitialAd(ADTYPE adtype) {
    // Turned aside for the same reason as with rewarded videos. The plain way below takes no run
    // count, so earlier draws don't change its order.
    if (adtype == A_Config) return ShowInterstitialAdConfig();
    AdInterstitial::ShowInterstitialAd(adtype, m_AdDic);
}

void AdCtr::ShowInterstitialAdConfig() {
    AdInterstitial::ShowInterstitialAdConfig(lookInterstitialCount, m_AdDic);
}

// ---- beside the game

bool AdCtr::IsBannerReady(ADTYPE adtype) const {
    return TellReady("======准备好了的Banner广告======:", AdBanner::IsBannerReady(m_AdDic, adtype));
}

void AdCtr::ShowBannerAd(ADTYPE adtype) {
    // Asks through the method above, so a banner that is about to show also leaves its line in the
    // log. The square banner and the feed go straight to AdBanner.
    if (IsBannerReady(adtype)) AdBanner::ShowBannerAd(adtype, m_AdDic);
}

void AdCtr::HideBannerAd() {
    AdBanner::HideBannerAd(m_AdDic);
}

bool AdCtr::IsCubeReady(ADTYPE adtype) const {
    return TellReady("======准备好了的 中间方形 Banner广告======:",
                     AdBanner::IsCubeBannerReady(m_AdDic, adtype));
}

void AdCtr::ShowClueAd(ADTYPE adtype) {
    AdBanner::ShowCubeBannerAd(adtype, m_AdDic);
}

void AdCtr::HideClueAd() {
    AdBanner::HideCubeBannerAd(m_AdDic);
}

bool AdCtr::IsExpressFeedReady(ADTYPE adtype) const {
    return TellReady("======准备好了的 信息流广告======:", AdBanner::IsExpressFeedReady(m_AdDic, adtype));
}

void AdCtr::ShowExpressFeedAd(ADTYPE adtype) {
    AdBanner::ShowExpressFeedAd(adtype, m_AdDic);
}

void AdCtr::HideExpressFeedAd() {
    AdBanner::HideExpressFeedAd(m_AdDic);
}

}  // namespace K_SDK
