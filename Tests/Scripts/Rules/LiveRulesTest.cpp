/*
 * Checks a live from its start to its rating: first the pure formulas, then the rules in
 * LiveHelper, run on fresh records while the tests move the time on. Begin takes the status from
 * None to InLiving, the end of the playing time takes it to WaiteRate, and CompleteRate pays out
 * and leads back to None. What the helpers tell the player is written into heard in the order it
 * comes. Expected numbers follow from the tables in the fixture's constructor, so the two have to
 * be changed together.
 */
#include <gmock/gmock.h>

#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveGiftCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Tests/Scripts/Rules/ObserverTest.h"

namespace Game {
namespace {

using namespace LiveFormulas;

TEST(LiveFormulas, CountViewersCoinsAndFans) {
    const float one = ViewersPerSecond(60, 0), more = ViewersPerSecond(60, 30);
    // The rate starts at 1000 and the live ends at 1600. At 1300 that makes 300 seconds of 1
    // viewer, and a later time is held at the end.
    EXPECT_EQ(Viewers(0, {{1000, one}}, 1600, 1300, 0), 300);
    EXPECT_EQ(Viewers(0, {{1000, one}}, 1600, 9999, 0), 600);
    // Rates are listed newest first, and one holds until the next starts: 300 * 1 + 300 * 1.5 =
    // 750.
    EXPECT_EQ(Viewers(0, {{1300, more}, {1000, one}}, 1600, 9999, 0), 750) << "better furniture half-way";
    // The 100 skipped seconds move 1400 on to 1500: 300 * 1 + 200 * 1.5 = 600.
    EXPECT_EQ(Viewers(0, {{1300, more}, {1000, one}}, 1600, 1400, 100), 600) << "skipped seconds count too";
    EXPECT_EQ(Viewers(0, {{2000, one}}, 1600, 9999, 0), 0) << "a rate from after the end";
    // The share is in ten-thousandths: a quarter of 750 is 187.5 and comes out as 188.
    EXPECT_EQ(Coins(750, 2500), 188);
    EXPECT_EQ(Fans(100, 1, 0.5f), 100);
    EXPECT_EQ(Fans(101, 0, 0.5f), 50);
    EXPECT_EQ(HeadStart(20, 600), 120);
}

TEST(LiveFormulas, PriceAndShareGifts) {
    // The product is rounded first, 7.5 to 8, and then raised by 25 percent to 10. In a single
    // step it would be 9.375 and come out as 9.
    EXPECT_EQ(GiftPrice(5, 1.5f, 25), 10);
    EXPECT_EQ(GiftPrice(1, 2.5f, 0), 2) << "halves go to the even neighbour";
    SeededRandom random(1);
    // 600 seconds at one gift per 30 make 20, shared 15 to 5 by weight. Both bounds are one above
    // those shares and the sum is 26, so the kind of the other 4 is up to chance.
    auto pool = FillPool({{"Rose", 3}, {"Ship", 1}}, 600, 30, random);
    EXPECT_GE(pool["Rose"], 16);
    EXPECT_GE(pool["Ship"], 6);
    EXPECT_EQ(pool["Rose"] + pool["Ship"], 26);
    // A draw takes the gift out of the pool, so 26 draws empty it.
    for (int i = 0; i < 26; i++) EXPECT_NE(DrawGift(pool, random), "");
    EXPECT_EQ(DrawGift(pool, random), "");
    for (float interval : {0.f, -1.f}) {
        auto few = FillPool({{"Rose", 0}}, 600, interval, random);
        EXPECT_EQ(few["Rose"], 5) << "no interval, no weight: only those by chance";
    }
}

/// A live of ten minutes with 60 viewers a minute.
struct LiveRulesTest : ObserverTest {
    LiveRoomEquipUserData& equipment = New(GameDataMgr::_LiveRoomEquipUserData);
    LiveUserData& live = New(GameDataMgr::_LiveUserData);
    InBagItemUserData& bag = New(GameDataMgr::_InBagItemUserData);
    // The four callbacks below share one text, so a test can compare their order too. An entry
    // begins with a space, as the expected texts do.
    std::string heard;
    Instead<decltype(Neighbours::ShowEnergyChange)> energy{
        Neighbours::ShowEnergyChange, [this](int64_t change) { heard += " " + ToText(change); }};
    Instead<decltype(Neighbours::ShowEnergyFull)> full{Neighbours::ShowEnergyFull,
                                                       [this] { heard += " full"; }};
    Instead<decltype(Neighbours::ShowLiveIsOver)> over{
        Neighbours::ShowLiveIsOver, [this](const std::string& game) { heard += " over " + game; }};
    Instead<decltype(Neighbours::ShowStreamerBubble)> bubble{
        Neighbours::ShowStreamerBubble, [this](const std::string& text) { heard += " [" + text + "]"; }};

