/*
 * Checks what opens up for the player and how he is told: features, badges and banners. UnlockTest
 * works on small tables of its own and looks at SystemUnlockHelper alone. RulesInPlay runs the
 * rules inside a PlayedGame with the real tables, starts them through StartRoad steps and catches
 * banners in a list. There, records are changed or events broadcast, and the player waits for
 * timers and queued banners before the result is read.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/RedDotUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/AwardOrPunishmentHelper.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/ReddotMgr.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Rules/TopNotificationMgr.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

// ---- features

struct UnlockTest : DataTest {
    InBagItemUserData& bag = New(GameDataMgr::_InBagItemUserData);
    // Counts the announcements of opened features, to show that each is made once.
    Heard<OnCommonStringArgs> unlocks{MEventType::OnSystemUnlockArgs};

    UnlockTest() {
        Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_coin"}, {"ID": "goods_fans"}])");
        // Friends need 10 fans and Duels 20. Bank has a kind of condition that the helper does not
        // handle.
        Table(GameDataMgr::SystemUnlockCfgs, R"([{"ID": "Friends", "Type": "NeedFans", "Value": ["10"]},
            {"ID": "Duels", "Type": "NeedFans", "Value": ["20"]}, {"ID": "Bank", "Type": "NeedCoins", "Value": ["9"]}])");
        New(GameDataMgr::_SystemUnlockUserData);
    }
    // The helper is static and keeps its listeners between tests; theirs capture local variables
    // that are gone by then.
    ~UnlockTest() override { SystemUnlockHelper::Clear(); }
};

TEST_F(UnlockTest, AFeatureIsOpenedByAskingAndStaysOpen) {
    EXPECT_FALSE(SystemUnlockHelper::IsUnlock("Friends"));
    bag.AddItem("goods_fans", 10);
    // CheckIsUnlock only reads what has been recorded. IsUnlock tests the condition, records the
    // opening and announces it, which is why the order of these two lines matters.
    EXPECT_FALSE(SystemUnlockHelper::CheckIsUnlock("Friends")) << "nobody has asked yet";
    EXPECT_TRUE(SystemUnlockHelper::IsUnlock("Friends"));
    EXPECT_TRUE(SystemUnlockHelper::IsUnlock("Friends"));
    EXPECT_EQ(unlocks.times, 1);
    bag.ReleaseItem("goods_fans", 10);
    // The recorded opening counts, not the fans, who have just been taken away again.
    EXPECT_TRUE(SystemUnlockHelper::IsUnlock("Friends"));
    // An id without a row in the table has no condition to fail, so it is open, and nothing is
    // announced for it.
    EXPECT_TRUE(SystemUnlockHelper::IsUnlock("unknown"));
    EXPECT_EQ(unlocks.times, 1);
}

TEST_F(UnlockTest, WhoWaitsIsCalledUntilTheyLeave) {
    int friends = 0, duels = 0;
    Delegate<> duel = [&] { duels++; };
    // Declared before it is assigned, so that the lambda can capture the delegate itself and take
    // it off the list.
    Delegate<> meet;
    meet = [&] {
        friends++;
        // Leaves the list in the middle of a call from it; the helper has to bear that while Duels
        // is still waiting for its turn.
        if (SystemUnlockHelper::IsUnlock("Friends")) SystemUnlockHelper::RemoveListener("Friends", meet);
    };
    SystemUnlockHelper::AddListenerByCondition("Friends", meet);
    SystemUnlockHelper::AddListenerByCondition("Duels", duel);
    SystemUnlockHelper::AddListenerByCondition("Bank", duel);
    // The condition of Bank is logged and nobody is signed up for it, so the coins below call no
    // one.
    EXPECT_TRUE(Logged("未处理的解锁条件:NeedCoins"));
    bag.AddItem("goods_coin", 100);
    EXPECT_EQ(friends + duels, 0);
    bag.AddItem("goods_fans", 10);
    bag.AddItem("goods_fans", 1);
    EXPECT_EQ(friends, 1);
    // Listeners are called when the fans change, not just when the feature opens: 10 and 11 fans
    // are both short of 20, and duels counts two.
    EXPECT_EQ(duels, 2);
    SystemUnlockHelper::RemoveListener("Duels", duel);
    bag.AddItem("goods_fans", 1);
    EXPECT_EQ(duels, 2);
}

// ---- badges and banners, in the game itself

struct RulesInPlay : testing::Test {
    PlayedGame game;
    std::vector<std::string> banners;
    WithoutRules before;
    // Takes the place of the real banner and notes title and text. It comes after banners, which
    // its lambda fills, and is destroyed before it.
    Instead<decltype(Neighbours::OpenNotification)> showing{
        Neighbours::OpenNotification, [this](auto&, const std::string& title, const std::string& msg) {
            banners.push_back(title + ": " + msg);
        }};

    RulesInPlay() {
        StartRoad::Take("Rules.Init");
        StartRoad::Take("TopNotificationMgr.Init");
    }
    // Runs before the members are destroyed, so the rules are cleared while the game and the
    // banner hook still exist.
    ~RulesInPlay() override {
        StartRoad::Take("ReddotMgr.Clear");
        StartRoad::Take("TopNotificationMgr.Clear");
    }
    static bool IsLit(RedDotTypes key) { return ReddotMgr::Instance().GetKeyState(key); }
};

TEST_F(RulesInPlay, BadgesFollowWhatHappens) {
    using enum RedDotTypes;
    auto achievement = GameDataMgr::AchievementCfgs->DesList().front()->ID;
    MEventCentre::Broadcast(MEventType::OnAchievementProgressUpdateArgs,
                            OnAchievementProgressUpdateArgs{achievement, false});
    // Progress alone does not light the badge; the flag in the event has to say that the
    // achievement is complete.
    EXPECT_FALSE(IsLit(Mission));
    MEventCentre::Broadcast(MEventType::OnAchievementProgressUpdateArgs,
                            OnAchievementProgressUpdateArgs{achievement, true});
    EXPECT_TRUE(IsLit(Mission));
    MEventCentre::Broadcast(MEventType::OnAchievementClaimAwardArgs, OnCommonStringArgs{achievement});
    EXPECT_FALSE(IsLit(Mission));

    MEventCentre::Broadcast(MEventType::OnSpecialRandomEventComplete_NoArgs);
    EXPECT_TRUE(IsLit(Mission_Special));
    MEventCentre::Broadcast(MEventType::OnSpecialRandomEventReceive_NoArgs);
    // Asks for Mission rather than Mission_Special: the wider badge must go out too once the
    // reward has been received.
    EXPECT_FALSE(IsLit(Mission));

    // A friend is offered with the friends, and no longer once they are met.
    auto& bag = *GameDataMgr::_InBagItemUserData;
    bag.ForceSetItemAmount("goods_fans", 100000);
    // Has to be asked, as fans alone do not open a feature; the badge for friends depends on it.
    EXPECT_TRUE(SystemUnlockHelper::IsUnlock(SysID::ID_Friend));
    EXPECT_TRUE(IsLit(Friend));
    for (auto* row : GameDataMgr::FriendCfgs->DesList())
        GameDataMgr::_FriendUserData->SaveState(row->ID, FriendState::Chat);
    // The loop has met everyone in the table, so there is no friend left to offer.
    EXPECT_FALSE(IsLit(Friend));
}

TEST_F(RulesInPlay, PlatformsAreLookedAtEveryTwoSeconds) {
    auto& games = *GameDataMgr::_LiveGameUserData;
    // 2.5 seconds cover at least one look, which comes every 2. A new player meets no platform's
    // conditions yet.
    game.player.Wait(2.5f);
    EXPECT_FALSE(IsLit(RedDotTypes::Platform));
    GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_fans", 10000000);
    games.extraTrophyAmount = 1000;
    for (auto* row : GameDataMgr::LiveGameCfgs->DesList())
        games.liveGameUserDatas.push_back({.GameId = row->ID, .Status = EStoreGameStatus::AreadyHave});
    // Fans, trophies and games would now do for a platform, but as long as the records do not
    // count as loaded the look must be skipped and the badge stay dark.
    GameDataMgr::Instance().IsInitUserData = false;
    game.player.Wait(2.5f);
    EXPECT_FALSE(IsLit(RedDotTypes::Platform)) << "records may be missing";
    GameDataMgr::Instance().IsInitUserData = true;
    game.player.Wait(2.5f);
    EXPECT_TRUE(IsLit(RedDotTypes::Platform));
}

TEST_F(RulesInPlay, ABannerTellsOnceWhatIsNewInTheStore) {
    auto& games = *GameDataMgr::_LiveGameUserData;
    auto& notifications = TopNotificationMgr::Instance();
    // Gets the news of the untouched game out of the way, so that after the clear below the list
    // holds only what this test causes.
    notifications.liveGame->CheckGameIsFirstUnlock();
    notifications.liveRoomEquip->CheckEquipIsFirstUnlock(true);
    game.player.Wait(0.5f);
    banners.clear();

    size_t known = games.unlockGameIds.size();
    games.AddExtraTrophyAmount(1000);
    GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_fans", 10000000);
    // Spending a trophy makes the store look for games that have become available. The same call
    // further down finds nothing new and must add no banner.
    games.ReleaseTrophyAmount(1);
    game.player.Wait(0.5f);
    ASSERT_FALSE(banners.empty());
    EXPECT_GT(games.unlockGameIds.size(), known);
    EXPECT_TRUE(IsLit(RedDotTypes::LiveStore_Game));
    games.ReleaseTrophyAmount(1);
    size_t told = banners.size();
    game.player.Wait(0.5f);
    EXPECT_EQ(banners.size(), told);

    std::string quick, slow;
    // Keeps the last piece of either kind: one that is delivered at once and one that takes time.
    for (auto* row : GameDataMgr::LiveRoomEquipCfgs->DesList())
        (row->DeliverSecond > 0 ? slow : quick) = row->ID;
    notifications.liveRoomEquip->OnEquipIsDone(quick);
    notifications.liveRoomEquip->OnEquipIsDone(slow);
    game.player.Wait(0.5f);
    EXPECT_EQ(banners.size(), told + 1) << "what comes at once needs no banner";
    // Without its icons the banner has to wait for the bundle. Clear comes in between, and the
    // load that finishes afterwards must not show anything.
    AssetBundleMgr::Instance().Unload(ABNames::roomequipicon, false);
    notifications.liveRoomEquip->OnEquipIsDone(slow);
    notifications.Clear();
    game.WaitForBundles();
    game.player.Wait(0.5f);
    EXPECT_EQ(banners.size(), told + 1) << "the game has restarted meanwhile";
    // A brace left in the text would mean that a placeholder was not filled in.
    for (auto& banner : banners) EXPECT_EQ(banner.find('{'), banner.npos) << banner;
}

TEST_F(RulesInPlay, WhatThePlayerHasIsNoNewsInTheStore) {
    auto& pieces = *GameDataMgr::_LiveRoomEquipUserData;
    auto& games = *GameDataMgr::_LiveGameUserData;
    const std::string piece = "LiveRoom_Camera_01", chess = "PC_Game_1001";
    // Find gives null for a badge that has no ids at all, which counts as not marked.
    auto isMarked = [](const char* key, const std::string& id) {
        auto* marked = GameDataMgr::_RedDotUserData->GetRedDotDic().Find(key);
        return marked && std::ranges::count(*marked, id) > 0;
    };
    // The store has offered them without being looked at.
    TopNotificationMgr::Instance().liveRoomEquip->CheckEquipIsFirstUnlock(true);
    // Makes both ids look as if the store had never offered them; otherwise their arrival could
    // not be mistaken for news and the test would prove nothing.
    std::erase(pieces.unlockLiveRoomEquipUserDatas, piece);
    std::erase(games.unlockGameIds, chess);
    games.AddANewGame(chess, 0);
    game.player.Wait(0.5f);
    // Cleared after the game was added, so the comparison below concerns the banners of the piece
    // alone.
    banners.clear();
    pieces.AddANewEquip(piece, 0, false);
    game.player.Wait(0.5f);
    EXPECT_EQ(banners, std::vector<std::string>());
    EXPECT_FALSE(isMarked("LiveStore_Dec__Find", piece));
    EXPECT_FALSE(isMarked("LiveStore_Game_PC_Com", chess));

    // Older saves have marked them.
    ReddotMgr::Instance().MarkReddot("LiveStore_Dec__Find", true, piece);
    ReddotMgr::Instance().MarkReddot("LiveStore_Game_PC_Com", true, chess);
    // Loading tidies up: marks on things the player already owns are removed, so badges from older
    // saves do not stay lit.
    pieces.AfterAllLoaded();
    games.AfterAllLoaded();
    EXPECT_FALSE(isMarked("LiveStore_Dec__Find", piece));
    EXPECT_FALSE(isMarked("LiveStore_Game_PC_Com", chess));
}

/// Whoever owns the best of all is still paid for what he does.
TEST_F(RulesInPlay, WhatPromisesAnAwardHasOneToTheEnd) {
    GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_fans", 10000000);
    GameDataMgr::_LiveRoomUserData->perMinAward = 1000;
    while (NextVehicleRow()) SetVehicleLevel(VehicleLevel() + 1);
    // Staff, vehicle and platform are brought far along because awards are worked out from the
    // player's state, and the lists must not come out empty when there is little left to gain.
    for (auto* staff : GameDataMgr::StudioStaffCfgs->GetAllData())
        GameDataMgr::_StudioUserData->SetStaffLevelData(staff->ID, 0, 15);
    GameDataMgr::_LivePlatformUserData->SignPlatform("Platform_1");
    auto expectSome = [](const auto& awards, const std::string& id) {
        EXPECT_FALSE(AwardOrPunishmentHelper::GetAwardOrPunishmentInfos(awards).empty()) << id;
    };
    for (auto* row : GameDataMgr::DailyMissionCfgs->DesList()) expectSome(row->Awards, row->ID);
    // Results without any award promise nothing and are left out; the others must yield at least
    // one entry.
    for (auto* row : GameDataMgr::RandomEventCfgs->DesList())
        for (auto& option : row->Options)
            for (auto& result : option.Result)
                if (!result.ResultAward.empty()) expectSome(result.ResultAward, row->ID + " " + option.Msg);
}

}  // namespace
}  // namespace Game
