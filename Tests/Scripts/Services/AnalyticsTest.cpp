/*
 * Compares what the game reports to analytics with the exact lines expected, in their order. Heard
 * turns the calls recorded by the phone's bridge into short texts and then forgets them, so each
 * check covers only what happened since the last. The tests go from a whole new game, through
 * steps broadcast by hand in CareerTest, to a guided run through the first lives, and end with ads
 * that are booked as purchases. Progress is kept in the save and listeners are static, so the
 * order of setting up, saving and clearing matters.
 */
#include <gmock/gmock.h>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Start/GameMgr.h"
#include "Tests/Scripts/RoomsInPlay.h"
#include "Tests/Scripts/RunningGame.h"

namespace Game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Reports = std::vector<std::string>;

/// What analytics has heard since the last call: "missionBegun 新手_漫画". The side quests are told
/// elsewhere.
Reports Heard(Phone::SimulatedPhone& phone) {
    Reports reports;
    for (auto& call : phone.bridge.Calls()) {
        if (call.type != "GameAnalytics") continue;
        std::string report = call.method;
        for (auto& value : call.arguments) report += " " + value.ToText();
        // ToText puts quotes round texts. Without them the expected lines stay readable.
        std::erase(report, '"');
        if (report.find("支线_") == report.npos) reports.push_back(report);
    }
    // Drops all recorded calls, also those of other types. A test that needs them has to read them
    // before it calls Heard.
    phone.bridge.ForgetCalls();
    return reports;
}

TEST(Analytics, FollowsANewPlayerFromTheAgreementOn) {
    RunningGame game;
    game.PassGates();
    // Takes back just one of the gates that PassGates opened, so the agreement is asked for while
    // the identity check stays passed.
    Storage::Preferences().Remove("IsAgreement");
    game.WaitFor("Pop_PermissionsRequest");
    game.player.Wait(0.5f);
    EXPECT_THAT(Heard(game.phone), IsEmpty()) << "nobody has agreed yet";
    game.player.Tap("Btn_Permissions");
    game.player.Wait(0.5f);
    // Pressing one dialog may bring up the next, so this goes on until the phone has none left.
    while (!game.phone.dialogs.Empty()) {  // the permissions of the phone
        game.phone.dialogs.Press(0);
        game.player.Wait(0.5f);
    }
    game.WaitFor("_LoginBtns/Btn_Guest");
    game.player.Wait(2);
    const std::string& id = game.phone.device.analyticsId;
    EXPECT_THAT(Heard(game.phone),
                ElementsAre("start studio-analytics C_TapTap", "account " + id + " true 1.0.5"));

    game.CreateStreamer();
    game.player.Tap("UIBtn_MakeSure");
    game.WaitFor("Window_Main");
    EXPECT_THAT(Heard(game.phone),
                ElementsAre("level 0", "level 1", "missionBegun 其他_广告破冰", "missionBegun 新手_开始界面",
                            "missionCompleted 新手_开始界面", "missionBegun 新手_漫画", "level 2",
                            "missionCompleted 新手_漫画", "missionBegun 新手_创建角色", "level 3",
                            "missionCompleted 新手_创建角色", "missionBegun 附加_点击直播",
                            "missionBegun 新手_购买游戏1"));
    // The save keeps the same id under which analytics knows the player.
    EXPECT_EQ(GameDataMgr::_TempUserData->GetTkID(), id);

    game.player.Wait(3);
    SLTools::SaveAll();  // the frames of a test are faster than the saves, which a restart does not wait for
    GameMgr::Instance()->ReStart();
    game.WaitFor("Window_Start");
    game.TapToStart();
    // The missions told before the restart are remembered in the save. Only the level is reported
    // again when the rooms open.
    EXPECT_THAT(Heard(game.phone), ElementsAre("level 3")) << "all else is told already";
}

/// A player in the rooms, whose steps are told by hand.
struct CareerTest : testing::Test {
    PlayedGame game;

