/*
 * Shows or hides the ads beside the game for three kinds, each a set of function pointers that
 * lets the same code serve them all. Choose tries the wanted network through Show and, if that
 * fails while another is ready, goes through a randomly sorted list until one shows.
 */
#include "Scripts/Services/Ads/AdBanner.h"

#include "Scripts/Framework/Tools.h"

namespace K_SDK {
FOUND_BY_NAME(AdsBannerTest)

using enum ADTYPE;

const AdBanner::Kind AdBanner::Bottom{[](AdBase& ad) { return ad.IsBannerReady(ad.adType); },
                                      [](AdBase& ad) { ad.ShowBannerAd(ad.adType); },
                                      [](AdBase& ad) { ad.HideBannerAd(); }, " Banner"};
const AdBanner::Kind AdBanner::Square{[](AdBase& ad) { return ad.IsCubeReady(ad.adType); },
                                      [](AdBase& ad) { ad.ShowClueAd(ad.adType); },
                                      [](AdBase& ad) { ad.HideClueAd(); }, "中间方形 Banner"};
const AdBanner::Kind AdBanner::Feed{[](AdBase& ad) { return ad.IsExpressFeedReady(ad.adType); },
                                    [](AdBase& ad) { ad.ShowExpressFeedAd(ad.adType); },
                                    [](AdBase& ad) { ad.HideExpressFeedAd(); }, "信息流广告"};

bool AdBanner::Show(const Kind& kind, ADTYPE adtype, const AdTable& table) {
    auto* network = table.Find(adtype);
    // Find yields a pointer to the table's shared pointer, hence the double dereference.
    if (!network || !kind.isReady(**network)) return false;
    Engine::WriteLog(Engine::LogKind::Info, "======显示 " + ToText(adtype) + kind.name);
    kind.show(**network);
    return true;
}

void AdBanner::Choose(const Kind& kind, ADTYPE adtype, const AdTable& table) {
    if (Show(kind, adtype, table) || !Ask(kind, table, A_Auto).isReady) return;
    std::vector<ADTYPE> list = Tools::IsChinese() ? std::vector{A_TTAd, A_GDT, A_Admob, A_MTGAD}
                                                  : std::vector{A_Admob, A_GDT, A_TTAd, A_MTGAD};
    // Adds networks that joined but are not named above; a named one that has not joined is turned
    // down by Show.
    AddAdTypeToList(table, list);
    for (ADTYPE type : Tools::RandomSortList(list))
        if (Show(kind, type, table)) return;
}

void AdBanner::Hide(const Kind& kind, const AdTable& table) {
    // Every network is told, because which one is showing is not recorded.
    for (auto& [type, network] : table) kind.hide(*network);
}

}  // namespace K_SDK
