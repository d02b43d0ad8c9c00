/*
 * Chooses a network for an interstitial and shows it, with a full-screen video taking precedence
 * where the network has one. Every show goes through InterstitialShow, which checks the pause
 * since the last one, finds the network and notes the time. The shared lastPlayTime therefore
 * holds back all networks together, not each by itself. A named or drawn network that can't show
 * gives way to a list in order of preference.
 */
#include "Scripts/Services/Ads/AdInterstitial.h"

#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Framework/Tools.h"

namespace K_SDK {
namespace {

using enum ADTYPE;

constexpr int64_t SecondsBetween = 6;

// Either kind will do, so a network with just a full-screen video counts as ready for an
// interstitial.
bool HasAd(AdBase& network) {
    return network.IsFullScreenVideoAdReady() || network.IsInterAdReady(network.adType);
}

// A clock that was put right meanwhile may stand before the last one.
bool IsTooSoon() {
    // With the last one at 1000, a call at 1005 has waited 5 seconds and is too soon; at 1006 it
    // may show.
    int64_t waited = Tools::GetNowTimeStamp() - AdInterstitial::lastPlayTime;
    return waited >= 0 && waited < SecondsBetween;
}

}  // namespace

AdChoice::Answer AdInterstitial::IsInterAdReady(ADTYPE adtype, const AdTable& table) {
    return IsTooSoon() ? AdChoice::Answer() : AdChoice::Ask(adtype, table, HasAd);
}

// Looks at the networks alone; the pause between two ads plays no part here.
AdBase* AdInterstitial::GetFirstReadyAd(const AdTable& table) {
    return AdChoice::GetFirstReady(table, HasAd);
}

bool AdInterstitial::InterstitialShow(ADTYPE adtype, const AdTable& table) {
    AdBase* network = IsTooSoon() ? nullptr : AdChoice::Find(adtype, table, HasAd);
    if (!network) return false;
    // Noted before the network is called, so a further attempt from then on already meets the
    // pause.
    lastPlayTime = Tools::GetNowTimeStamp();
    if (network->IsFullScreenVideoAdReady())
        network->ShowFullScreenVideoAd();
    else
        network->ShowInterstitialAd(adtype);
    EventCenter::SendEvent(EventCenterName::PlayAd);
    return true;
}

void AdInterstitial::ShowInterstitialAd(ADTYPE adtype, const AdTable& table) {
    if (adtype != A_Auto && InterstitialShow(adtype, table)) return;
    // Ends here when no network is ready, and also during the pause, when the answer is empty
    // whatever the networks have.
    if (!IsInterAdReady(A_Auto, table).isReady) return;
    AddAdTypeToListAndShow(table, Tools::IsChinese()
                                      ? std::vector{A_TTAd, A_Admob, A_GDT, A_EngineAd, A_VungleAd}
                                      : std::vector{A_Admob, A_GDT, A_TTAd, A_EngineAd, A_VungleAd});
}

void AdInterstitial::AddAdTypeToListAndShow(const AdTable& table, std::vector<ADTYPE> typeList) {
    AdChoice::AddRest(table, typeList);
    // Stops at the first success; types that aren't ready just return false and the next one gets
    // its turn.
    for (ADTYPE type : typeList)
        if (InterstitialShow(type, table)) return;
}

void AdInterstitial::ShowInterstitialAdConfig(LookCount& lookCount, const AdTable& table) {
    const AdChoice::Draw draw{
        .chinese = AdRandomCtr::cnInterstitialAd,
        .others = AdRandomCtr::otherInterstitialAd,
        .mostInARow = AdRandomCtr::oneAdPlayMaxCountInterstitialAd,
        .chineseLine = "======插页 CN 随机=======",
        .otherLine = "======插页 Other 随机=======",
        .typeLine = "  插页广告类型:",
        .nextLine = "   即将播放插页广告: ",
        .ask = &AdInterstitial::IsInterAdReady,
    };
    // The draw is a wish, not a verdict: if the drawn network can't show, ShowInterstitialAd goes
    // on to the order of preference.
    ShowInterstitialAd(AdChoice::Take(draw, lookCount, table), table);
}

ADTYPE AdInterstitial::GetInterstitialOkExclude(ADTYPE excluded, const AdTable& table) {
    // The question handed over includes the pause, so during those seconds no network counts as
    // ready.
    return AdChoice::TakeExcept(excluded, table, &AdInterstitial::IsInterAdReady);
}

}  // namespace K_SDK