    LiveRulesTest() {
        // Half of the viewers become coins, a tap costs 1 energy and skips 5 seconds, and
        // interaction starts at 5 and rises by 10 a tap up to 25. The second BestStyleGift entry
        // has no number, and a test below expects the error logged for it.
        Table(GameDataMgr::GameSettings, R"([{
            "Common": [{"DefaultAudAddPer": 60, "AudConvCoinPct": 5000, "ProficiencyValue": 10,
                "GameHotReducePerStream": 5, "NoHotGetFansRate": "0.5", "DecStreamingSec": 5,
                "ConsumeEnergyPerTap": 1, "AdInteractSchedulePerTap": 10, "MaxInteractSchedule": 25,
                "DefaultInteractSchedule": 5, "DoubleAwardAddEnergyMultiple": 2}],
            "LiveGift": [{"SpawnGiftInterval": "60", "BestStyleGift": ["Rose:5", "Rose"]}],
            "Barrage": [{"BombMinInterval": 60}], "Energy": [{"PowerCD": 9999}]}])");
        Table(GameDataMgr::LiveGameCfgs, R"([{"ID": "Chess", "Type": "PC", "CharacterProp": "PC",
            "PerfectStyle": ["S1"], "GameLVs": [{"Level": 1, "PlayTime": 600, "LiveGetFans": 26, "HotRecovery": 3,
            "StrengthConsume": 6, "GiftMultiple": "1.5", "BadBarrageInterval": "7.5"}]}])");
        Table(GameDataMgr::LiveGiftCfgs, R"([{"ID": "Rose", "Type": "InLive", "Value": 5, "Weight": 1}])");
        Table(GameDataMgr::CharacterCfgs,
              R"([{"ID": "1", "Type": "PC", "Level": 1, "DefaultEnergy": 3, "LiveEnergyLimit": 10}])");
        Table(GameDataMgr::FriendCfgs,
              R"([{"ID": "Ann", "AffectType": "PC", "AffectValue": "20", "LiveCD": 900}])");
        Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_coin", "TotalCount": 99999},
            {"ID": "goods_fans", "TotalCount": 99999},
            {"ID": "goods_power", "DefaultAmount": 20, "MaxNumber": 20, "TotalCount": 30}])");
        Table(GameDataMgr::LiveStyleCfgs, R"([{"ID": "S1", "IsDeafault": 1}])");
        Table(GameDataMgr::ProficiencyCfgs, R"([{"Level": 1, "StartValue": 0, "EndValue": 100}])");
        Table(GameDataMgr::FansCfgs, "[]");
        Table(GameDataMgr::LiveRoomEquipCfgs, "[]");
        New(GameDataMgr::_CharacterUserData);
        New(GameDataMgr::_DailyUserData);
        New(GameDataMgr::_FansUserData);
        New(GameDataMgr::_LivePlatformUserData);
        New(GameDataMgr::_LiveRoomUserData);
        New(GameDataMgr::_NotLiveGiftUserData);
        New(GameDataMgr::_TempUserData);
        New(GameDataMgr::_LiveGameUserData).AddANewGame("Chess", 0);
        Chess().Status = EStoreGameStatus::AreadyHave;
        WeatherMgr::Instance().SetWeatherChangeSwitch(true);
        log.Take();
    }
    // WeatherMgr is a singleton, so its switch would otherwise carry over into the next test.
    ~LiveRulesTest() override { WeatherMgr::Dispose(); }

    static LiveGameUserDataArgs& Chess() { return GameDataMgr::_LiveGameUserData->liveGameUserDatas.front(); }
    static void Begin(const std::string& friendId = "") {
        LiveHelper::StartStreaming("Chess", "S1", friendId, {});
    }
    int64_t Coins() { return bag.GetAmountById("goods_coin"); }
};

