/*
 * Checks which ad network is chosen for videos, interstitials and banners, and how weights from a
 * configuration steer that choice. Each test joins Shelf bridges to a table, asks AdReward,
 * AdInterstitial, AdBanner or AdRandomCtr for something, and compares the text that the shelves
 * wrote. All shelves of a test write into one string, so it also proves the order of calls across
 * networks. The weights, the installed bridge and the time of the last interstitial are static, so
 * the fixture sets them up and puts them back.
 */
#include <gmock/gmock.h>

#include <set>

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Services/Ads/AdBanner.h"
#include "Scripts/Services/Ads/AdCtr.h"
#include "Scripts/Services/Ads/AdInterstitial.h"
#include "Scripts/Services/Ads/AdReward.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"

namespace K_SDK {
namespace {

using enum ADTYPE;
using testing::ElementsAre;

/// A bridge that has the ads that a test gives it, and writes down what it shows.
struct Shelf : IAdInterface {
    std::string name;
    // Refers to the fixture's string, which must outlive the shelf.
    std::string& shown;
    // A test changes these through the reference that Join returns, even after the network is in
    // the table.
    bool video = true, interstitial = true, fullScreen = false, banner = true;

    Shelf(std::string name, std::string& shown) : name(std::move(name)), shown(shown) {}
    // Each entry ends in a comma and a space, which is why the expected texts do too: "GDT video,
    // ".
    void Show(const char* what) { shown += name + " " + what + ", "; }

    bool IsRewardAdReady(ADTYPE) override { return video; }
    void ShowRewardAd(ADTYPE) override { Show("video"); }
    bool IsInterAdReady(ADTYPE) override { return interstitial; }
    void ShowInterstitialAd(ADTYPE) override { Show("interstitial"); }
    bool IsFullScreenVideoAdReady() override { return fullScreen; }
    void ShowFullScreenVideoAd() override { Show("full screen"); }
    bool IsBannerReady(ADTYPE) override { return banner; }
    void ShowBannerAd(ADTYPE) override { Show("banner"); }
    void HideBannerAd() override { Show("no banner"); }
};

struct AdChoiceTest : testing::Test {
    KeptLog log;
    TemporaryStorage storage;
    Phone::SimulatedPhone phone{storage / "phone"};
    std::string shown;
    AdTable table;

    AdChoiceTest() {
        DeviceBridge::Install(&AndroidJavaClassMgr::Instance());
        // Sixty seconds back is far enough for the first interstitial of a test not to be held up
        // by the distance between two.
        AdInterstitial::lastPlayTime = -60;  // without a clock it is 0 now
    }
    // Undoes what would reach the next test: the static bridge, the weights and the last play
    // time.
    ~AdChoiceTest() override {
        DeviceBridge::Install(nullptr);
        AdRandomCtr::InitRandomConfig("{}");
        AdInterstitial::lastPlayTime = 0;
    }