    // The order counts: old listeners go before Init adds new ones, or a step could be heard
    // twice. The last call throws away what the setup itself reported.
    CareerTest() {
        game.phone.analytics.Start("", "");
        MEventCentre::RemoveAll();  // those of a game that ran before
        MStatistics::Init();
        Heard(game.phone);
    }
    // Broadcasts a step and reads the reports at once. No frame runs in between, so only what the
    // listeners say during the broadcast is caught.
    template <class Payload>
    Reports After(MEventType type, const Payload& payload) {
        MEventCentre::Broadcast(type, payload);
        return Heard(game.phone);
    }
    Reports Buy(const char* id) {
        return After(MEventType::OnPurchaseGameLvUp, OnPurchaseGameLvUpArgs{.goodsID = id});
    }
    Reports Furnish(const char* id) { return After(MEventType::OnAddDecoratSuc, OnAddDecoratSucArgs{id}); }
    Reports Stream(const char* id) {
        return After(MEventType::OnLiveStartArgs, OnLiveStartArgs{.gameId = id});
    }
};

TEST_F(CareerTest, EachStepIsToldOnceAndInItsOrder) {
    EXPECT_THAT(Buy("PC_Game_1001"),
                ElementsAre("missionBegun 新手_购买游戏1", "missionCompleted 新手_购买游戏1",
                            "missionBegun 新手_直播游戏1"));
    // A purchase of the same game again starts and completes nothing, as the mission was told the
    // first time.
    EXPECT_THAT(Buy("PC_Game_1001"), IsEmpty()) << "an upgrade";
    EXPECT_THAT(Buy("Mobile_Game_1001"), IsEmpty());
    EXPECT_THAT(Stream("PC_Game_1001"),
                ElementsAre("missionCompleted 新手_直播游戏1", "missionBegun 附加_处理弹幕",
                            "missionBegun 新手_处理弹幕礼物", "event 直播游戏 {游戏ID: PC_Game_1001}"));
    // The camera's mission had not begun yet, so the purchase reports its beginning and its
    // completion together.
    EXPECT_THAT(Furnish("LiveRoom_Camera_01"),
                ElementsAre("event 购买设施 {商品id: LiveRoom_Camera_01}", "missionBegun 新手_购买古董摄像机",
                            "missionCompleted 新手_购买古董摄像机", "missionBegun 新手_开始直播2"));
    // The event names only the game that was streamed, so the number of finished streams has to be
    // in the save before the broadcast.
    GameDataMgr::_LiveUserData->LiveCompleteCount = 3;
    EXPECT_THAT(After(MEventType::OnGameLiveComplete, OnGeneralArgs("PC_Game_1001")),
                ElementsAre("missionBegun 新手_完成直播3", "missionCompleted 新手_完成直播3",
                            "missionBegun 附加_开始第二次直播游戏2", "missionBegun 附加_购买小台灯",
                            "missionBegun 新手_购买游戏3", "level 8"));
    EXPECT_THAT(Buy("PC_Game_1003"),
                ElementsAre("level 12", "missionCompleted 新手_购买游戏3", "missionBegun 新手_互动引导"));
    // Levels are told only when they rise. After level 12 the microphone adds just its purchase,
    // while the cabinet goes on to 26.
    EXPECT_THAT(Furnish("LiveRoom_Microphone_01"),
                ElementsAre("event 购买设施 {商品id: LiveRoom_Microphone_01}"))
        << "a lower level than before";
    EXPECT_THAT(Furnish("LiveRoom_PhoneCabinet_01"),
                ElementsAre("event 购买设施 {商品id: LiveRoom_PhoneCabinet_01}", "level 26"));
    // With the second argument true the dress is not reported. Without it the purchase is.
    EXPECT_THAT(After(MEventType::OnBuyDresses, OnBuyDressesArgs{"Hair_1001", true}), IsEmpty());
    EXPECT_THAT(After(MEventType::OnBuyDresses, OnBuyDressesArgs{"Hair_1002"}),
                ElementsAre("event 购买服饰 {商品id: Hair_1002}"));
    // Without a save there is nowhere to look up or note a mission, so a direct call must stay
    // silent too.
    GameDataMgr::Instance().Clear();
    MStatistics::OnMission_Fresh_Start(MStatistics::EFresh::新手_漫画);
    EXPECT_THAT(Heard(game.phone), IsEmpty()) << "while no save is loaded";
}