TEST_F(LiveRulesTest, RunsEndsAndIsRatedOnce) {
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::None);
    Begin();
    EXPECT_FALSE(WeatherMgr::Instance().canChangeWeather);
    Play(300);
    EXPECT_EQ(LiveHelper::GetLiveRemainTime(), 300);
    EXPECT_EQ(LiveHelper::GetCurTotalAudience(), 300);
    // After exactly 600 seconds the live still counts as running; the few seconds that follow take
    // it past the end, where it is announced.
    Play(300);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::InLiving) << "its last second";
    Play(5);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::WaiteRate);
    EXPECT_EQ(heard, " over Chess");
    EXPECT_TRUE(WeatherMgr::Instance().canChangeWeather);
    // Rating twice must pay once: 600 viewers give 300 coins, not 600, and one completed live.
    for (int i = 0; i < 2; i++) LiveHelper::CompleteRate(LiveHelper::AudConvertToFans());
    EXPECT_EQ(Coins(), 300);
    EXPECT_EQ(bag.GetAmountById("goods_fans"), 26) << "the game was talked about";
    EXPECT_EQ(Chess().Proficiency, 10);
    EXPECT_EQ(Chess().hot, 0);
    EXPECT_EQ(Chess().MaxAud, 600);
    EXPECT_EQ(live.LiveCompleteCount, 1);
    EXPECT_EQ(LiveHelper::AudConvertToFans("Chess"), 13) << "and is no longer";
}

TEST_F(LiveRulesTest, GoesOnWhileTheGameIsClosed) {
    Begin();
    StayAway(3600);
    // The status is already right before ContinueLive is called. What remains is telling the
    // player, which the timers do afterwards.
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::WaiteRate);
    TimerMgr::Dispose();
    LiveHelper::ContinueLive();
    Play(5);
    EXPECT_EQ(heard, " over Chess");
    LiveHelper::ContinueLive();
    Play(5);
    EXPECT_EQ(heard, " over Chess") << "told once";
}

TEST_F(LiveRulesTest, TapsAndFriendsSkipAPartOfIt) {
    // Ann's 20 percent of 600 seconds is 120, which leaves 480.
    Begin("Ann");
    EXPECT_TRUE(LiveHelper::isFriendAddSpeed);
    EXPECT_EQ(LiveHelper::GetLiveRemainTime(), 480);
    Play(7);
    EXPECT_FALSE(LiveHelper::isFriendAddSpeed);
    LiveHelper::ResetAddSpeedGiftTimer();
    // An energy of 3 pays for three taps of 5 seconds; the fourth is refused and skips nothing.
    for (bool hasEnergy : {true, true, true, false}) EXPECT_EQ(LiveHelper::AddLiveSpeed(), hasEnergy);
    EXPECT_EQ(LiveHelper::GetLiveRemainTime(), 480 - 7 - 15);
    EXPECT_EQ(LiveHelper::addSpeedGiftTimer, 15);
    // Three taps would raise the interaction from 5 to 35, but it is held at 25. That is enough
    // for one use, not for two.
    EXPECT_TRUE(LiveHelper::CheckCanStartNewInteract());
    EXPECT_TRUE(LiveHelper::UseInteractPower());
    EXPECT_FALSE(LiveHelper::UseInteractPower());
    EXPECT_TRUE(LiveHelper::AddLiveEnergy(10)) << "exactly full";
    EXPECT_FALSE(LiveHelper::AddLiveEnergy(1));
    live.NowEnergy = 5;
    // An end time ahead of the server's clock switches double income on. The 3 then counts as 6,
    // and 5 + 6 = 11 is held at the limit of 10; undoubled it would be 8.
    GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.adDoubleGiftEndTime =
        TimeHelper::GetServerTime() + 100;
    LiveHelper::AddLiveEnergy(3);
    EXPECT_EQ(live.NowEnergy, 10) << "double income doubles energy too";
    EXPECT_EQ(heard, " -1 -1 -1 10 full full");

    LiveHelper::EndImmediately();
    EXPECT_EQ(LiveHelper::immediatelyEndRemainTime, 458);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::WaiteRate);
    EXPECT_EQ(LiveHelper::GetCurTotalAudience(), 600);
    Play(7);
    EXPECT_FALSE(LiveHelper::isStartEndImmediately);
    LiveHelper::CompleteRate(0);
    EXPECT_TRUE(WeatherMgr::Instance().canChangeWeather) << "also after a live that was ended at once";
    // 14 seconds have passed since the beginning, yet the cooldown is whole, so it doesn't run
    // from the start of the live.
    EXPECT_EQ(GameDataMgr::_LivePlatformUserData->GetFriendRemainCD("Ann"), 900);
}

