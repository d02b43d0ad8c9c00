/*
 * Checks how stamina is spent, refilled and limited by LivePowerObServer. The settings give one
 * point per 300 seconds up to 20, while the bag holds up to 30. Constructing an observer makes up
 * for the time since LastPowerRecoverTime; after that its timer runs on the steps of Play.
 * Messages and the offer to buy stamina are caught in one string, which also shows their order.
 */
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Tests/Scripts/Rules/ObserverTest.h"

namespace Game {
namespace {

struct StaminaTest : ObserverTest {
    InBagItemUserData& bag = New(GameDataMgr::_InBagItemUserData);
    // Declared before the two hooks, whose lambdas write to it, so it outlives them.
    std::string told;
    Instead<decltype(Neighbours::ShowMessage)> show{Neighbours::ShowMessage,
                                                    [this](const std::string& message) { told += message; }};
    Instead<decltype(Neighbours::ShowAddPowerPop)> offer{Neighbours::ShowAddPowerPop,
                                                         [this] { told += " offer"; }};

    StaminaTest() {
        New(GameDataMgr::_TempUserData);
        Settings(300);
        Table(GameDataMgr::InBagItemCfgs,
              R"([{"ID": "goods_power", "DefaultAmount": 10, "MaxNumber": 20, "TotalCount": 30}])");
    }
    static void Settings(int secondsForAPoint) {
        Table(GameDataMgr::GameSettings, Format(R"([{"Energy": [{"PowerCD": {0}}]}])", secondsForAPoint));
    }
    int64_t Stamina() { return bag.GetAmountById("goods_power"); }
    void Set(int64_t stamina) { bag.ForceSetItemAmount("goods_power", stamina); }
};

TEST_F(StaminaTest, ComesBackWhileTheGameIsClosed) {
    // The comma constructs the observer first and reads the stamina afterwards. No recovery time
    // has been recorded yet, and the bag is filled to 20 instead of the default 10.
    EXPECT_EQ((LivePowerObServer(), Stamina()), 20) << "a new player begins rested";
    struct Case {
        int64_t before, seconds, after;
    };
    // Only whole waits count: 450 seconds give one point, 299 none. 1000 seconds are worth three,
    // but 18 stops at 20, and 25 is neither raised nor cut down.
    for (auto& [before, seconds, after] :
         std::vector<Case>{{18, 750, 20}, {18, 1000, 20}, {15, 450, 16}, {0, 299, 0}, {25, 900, 25}}) {
        GameDataMgr::_TempUserData->Set("LastPowerRecoverTime", TimeHelper::GetServerTime());
        Set(before);
        StayAway(double(seconds));
        EXPECT_EQ((LivePowerObServer(), Stamina()), after) << before << " after " << seconds << " s";
    }
    // With a wait of 0 there is nothing to divide the time by; the stamina simply fills up.
    Settings(0);
    Set(3);
    EXPECT_EQ((LivePowerObServer(), Stamina()), 20) << "without a wait all is there at once";
}

TEST_F(StaminaTest, SpendingNeverDelaysThePointThatIsOnItsWay) {
    LivePowerObServer stamina;
    int64_t left = 0;
    stamina.AddOnPowerCountDown({[&](int64_t seconds) { left = seconds; }});
    Play(500);
    EXPECT_TRUE(stamina.ReleasePower(2));
    Play(100);
    EXPECT_TRUE(stamina.ReleasePower(1));
    // The wait of 300 began with the first spending, 100 seconds ago. A second spending that
    // restarted it would show 300 here.
    EXPECT_EQ(left, 200);
    // Two seconds more than the 200 that are left, so the point has surely arrived: 17 becomes 18.
    Play(202);
    EXPECT_EQ(Stamina(), 18);
    EXPECT_TRUE(stamina.AddPower(50));
    EXPECT_EQ(Stamina(), 30) << "up to the store's limit";
    EXPECT_FALSE(stamina.AddPower(1));
    Play(400);
    EXPECT_EQ(Stamina(), 30) << "and it rests there";
    EXPECT_EQ(told, "");
}

TEST_F(StaminaTest, WhoIsTooTiredIsOfferedSome) {
    LivePowerObServer stamina;
    EXPECT_FALSE(stamina.ReleasePower(21));
    EXPECT_EQ(Stamina(), 20);
    // The message comes before the offer, and the refused 21 take nothing from the 20.
    EXPECT_EQ(told, "体力不足 offer");
}

TEST_F(StaminaTest, RecoversAlsoWhenItIsSpentAsSoonAsItIsFull) {
    LivePowerObServer stamina;
    stamina.ReleasePower(20);
    Play(2);
    StayAway(10000);
    // Back in the game: filled up, and spent by someone who heard of it.
    stamina.RecoverPower();
    // No step of the scene lies between filling up and spending, so the timer never sees a full
    // bag. It still has to bring the next point: 15 becomes 16 after 300 seconds.
    stamina.ReleasePower(5);
    Play(302);
    EXPECT_EQ(Stamina(), 16);
}

}  // namespace
}  // namespace Game
