#pragma once
#include "Scripts/Services/Ads/AdsReward.h"
#include "Scripts/UI/Pop_CommonSingleAD.h"

namespace Game {

/// An offer in a pop of its own: something for watching an ad.
///
///     OfferAd({.label = "补充Solo",
///              .title = "Solo_UI_1012",
///              .tip = "Solo_UI_1013",
///              .button = "Solo_Button_1006",
///              .line = Format(_ToLanguage("Solo_UI_1014"), left, perDay),
///              .illustration = "AddChallenge_Illustration",
///              .mayWatch = [] { return IsAnyLeftToday(); },
///              .pay = [] { RemoveCooldown(); }});
///
/// Once paid the pop closes; without an ad, and after one that was closed early, the offer stands.
struct AdOffer {
    /// The place as analytics knows it.
    std::string label;
    // Language keys or finished texts; the line stands under the button.
    std::string title, tip, button, line = {};
    /// A drawing of the bundle "ui"; without one the pop has its own.
    std::string illustration = {};
    UIStandby standby = UIStandby::None;
    /// Asked at every tap, and tells the player why not.
    std::function<bool()> mayWatch = {};
    AdPay pay = {};
    /// The pop has closed, paid or not.
    Delegate<> onClose = {};
};

Ref<Pop_CommonSingleAD> OfferAd(AdOffer offer);

}  // namespace Game