TEST_F(LiveRulesTest, AKillTakesNoMoreThanTheLastSecond) {
    GameDataSaveHelper::Start();
    Begin();
    LiveHelper::AddLiveSpeed();
    Play(2);
    GameDataSaveHelper::Finish();
    // Read from the store and not from the live record, so the values show what was written: one
    // tap skipped 5 seconds and left 2 of 3 energy.
    auto saved = SLTools::Load<LiveUserData>(SaveOwner::Anyone);
    EXPECT_EQ(saved->SpeedTime, 5);
    EXPECT_EQ(saved->NowEnergy, 2);
}

TEST_F(LiveRulesTest, StandsStillForAGuideWhoMayTakeItBack) {
    Begin();
    Play(10);
    LiveHelper::PauseLive();
    Play(50);
    EXPECT_EQ(LiveHelper::GetLiveRemainTime(), 590);
    LiveHelper::RecoverLive();
    Play(10);
    EXPECT_EQ(LiveHelper::GetLiveRemainTime(), 580);
    bag.AddItem("goods_coin", 100);
    // The flag tells which gifts have paid: 30 + 50 = 80 go back out of the 100 coins, and the 99
    // are left alone. The second reset must take nothing more.
    live.AddANewGift(1, "Rose", 30, true);
    live.AddANewGift(2, "Rose", 50, true);
    live.AddANewGift(3, "Rose", 99, false);
    for (int i = 0; i < 2; i++) LiveHelper::ResetCurLive();
    EXPECT_EQ(Coins(), 20) << "what its gifts have paid goes back, once";
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::None);
    EXPECT_EQ(Chess().LiveCount, 0);
    EXPECT_EQ(Chess().GetStyleResult("S1"), LiveGameStyleInfo::Untried);
    EXPECT_TRUE(WeatherMgr::Instance().canChangeWeather);
}

TEST_F(LiveRulesTest, BeginsByItselfAsLongAsDoubleIncomeLasts) {
    auto& observers = GameObserverMgr::Instance();
    Instead stamina(observers.livePower, std::make_shared<LivePowerObServer>());
    LiveHelper::OpenAutoLive("Chess");
    EXPECT_FALSE(LiveHelper::IsAutoLive()) << "not without double income";
    GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.adDoubleGiftEndTime =
        TimeHelper::GetServerTime() + 1000;
    LiveHelper::OpenAutoLive("Chess");
    auto watch = [&](int seconds) {
        for (; seconds > 0; seconds--) LiveHelper::TryStartAutoLiveCountDown(), Play(1);
    };
    watch(4);
    // Calling it off within the countdown clears the bubble, heard as an empty text, and no live
    // starts until it is opened again.
    LiveHelper::CloseAutoLive();
    watch(1);
    EXPECT_TRUE(heard.ends_with("[]")) << "called off: " << heard;
    LiveHelper::OpenAutoLive("Chess");
    watch(12);
    EXPECT_THAT(heard, testing::HasSubstr("[自动直播倒计时:8s]"));
    EXPECT_TRUE(heard.ends_with("[自动直播倒计时:1s]")) << "then the streamer speaks: " << heard;
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::InLiving);
    EXPECT_EQ(bag.GetAmountById("goods_power"), 14);
    // 620 seconds cover the 600 of the live, its rating and the countdown to the next, so two are
    // started and one completed. The whole test stays within the 1000 seconds of double income.
    watch(620);
    EXPECT_EQ(live.LiveCompleteCount, 1) << "it is rated without a screen";
    EXPECT_EQ(live.LiveCount, 2);
    std::string why;
    bag.ForceSetItemAmount("goods_power", 0);
    EXPECT_FALSE(LiveHelper::CheckNeedAutoLive(&why));
    EXPECT_EQ(why, "体力不足");
}

