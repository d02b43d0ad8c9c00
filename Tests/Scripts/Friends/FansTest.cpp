#include <gtest/gtest.h>

#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Friends/Pop_Fans.h"
#include "Scripts/Friends/Pop_FansInfo.h"
#include "Scripts/Friends/Pop_FansUnlock.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

struct FansScreenTest : testing::Test {
    PlayedGame game;
    ::Test::Player& player = game.player;
    FansUserData& fans = *GameDataMgr::_FansUserData;

    FansScreenTest() {
        game.Take({"Rules.Init", "Live.Init", "GameObserverMgr.Init"});
        game.OpenRooms();
        Window_Main::Open();
        player.Wait(0.1f);
    }
};

TEST_F(FansScreenTest, KeepsItsSecretsUntilAnAdTellsThem) {
    auto* secretive = GameDataMgr::FansCfgs->GetConfig("Fan_3003");
    ASSERT_EQ(secretive->IsGatherHide, 1);
    Pop_FansInfo::Open()->SetData(*secretive, false);
    player.Wait(0.3f);
    EXPECT_EQ(player.Read("Condition_1"), "? ? ?");
    player.Tap("Pop_FansInfo/UIBtn_AD");
    WatchAd(game);
    EXPECT_NE(player.Read("Condition_1"), "? ? ?");
    EXPECT_FALSE(player.Sees("Pop_FansInfo/UIBtn_AD"));
    EXPECT_EQ(player.Read("Pop_FansInfo/KKTxt_Name"), "? ? ?");
}

TEST_F(FansScreenTest, FliesIntoTheCollectionAndLetsThePlayerGoOn) {
    Pop_FansUnlock::Open()->SetData(*GameDataMgr::FansCfgs->GetConfig("Fan_3001"));
    player.TapAt({0, 0});
    player.Wait(0.2f);
    player.TapAt({0, 0});
    EXPECT_FALSE(player.Sees("_Block")) << "a tap before it has opened counts for nothing";
    player.Wait(1);
    player.TapAt({0, 0});
    player.Wait(0.1f);
    EXPECT_TRUE(player.Sees("_Block"));
    player.WaitUntilGone("Pop_FansUnlock");
    player.WaitFor("FBtn_FansCollection");
    player.WaitUntilGone("_Block");
    player.WaitUntilGone("FBtn_FansCollection");

    // Torn off halfway, input comes back all the same.
    Pop_FansUnlock::Open()->SetData(*GameDataMgr::FansCfgs->GetConfig("Fan_3001"));
    player.Wait(1);
    player.TapAt({0, 0});
    player.Wait(0.5f);
    DelayCallAction::Instance()->RemoveAllCoroutine();
    EXPECT_FALSE(player.Sees("_Block"));
}

TEST_F(FansScreenTest, LetsInSilentlyWhoIsDue) {
    for (auto* fan : GameDataMgr::FansCfgs->GetListCopy())
        if (fan->ID == "Fan_3005") Writable(fan->Unlocks).clear();
    Pop_Fans::Open();
    player.Wait(0.5f);
    EXPECT_TRUE(fans.IsUnlock("Fan_3005"));
    EXPECT_FALSE(player.Sees("Pop_FansUnlock"));
}

}  // namespace
}  // namespace Game
