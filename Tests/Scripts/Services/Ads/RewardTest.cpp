/*
 * Plays rewarded ads on a simulated phone and counts what they pay. Tests either tap the button of
 * an offer pop or call Play of AdsPlayMgr::Reward() directly, then let the ad run, close it or
 * change how the phone reports its end. Each payment adds to coins, so the total shows which of
 * several requests were honoured. The last test leaves rewards aside and checks the waiting time
 * between interstitials.
 */
#include <gtest/gtest.h>

#include "Scripts/Services/Ads/AdInterstitial.h"
#include "Scripts/Services/Ads/AdManager.h"
#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

/// A pop that offers a coin for an ad.
struct RewardTest : testing::Test {
    GameScreen screen{{ABNames::sounds}};
    ::Test::Player& player = screen.player;
    int coins = 0;

    // The short wait lets the pop open before a test taps its button.
    void Offer() {
        OfferAd({.label = "coin", .title = "a", .tip = "b", .button = "c", .pay = [this] { coins++; }});
        player.Wait(0.2f);
    }
    bool IsOffered() { return bool(PopMgr::Instance()->FindActive<Pop_CommonSingleAD>()); }
};

TEST_F(RewardTest, OnlyAnAdThatWasWatchedPays) {
    Offer();
    // Three tries on the same pop: without an ad nothing starts, an ad closed early pays nothing,
    // and only the watched one pays and closes the pop.
    screen.phone.ads.available = false;
    player.Tap("UIBtn_ADGet");
    player.Wait(0.3f);
    EXPECT_FALSE(AdsPlayMgr::Reward().isInAd);

    screen.phone.ads.available = true;
    player.Tap("UIBtn_ADGet");
    CloseAd(screen);
    EXPECT_EQ(coins, 0);
    EXPECT_TRUE(IsOffered()) << "for another try";

    player.Tap("UIBtn_ADGet");
    WatchAd(screen);
    EXPECT_EQ(coins, 1);
    EXPECT_FALSE(IsOffered());
}

TEST_F(RewardTest, WhatWasPromisedOutlivesItsPop) {
    Offer();
    player.Tap("UIBtn_ADGet");
    // Closes the pop while its ad is still running. The payment must not depend on the pop being
    // there.
    PopMgr::Instance()->CloseAll();
    WatchAd(screen);
    EXPECT_EQ(coins, 1);
}

TEST_F(RewardTest, NoAdStartsBeforeTheLastHasPaid) {
    auto& audio = *MAudioMgr::Instance();
    audio.Init();
    audio.PlayBGM("BGM_Start");
    auto music = audio.GetNode().Find("BGM")->Get<Engine::AudioSource>();
    // Amounts of 1, 10 and 100 make the sum readable: 101 at the end means that the first and
    // third were paid and the second was dropped.
    auto play = [&](int pay) { AdsPlayMgr::Reward().Play([this, pay] { coins += pay; }, "coin", ""); };
    play(1);
    player.WaitFor("PhoneAd");
    // Ends the ad at once. The next wait stops in the short time between the end of the ad and its
    // payment, which is when play(10) has to be turned away.
    screen.phone.dialogs.Find(screen.phone.dialogs.Top()->id)->secondsLeft = 0;
    player.WaitUntil([&] { return AdsPlayMgr::Reward().IsPaying(); });
    play(10);
    EXPECT_EQ(coins, 0);
    // The music stays muted until the reward is paid, not just until the ad is gone.
    EXPECT_TRUE(music->IsMute());
    player.Wait(0.3f);
    EXPECT_EQ(coins, 1);
    EXPECT_FALSE(player.Sees("PhoneAd"));
    EXPECT_FALSE(music->IsMute());
    play(100);
    WatchAd(screen);
    EXPECT_EQ(coins, 101);
}

TEST_F(RewardTest, ARewardThatComesTooLateHoldsNothingUp) {
    auto play = [&] { AdsPlayMgr::Reward().Play([this] { coins++; }, "coin", ""); };
    screen.phone.ads.outcome = Phone::Ads::Outcome::CloseBeforePay;
    play();
    WatchAd(screen);
    // The second request finds no ad, so a coin here could only be the first ad's late reward paid
    // to the wrong request.
    screen.phone.ads.available = false;
    play();
    player.Wait(1);
    EXPECT_EQ(coins, 0);
    EXPECT_FALSE(AdsPlayMgr::Reward().IsPaying()) << "the second had no ad";
    screen.phone.ads.available = true;
    screen.phone.ads.outcome = Phone::Ads::Outcome::Reward;
    play();
    WatchAd(screen);
    EXPECT_EQ(coins, 1);
}

TEST_F(RewardTest, WithoutAdsItPaysAllTheSame) {
    screen.phone.device.network = false;
    AdsPlayMgr::Instance().AdFree = true;
    Offer();
    player.Tap("UIBtn_ADGet");
    // Payment comes a moment after the tap. The second tap falls into that gap and must not earn
    // another coin.
    player.Tap("UIBtn_ADGet");
    EXPECT_EQ(coins, 0);
    player.Wait(0.2f);
    EXPECT_EQ(coins, 1);
}

TEST_F(RewardTest, OnlyWhatIsReportedInTimeIsPaid) {
    using Outcome = Phone::Ads::Outcome;
    for (auto outcome : {Outcome::CloseWithoutPay, Outcome::CloseBeforePay, Outcome::NoCloseReported}) {
        screen.phone.ads.outcome = outcome;
        AdsPlayMgr::Reward().Play([this] { coins++; }, "coin", "");
        WatchAd(screen);
        player.Wait(1);
    }
    EXPECT_EQ(coins, 0);
    // The last outcome of the loop never reported its close, so isInAd is still set. It must not
    // block the next ad, whose proper end clears it.
    EXPECT_TRUE(AdsPlayMgr::Reward().isInAd);
    screen.phone.ads.outcome = Outcome::Reward;
    AdsPlayMgr::Reward().Play([this] { coins++; }, "coin", "");
    WatchAd(screen);
    EXPECT_EQ(coins, 1);
    EXPECT_FALSE(AdsPlayMgr::Reward().isInAd);
}

TEST_F(RewardTest, InterstitialsWaitTheirTurn) {
    auto& ads = *AdManager::Instance;
    AdInterstitial::lastPlayTime = -60;  // without a clock it is 0 now
    std::string closed;
    // Still refused although lastPlayTime lies a minute back, because AdManager keeps a waiting
    // time of its own. A refused call never runs its callback, so "too early " must be absent
    // below.
    ads.ShowInterstitialAd_WaitTime([&] { closed += "too early "; });
    ads.SetInterstitialAdWaitTime(0);
    player.Wait(0.1f);
    EXPECT_TRUE(ads.IsInterAd_WaitTimeOk());
    ads.ShowInterstitialAd_WaitTime([&] { closed += "closed "; });
    WatchAd(screen);
    EXPECT_EQ(closed, "closed ");
    // This is static and would otherwise reach the tests that follow.
    AdInterstitial::lastPlayTime = 0;
}

}  // namespace
}  // namespace Game