TEST_F(LiveRulesTest, CanBeLeftWhenItsGameIsGone) {
    Begin();
    // With an ID that has no table row and three emptied parts, the queries must answer null, zero
    // or false. The live must still end and be rated, or the player would be stuck in it.
    live.GameID = "Gone";
    live.PerSecIncAudUserDataArges.reset();
    live.LiveGiftsUserDataArges.reset();
    live.LiveGiftPool.reset();
    EXPECT_EQ(LiveHelper::GetAGiftFromPool(), nullptr);
    EXPECT_EQ(LiveHelper::GetNowGiftsBuffPrice("Rose"), 0);
    EXPECT_FALSE(LiveHelper::AddLiveEnergy(1));
    LiveHelper::EndImmediately();
    LiveHelper::CompleteRate(LiveHelper::AudConvertToFans());
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::None);
    EXPECT_EQ(LiveHelper::GetBadBarrageSpawnInterval(), std::numeric_limits<float>::max());
}

TEST_F(LiveRulesTest, IsOverWhenItsNumbersMakeNoSense) {
    // Each number in turn is put far beyond what a live can have. After AfterLoaded, 601 seconds,
    // one more than the live's 600, must be enough to end it. Rating then leads back to None,
    // where the next round begins.
    for (int64_t LiveUserData::*number : {&LiveUserData::LiveTime, &LiveUserData::StartTime}) {
        Begin();
        live.*number = 900000000000000;
        live.AfterLoaded();
        Play(601);
        EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::WaiteRate);
        LiveHelper::CompleteRate(0);
        EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::None);
    }
}

TEST_F(LiveRulesTest, StylesAndEquipmentChangeWhatComes) {
    EXPECT_EQ(LiveHelper::GetCompositStatus("Chess", "S1"), 1);
    EXPECT_EQ(LiveHelper::GetCompositStatus("Chess", ""), -1);
    // Of the two configured entries Rose:5 counts, while the one without a number is left out and
    // logged.
    EXPECT_EQ(LiveHelper::GetStyleAddGiftWeight(1)["Rose"], 5);
    EXPECT_TRUE(Logged("游戏全局设置风格增加或减少礼物生成概率配置错误"));
    EXPECT_TRUE(LiveHelper::GetStyleAddGiftWeight(0).begin() == LiveHelper::GetStyleAddGiftWeight(0).end());
    live.PerMinAudInc = 30;
    EXPECT_EQ(LiveHelper::CalculatePerSecAudience(), 1.5f);
    // A fractional bonus is dropped whole: the rate is the plain 60 / 60 = 1, not 72 / 60 = 1.2.
    live.PerMinAudInc = 12.5f;
    EXPECT_EQ(LiveHelper::CalculatePerSecAudience(), 1) << "half viewers don't come";
    Begin();
    Play(300);
    live.PerMinAudInc = 30;
    // The new rate has to be recorded with its time, so that it doesn't reach back: 300 * 1 + 300
    // * 1.5 = 750. The 10 seconds past the end add nobody.
    LiveHelper::OnPerMinAudIncChanged();
    Play(310);
    EXPECT_EQ(LiveHelper::GetCurTotalAudience(), 750);
    // 5 * 1.5 = 7.5, and the half goes to the even 8.
    EXPECT_EQ(LiveHelper::GetNowGiftsBuffPrice("Rose"), 8);
}

}  // namespace
}  // namespace Game