    // Join a type once per test: for a type already in the table CreateObj returns nothing to hang
    // the shelf on. The shelf's name is the enumerator without its first two characters, so A_GDT
    // writes "GDT".
    Shelf& Join(ADTYPE type) {
        auto shelf = std::make_shared<Shelf>(ToText(type).substr(2), shown);
        AdBase::CreateObj<AdBase>(type, table)->m_IAd = shelf;
        return *shelf;
    }
    // Empties the string as it returns it, so each expectation sees only what was shown since the
    // one before.
    std::string Shown() { return std::exchange(shown, {}); }
};

TEST_F(AdChoiceTest, EachLanguageHasItsPreferences) {
    for (ADTYPE type : {A_VIVO, A_GDT, A_Admob, A_TTAd}) Join(type);
    const LookCount none;
    AdReward::ShowRewardAd(none, A_Auto, table);
    EXPECT_EQ(Shown(), "TTAd video, ");
    // The look count says that TTAd was shown twice already, so the automatic choice moves on to
    // the next preference, GDT.
    AdReward::ShowRewardAd({A_TTAd, 2}, A_Auto, table);
    EXPECT_EQ(Shown(), "GDT video, ") << "it had its turn twice";
    AdReward::ShowRewardAd(none, A_VIVO, table);
    EXPECT_EQ(Shown(), "VIVO video, ");

    phone.device.language = Phone::SystemLanguage::English;
    AdReward::ShowRewardAd(none, A_Auto, table);
    // No shelf was joined for A_FaceBook, so asking for it by name falls back to the automatic
    // choice, here Admob.
    AdReward::ShowRewardAd(none, A_FaceBook, table);
    EXPECT_EQ(Shown(), "Admob video, Admob video, ") << "one that is not there makes room";
}

TEST_F(AdChoiceTest, TheOnlyNetworkServesEveryLanguage) {
    Shelf& only = Join(A_GDT);
    for (auto language : {Phone::SystemLanguage::ChineseSimplified, Phone::SystemLanguage::Japanese}) {
        phone.device.language = language;
        // Nine turns in a row would rule GDT out if there were another network to take over.
        AdReward::ShowRewardAd({A_GDT, 9}, A_Auto, table);
        EXPECT_EQ(Shown(), "GDT video, ");
    }
    only.video = false;
    AdReward::ShowRewardAd({}, A_Auto, table);
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(AdBase::CreateObj<AdBase>(A_GDT, table)) << "twice";
}

TEST_F(AdChoiceTest, WhatShowsIsAnnouncedFirst) {
    std::vector<std::string> told;
    // The listeners are registered in this object's name, so it has to live until the ad has been
    // shown.
    auto owner = std::make_unique<Object>();
    for (auto name :
         {EventCenterName::PlayVideoName, EventCenterName::PlayInterstitialName, EventCenterName::PlayAd})
        EventCenter::AddEvent(Ref<Object>(owner.get()), name, [&, name](const std::any& argument) {
            auto* network = std::any_cast<std::string>(&argument);
            // Takes in what the shelves have written so far, which tells whether an event came
            // before or after the ad. PlayAd carries no network name, hence the two spaces in its
            // expected text.
            told.push_back(ToText(name) + " " + (network ? *network : "") + " after " + shown);
        });
    Join(A_GDT);
    AdReward::RewardVideoShow(A_Config, table);
    EXPECT_THAT(told, ElementsAre("PlayVideoName A_GDT after ", "PlayAd  after GDT video, "));
}

TEST_F(AdChoiceTest, InterstitialsKeepTheirDistance) {
    Shelf& only = Join(A_GDT);
    AdInterstitial::ShowInterstitialAd(A_Auto, table);
    EXPECT_EQ(Shown(), "GDT interstitial, ");
    EXPECT_FALSE(AdInterstitial::IsInterAdReady(A_Auto, table).isReady);
    // Asking for the network by name does not get round the distance either.
    AdInterstitial::ShowInterstitialAd(A_GDT, table);
    EXPECT_EQ(Shown(), "");
    // Moves the last interstitial six seconds into the past instead of waiting. With both kinds
    // ready, the full screen video is then preferred.
    AdInterstitial::lastPlayTime -= 6;
    only.fullScreen = true;
    AdInterstitial::ShowInterstitialAd(A_GDT, table);
    EXPECT_EQ(Shown(), "GDT full screen, ");
}

TEST_F(AdChoiceTest, BannersShowOneAndHideAll) {
    Join(A_GDT).banner = false;
    Join(A_VIVO);
    EXPECT_EQ(AdBanner::IsBannerReady(table, A_Auto).names, "A_VIVO,");
    EXPECT_FALSE(AdBanner::BannerShow(A_GDT, table));
    // GDT has no banner, so VIVO steps in. Hiding goes to both networks, even to GDT, which showed
    // nothing.
    AdBanner::ShowBannerAd(A_GDT, table);
    AdBanner::HideBannerAd(table);
    EXPECT_EQ(Shown(), "VIVO banner, GDT no banner, VIVO no banner, ");
}

TEST_F(AdChoiceTest, NoNetworkIsDrawnForEver) {
    // GDT is the only network with a weight, so it would win each draw if oneAdPlayMaxCount did
    // not stop it after two in a row.
    AdRandomCtr::InitRandomConfig(R"({"cn": {"key": ["A_GDT"], "value": [1]}, "oneAdPlayMaxCount": 2})");
    Join(A_VIVO);
    Join(A_GDT);
    LookCount lookCount;
    for (int i = 0; i < 2; i++) AdReward::ShowRewardAdConfig(lookCount, table);
    EXPECT_EQ(Shown(), "GDT video, GDT video, ");
    // Of "any", VIVO and "by weight", with 10 each, the second.
    Engine::Random::Held draws({0.5});
    // Three equal parts of 10 split the range at 1/3 and 2/3, so 0.5 lands in the middle one,
    // VIVO. The change of network sets the count back to 0, and GDT may be drawn again next.
    AdReward::ShowRewardAdConfig(lookCount, table);
    EXPECT_EQ(Shown(), "VIVO video, ");
    EXPECT_EQ(lookCount.count, 0);
    AdReward::ShowRewardAdConfig(lookCount, table);
    EXPECT_EQ(lookCount.type, A_GDT);
}

TEST_F(AdChoiceTest, ADrawOnABorderIsLeftToChance) {
    AdRandomCtr::Items two{{{100}, 0, "left", A_GDT}, {{100}, 1, "right", A_VIVO}};
    auto draw = [&](std::vector<double> shares) {
        Engine::Random::Held draws(std::move(shares));
        return AdRandomCtr::GetItemRandom3(two).name;
    };
    // Two weights of 100 make a line of 200: 0.25 falls on 50, inside the left half, and 0.75 on
    // 150, inside the right.
    EXPECT_EQ(draw({0.25}), "left");
    EXPECT_EQ(draw({0.75}), "right");
    // 0.0 and 0.5 hit the ends of a part exactly. Further draws then decide, so changing only the
    // third share must change the winner.
    for (double border : {0.0, 0.5}) EXPECT_NE(draw({border, 0, 0}), draw({border, 0, 0.99})) << border;
    EXPECT_EQ(AdRandomCtr::GetItemRandom3({}).adtype, A_Auto);
}

TEST_F(AdChoiceTest, OddWeightsAreSkippedAndNonsenseChangesNothing) {
    AdRandomCtr::InitRandomConfig(R"({
        "cn": {"key": ["A_GDT", "A_Nobody", "A_VIVO", "A_TTAd", "A_OPPO"], "value": [2, 1, -1, 3]},
        "InterstitialAd": {"other": {"key": ["A_GDT"], "value": [1]}, "InterstitialAdTime": 7}})");
    // One line for each skipped key: A_Nobody is no known type, A_VIVO has a negative weight and
    // A_OPPO has no value at all.
    EXPECT_EQ(log.Take().size(), 3u);
    for (const char* nonsense : {"<html>", "", "[1"}) AdRandomCtr::InitRandomConfig(nonsense);
    ASSERT_EQ(AdRandomCtr::cn.size(), 2u);
    EXPECT_EQ(AdRandomCtr::cn[1].adtype, A_TTAd);
    EXPECT_EQ(AdRandomCtr::cn[1].Weight, 300);
    // Weights are kept a hundredfold, so 3 becomes 300, and item is the place in the configured
    // list, counted from 0 with the skipped keys included.
    EXPECT_EQ(AdRandomCtr::cn[1].item, 3);
    EXPECT_EQ(AdRandomCtr::otherInterstitialAd.size(), 1u);
    EXPECT_EQ(AdRandomCtr::InterstitialAdWaitTime, 7);
}

}  // namespace
}  // namespace K_SDK
