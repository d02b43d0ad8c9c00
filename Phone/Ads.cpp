/*
 * Plays the ad network with made-up ads. The game's init call goes to Start, which notes the kinds
 * that have an id; from then on IsReady decides whether a show call has any effect. Strips only
 * set a flag in shown, while the other kinds open a dialog whose id stays in playing until End
 * clears it. End is reached in two ways, from the dialog's button as not watched and from Update
 * as watched once the time is up, and it decides what the game is told.
 */
#include "Phone/Ads.h"

#include <algorithm>
#include <utility>

#include "Engine/Core/Describe.h"
#include "Engine/Core/Json.h"
#include "Phone/AppUtils.h"

namespace Phone {
namespace {

constexpr const char* Class = "com.kestrum.gdtad.GDT_AD";
constexpr double LatePaymentSeconds = 0.5;

/// What the game hands over at the start: an id for each kind of ad that it has booked.
struct AdSettings {
    std::string AdAppId, SplashCodeID, BannerCodeID, CubeCodeID, NativeExpressID, InterteristalCodeID,
        RewardVideoCodeID;
    DESCRIBE(AdSettings, Engine::Plain, AdAppId, SplashCodeID, BannerCodeID, CubeCodeID, NativeExpressID,
             InterteristalCodeID, RewardVideoCodeID)
};

// Ties a kind to its id in the settings and to the native methods that serve it. Without isReady
// neither isReady nor show is offered, and without hide the game has no call to take the ad away.
struct KindMethods {
    Ads::Kind kind;
    std::string AdSettings::*booking;  // none: this network has no such ad
    const char *isReady, *show, *hide;
};

// The order of the rows is free, since booked and shown are indexed by the kind and not by the
// row. A new kind needs both arrays in the header to grow, as they hold exactly the seven there
// are.
constexpr KindMethods Kinds[] = {
    {Ads::Kind::Banner, &AdSettings::BannerCodeID, "isBannerReady", "showBanner", "hideBanner"},
    {Ads::Kind::Cube, &AdSettings::CubeCodeID, "isCubeReady", "showCube", "hideCube"},
    {Ads::Kind::Feed, &AdSettings::NativeExpressID, "isExpressFeedReady", "showExpressFeedAd",
     "hideExpressFeedAd"},
    {Ads::Kind::Interstitial, &AdSettings::InterteristalCodeID, "isInterstitialReady", "showInterteristal",
     nullptr},
    {Ads::Kind::RewardVideo, &AdSettings::RewardVideoCodeID, "isRewardVideoReady", "showRewardVideo",
     nullptr},
    {Ads::Kind::FullScreenVideo, nullptr, "isFullScreenVideoReady", "showFullScreenVideo", nullptr},
    {Ads::Kind::Splash, &AdSettings::SplashCodeID, nullptr, nullptr, nullptr},
};

struct Spot {
    const char *chineseTitle, *chineseText, *title, *text, *look;
};

/// All of them for things that don't exist.
constexpr Spot Spots[] = {
    {"猫爪奶茶", "下播以后，来一杯热的。", "Cat Paw Milk Tea", "A warm cup after the stream.",
     "Phone/Ad_Tea"},
    {"星星台灯", "让你的直播间亮得刚刚好。", "Star Lamp", "Just the right light for your room.",
     "Phone/Ad_Lamp"},
    {"云朵耳机", "轻得像没戴一样。", "Cloud Headphones", "So light, you forget them.", "Phone/Ad_Headphones"},
    {"小鹿快递", "今天下单，明天开箱。", "Little Deer Parcels", "Ordered today, unboxed tomorrow.",
     "Phone/Ad_Parcel"},
};

}  // namespace

Ads::Ads(NativeBridge& bridge, const Device& device, Dialogs& dialogs, AppUtils& utils)
    : bridge(bridge), device(device), dialogs(dialogs) {
    bridge.Offer(Class, "init", [this](auto& it) { Start(it.at(0).Text()); });
    bridge.Offer(Class, "OnExit", [&utils](auto&) { utils.ConfirmExit(); });
    bridge.Offer(Class, "retryInitSdk", [](auto&) { return true; });
    bridge.Offer(Class, {"OnEvent"});
    for (const KindMethods& methods : Kinds) {
        const Kind kind = methods.kind;
        if (methods.isReady) {
            bridge.Offer(Class, methods.isReady, [this, kind](auto&) { return IsReady(kind); });
            // A show call for an ad that isn't ready is dropped without any report.
            bridge.Offer(Class, methods.show, [this, kind](auto&) {
                if (IsReady(kind)) Show(kind);
            });
        }
        if (methods.hide)
            bridge.Offer(Class, methods.hide, [this, kind](auto&) { shown[size_t(kind)] = false; });
    }
}

void Ads::Start(const std::string& text) {
    AdSettings settings;
    if (!Engine::ReadJson(text, settings) || settings.AdAppId.empty()) {
        Report("AdLog", "the ad settings can't be used");
        return;
    }
    // Each row's flag is set anew, so a second init with fewer ids takes bookings back. A kind
    // without a booking member stays unbooked.
    for (const KindMethods& methods : Kinds)
        booked[size_t(methods.kind)] = methods.booking && !(settings.*methods.booking).empty();
    Report("InitCallBack", "1");
    // The game has no method to ask for the splash, so it opens here if it is booked and ads can
    // be had.
    if (IsReady(Kind::Splash)) Show(Kind::Splash);
}

// While an ad dialog is open no kind is ready, strips included.
bool Ads::IsReady(Kind kind) const {
    return available && device.network && booked[size_t(kind)] && playing == 0;
}

void Ads::Show(Kind kind) {
    const bool isStrip = kind == Kind::Banner || kind == Kind::Cube || kind == Kind::Feed;
    if (isStrip) {
        shown[size_t(kind)] = true;
        return;
    }
    // Takes the spots in turn across all kinds: with four of them, the fifth ad shows the first
    // spot again.
    const Spot& spot = Spots[nextSpot++ % std::size(Spots)];
    playingKind = kind;
    playing =
        dialogs.Show({.kind = PendingDialog::Kind::Ad,
                      .title = device.Say(spot.chineseTitle, spot.title),
                      .text = {{Paragraph::Kind::Text, device.Say(spot.chineseText, spot.text)}},
                      .buttons = {kind == Kind::RewardVideo ? device.Say("放弃奖励", "Close without reward")
                                                            : device.Say("跳过", "Skip")},
                      .look = spot.look,
                      .secondsLeft = videoSeconds,
                      .onPressed = [this](size_t) { End(false); }});
}

void Ads::Update(double seconds) {
    // Counts down only while a payment is due. With steps of 0.2 the 0.5 seconds fall to 0.3, 0.1
    // and then below zero, which pays once and ends the countdown.
    if (latePayment > 0 && (latePayment -= seconds) <= 0) Report("RewardCallBack", "1");
    // Finds nothing while playing is 0, since dialog ids start at 1.
    PendingDialog* ad = dialogs.Find(playing);
    if (!ad) return;
    ad->secondsLeft -= seconds;
    if (ad->secondsLeft > 0) return;
    // Closing doesn't run onPressed, so End is called once, here, and as watched. The pointer ad
    // must not be used after this.
    dialogs.Close(playing);
    End(true);
}

// Clears playing before any report, so that ads count as ready again by the time the game hears of
// the close.
void Ads::End(bool wasWatched) {
    playing = 0;
    if (playingKind == Kind::Splash) return;
    if (playingKind != Kind::RewardVideo) {
        Report("InterstitialClose");
        return;
    }
    // Leaves before any reward as well, so this outcome neither pays nor closes for the game.
    if (outcome == Outcome::NoCloseReported) return;
    if (wasWatched && outcome == Outcome::Reward) Report("RewardCallBack", "1");
    // Update has already passed its countdown when it gets here, so the time starts running with
    // its next call.
    if (wasWatched && outcome == Outcome::CloseBeforePay) latePayment = LatePaymentSeconds;
    Report("RewardClose");
}

}  // namespace Phone