TEST(Analytics, HearsEachStepOfTheFirstLivesInItsOrder) {
    RoomsInPlay rooms(true);
    // Each frame of the player has to move the clock and the application by the same step, so that
    // timed steps and frames stay together.
    rooms.player.pass = [&] {
        rooms.clock.Advance(::Test::Player::Frame);
        rooms.game.application.Step(::Test::Player::Frame);
    };
    rooms.game.phone.analytics.Start("", "");
    MStatistics::JoinNeighbours();
    MStatistics::Init();
    rooms.player.Wait(1.2f);
    ::Test::GuidedPlayer(rooms.player).Follow();
    Reports heard = Heard(rooms.game.phone), newcomer, levels;
    for (auto& report : heard) {
        // "missionCompleted " is 17 characters long, so what remains is the name of the mission,
        // such as 新手_购买游戏1.
        if (report.starts_with("missionCompleted 新手_")) newcomer.push_back(report.substr(17));
        if (report.starts_with("level")) levels.push_back(report);
    }
    Reports expected;
    // Takes the expected order from the enumeration itself. A step added between these two must be
    // reached by the guided player in that same place, or the lists differ.
    for (int step = int(MStatistics::EFresh::新手_购买游戏1);
         step <= int(MStatistics::EFresh::新手_开始直播3); step++)
        expected.push_back(ToText(MStatistics::EFresh(step)));
    EXPECT_EQ(newcomer, expected);
    EXPECT_THAT(levels, ElementsAre("level 4", "level 5", "level 6", "level 7"));
}

TEST_F(CareerTest, AdsCountAsPurchasesUnlessAGuideShowsThem) {
    Instead guiding(Neighbours::IsGuiding, [] { return true; });
    // During a guide no order is made. The returned text stands in its place and tells why.
    EXPECT_EQ(MStatistics::OnReward_Start("立即到货"), "新手引导中");
    Neighbours::IsGuiding = [] { return false; };
    AdsPlayMgr::Instance().AdFree = true;
    EXPECT_EQ(MStatistics::OnReward_Start("立即到货"), "免广告");
    // The text that OnReward_Start gave instead of an order comes back here, and nothing may be
    // booked for it.
    MStatistics::OnReward_Complete("免广告", "立即到货");
    AdsPlayMgr::Instance().AdFree = false;
    EXPECT_THAT(Heard(game.phone), IsEmpty());

    // Now a real order is made. Its id is new each time, so only its form is checked, and the id
    // then links the request to its success.
    std::string order = MStatistics::OnReward_Start("立即到货");
    EXPECT_THAT(order, testing::MatchesRegex("[a-z]+-[0-9]+-[0-9]+"));
    EXPECT_THAT(
        Heard(game.phone),
        ElementsAre("event 首次广告类型 {广告入口ID: 立即到货}", "event 看广告得奖励 {触发方式: 立即到货}",
                    "chargeRequest " + order + " 立即到货 1 CNY 1 AliPay", "missionBegun 其他_广告破冰",
                    "missionCompleted 其他_广告破冰"));
    MStatistics::OnReward_Complete(order, "立即到货");
    // Another entry, yet neither the first-ad event nor the icebreaker mission comes again: both
    // are told once per player, not once per entry.
    std::string second = MStatistics::OnReward_Start("体力");
    EXPECT_THAT(Heard(game.phone),
                ElementsAre("chargeSuccess " + order, "event 看广告得奖励 {触发方式: 体力}",
                            "chargeRequest " + second + " 体力 1 CNY 1 AliPay"));
}

}  // namespace
}  // namespace Game
