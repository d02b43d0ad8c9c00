#include <gtest/gtest.h>

#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

/// A pop that offers a coin for an ad.
struct RewardTest : testing::Test {
    GameScreen screen;
    ::Test::Player& player = screen.player;
    int coins = 0;

    void Offer() {
        OfferAd({.label = "coin", .title = "a", .tip = "b", .button = "c", .pay = [this] { coins++; }});
        player.Wait(0.2f);
    }
    bool IsOffered() { return bool(PopMgr::Instance()->FindActive<Pop_CommonSingleAD>()); }
};

TEST_F(RewardTest, OnlyAnAdThatWasWatchedPays) {
    Offer();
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
    PopMgr::Instance()->CloseAll();
    WatchAd(screen);
    EXPECT_EQ(coins, 1);
}

}  // namespace
}  // namespace Game
