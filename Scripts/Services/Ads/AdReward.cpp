/*
 * Chooses a network for a rewarded video and shows it. A show by name or preference and one by
 * weighted draw both end in RewardVideoShow, which finds a ready network, starts the video and
 * sends PlayAd. The run count ties the two together: the draw updates it, and the order of
 * preference reads it to spread videos over the networks. Unlike interstitials, rewarded videos
 * have no pause between them here.
 */
#include "Scripts/Services/Ads/AdReward.h"

#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Framework/Tools.h"

namespace K_SDK {
namespace {

using enum ADTYPE;

bool HasVideo(AdBase& network) {
    return network.IsRewardAdReady(network.adType);
}

}  // namespace

AdChoice::Answer AdReward::IsRewardAdReady(ADTYPE adtype, const AdTable& table) {
    return AdChoice::Ask(adtype, table, HasVideo);
}

AdBase* AdReward::GetFirstReadyAd(const AdTable& table) {
    return AdChoice::GetFirstReady(table, HasVideo);
}

bool AdReward::RewardVideoShow(ADTYPE adtype, const AdTable& table) {
    AdBase* network = AdChoice::Find(adtype, table, HasVideo);
    // Nothing is started or sent without a ready network, and the false lets callers try the next
    // one.
    if (!network) return false;
    network->ShowRewardAd(adtype);
    EventCenter::SendEvent(EventCenterName::PlayAd);
    return true;
}

void AdReward::ShowRewardAd(const LookCount& lookCount, ADTYPE adtype, const AdTable& table) {
    // A named network that can't show doesn't end the attempt; the order of preference follows.
    if (adtype != A_Auto && RewardVideoShow(adtype, table)) return;
    if (!IsRewardAdReady(A_Auto, table).isReady) return;
    AddAdTypeToListAndShow(lookCount, table,
                           Tools::IsChinese()
                               ? std::vector{A_TTAd, A_GDT, A_Admob, A_EngineAd, A_VungleAd}
                               : std::vector{A_Admob, A_FaceBook, A_EngineAd, A_MTGAD, A_VungleAd});
}

void AdReward::AddAdTypeToListAndShow(const LookCount& lookCount, const AdTable& table,
                                      std::vector<ADTYPE> typeList) {
    // Networks that joined but aren't in the list are still tried, after the preferred ones.
    AdChoice::AddRest(table, typeList);
    for (ADTYPE type : typeList) {
        // With a count of 2 for A_GDT, this round passes over A_GDT and tries the rest. The bound
        // is fixed and doesn't follow oneAdPlayMaxCount.
        bool hadItsTurn = type == lookCount.type && lookCount.count > 1;
        if (!hadItsTurn && RewardVideoShow(type, table)) return;
    }
    // The second round leaves nobody out, so the network passed over above still shows when no
    // other can.
    for (ADTYPE type : typeList)
        if (RewardVideoShow(type, table)) return;
}

void AdReward::ShowRewardAdConfig(LookCount& lookCount, const AdTable& table) {
    const AdChoice::Draw draw{
        .chinese = AdRandomCtr::cn,
        .others = AdRandomCtr::other,
        .mostInARow = AdRandomCtr::oneAdPlayMaxCount,
        .chineseLine = "======CN 随机=======",
        .otherLine = "======Other 随机=======",
        .typeLine = "  观看广告类型:",
        .nextLine = "   即将播放广告: ",
        .ask = &AdReward::IsRewardAdReady,
    };
    // Goes straight to RewardVideoShow, without the order of preference: if the drawn network
    // can't show, no video appears.
    RewardVideoShow(AdChoice::Take(draw, lookCount, table), table);
}

ADTYPE AdReward::GetRewardOkExclude(ADTYPE excluded, const AdTable& table) {
    // Passes the question for rewarded videos along, so readiness is judged as it is for a show.
    return AdChoice::TakeExcept(excluded, table, &AdReward::IsRewardAdReady);
}

}  // namespace K_SDK
