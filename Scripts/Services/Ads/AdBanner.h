#pragma once
#include "Scripts/Services/Ads/AdChoice.h"

namespace K_SDK {

/// Which network shows one of the ads that lie beside the game: the banner below, the square in the middle,
/// or an entry of a feed. Each kind can be asked for, shown by one network, shown by whoever can, and hidden.
class AdBanner {
public:
    static AdChoice::Answer IsBannerReady(const AdTable& table, ADTYPE adtype) {
        return Ask(Bottom, table, adtype);
    }
    static bool BannerShow(ADTYPE adtype, const AdTable& table) { return Show(Bottom, adtype, table); }
    static void ShowBannerAd(ADTYPE adtype, const AdTable& table) { Choose(Bottom, adtype, table); }
    static void HideBannerAd(const AdTable& table) { Hide(Bottom, table); }

    static AdChoice::Answer IsCubeBannerReady(const AdTable& table, ADTYPE adtype) {
        return Ask(Square, table, adtype);
    }
    static bool CubeBannerShow(ADTYPE adtype, const AdTable& table) { return Show(Square, adtype, table); }
    static void ShowCubeBannerAd(ADTYPE adtype, const AdTable& table) { Choose(Square, adtype, table); }
    static void HideCubeBannerAd(const AdTable& table) { Hide(Square, table); }

    static AdChoice::Answer IsExpressFeedReady(const AdTable& table, ADTYPE adtype) {
        return Ask(Feed, table, adtype);
    }
    static bool ExpressFeedShow(ADTYPE adtype, const AdTable& table) { return Show(Feed, adtype, table); }
    static void ShowExpressFeedAd(ADTYPE adtype, const AdTable& table) { Choose(Feed, adtype, table); }
    static void HideExpressFeedAd(const AdTable& table) { Hide(Feed, table); }

    static void AddAdTypeToList(const AdTable& table, std::vector<ADTYPE>& list) {
        AdChoice::AddRest(table, list);
    }

private:
    struct Kind {
        AdChoice::IsReady isReady;
        void (*show)(AdBase&);
        void (*hide)(AdBase&);
        const char* name;
    };
    static const Kind Bottom, Square, Feed;

    static AdChoice::Answer Ask(const Kind& kind, const AdTable& table, ADTYPE adtype) {
        return AdChoice::Ask(adtype, table, kind.isReady);
    }
    /// False unless exactly that network has joined and is ready.
    static bool Show(const Kind& kind, ADTYPE adtype, const AdTable& table);
    static void Choose(const Kind& kind, ADTYPE adtype, const AdTable& table);
    static void Hide(const Kind& kind, const AdTable& table);
};

/// Marks a place for banners in a scene.
class AdsBannerTest : public Component {
    DESCRIBE(AdsBannerTest, Component)
};

}  // namespace K_SDK
