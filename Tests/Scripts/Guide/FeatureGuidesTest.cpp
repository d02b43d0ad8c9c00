/*
 * Plays the guides for single features from their trigger to their last step and checks what the
 * player owns afterwards. A test sets goods, games and unlocks, then calls RestartWithout, which
 * marks one guide as unseen and starts the guide manager again, and goes on with Follow and
 * ExpectDone. Where a mini game or a popup is left to the player, a playAlone callback deals with
 * it. The goods and unlocks live in global records, so what a test sets before a restart still
 * counts after it.
 */
#include <gtest/gtest.h>

#include "Engine/Room/TouchSelection.h"
#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"
#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"
#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/RoomsInPlay.h"
#include "Tools/Screen/Belongings.h"

namespace Game {
namespace {

using enum GuideGroupType;
using ::Test::GuidedPlayer;

/// A player who knows the whole game but one thing, on a clock that goes with the frames.
struct FeatureGuidesTest : testing::Test, RoomsInPlay {
    // The tests go on using these references after RestartWithout, so a restart has to leave the
    // record objects and the guide manager itself in place.
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    LiveGameUserData& games = *GameDataMgr::_LiveGameUserData;
    LiveRoomEquipUserData& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    GuideManager& guides = *GuideManager::Instance();
    // Only the clock jumps at this step. No frame is stepped, so the 90 pass at once instead of
    // frame by frame.
    GuidedPlayer guided{player, [this](const std::string& step) {
                            // The end of a shift.
                            if (step == "cguide_1816") clock.Advance(90);
                        }};

    FeatureGuidesTest() {
        game.Take({"Outings.Init", "Competition.Init", "MiniGames.Init", "Friends.Init"});
        game.scene.Root().AddChild("Down To Select (2D)").Add<Engine::TouchSelection>();
        // Clock and application move by the same Frame, so waits measured by the clock and waits
        // measured by frames end together.
        player.pass = [this] {
            clock.Advance(::Test::Player::Frame);
            game.application.Step(::Test::Player::Frame);
        };
        // Plenty of coins and no power are the default. Where a guide depends on the price, the
        // test overwrites the coins before that guide may start.
        Own("goods_coin", 100000);
        Own("goods_power", 0);
    }

    // Sets the amount and does not add to it: Own with 1700 after Own with 1699 leaves 1700, which
    // the tests for exact prices depend on.
    void Own(const char* goods, int64_t amount) { bag.ForceSetItemAmount(goods, amount); }
    void Unlock(const char* feature) { GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(feature); }
    // Focuses the room directly instead of walking there, then gives the focus a few frames to
    // take effect.
    void LookInto(EGameView room) {
        ViewMgr::Instance()->Find<ViewBase>(room)->sceneNode->Focus();
        player.Wait(0.1f);
    }

    /// The game is closed and opened again. What was saved stays; that guide has not been seen.
    void RestartWithout(GuideGroupType guide) {
        // Popups and delayed calls of the old session go first, so that none of them reaches into
        // the guide that starts afterwards.
        PopMgr::Instance()->CloseAll();
        DelayCallAction::Instance()->RemoveAllCoroutine();
        StartRoad::Take("GuideManager.Clear");
        // Clearing in the middle of a guide must also end the time without ads, or it would
        // outlast the guide that asked for it.
        EXPECT_FALSE(AdsPlayMgr::Instance().AdFree);
        player.Wait(0.5f);
        // The record is changed between Clear and Init, so the manager starts with the guide
        // already unseen. Entries of other guides keep their state, and a guide without an entry
        // is left as it is.
        for (auto& saved : GameDataMgr::_GuideUserData->_GuideCompleteDatas)
            if (saved.GuideType == ToText(guide)) saved.IsComplete = false;
        StartRoad::Take("GuideManager.Init");
        MEventCentre::Broadcast(MEventType::OnGameInited_NoArgs);
        player.Wait(0.2f);
    }

    // Goes up to the given step, or through to the end without one. A player who gets stuck
    // throws, which becomes a test failure here. FAIL leaves only this function, so the calling
    // test runs on and may report more failures that follow from the first.
    void Follow(const char* lastStep = "") {
        try {
            guided.Follow(lastStep);
        } catch (const std::exception& fault) {
            FAIL() << fault.what();
        }
    }
    // Completion must be recorded at once, but the mask is checked only after 0.6 seconds, as it
    // may stay a moment longer than the guide.
    void ExpectDone(GuideGroupType guide) {
        EXPECT_TRUE(guides.IsGuideComplete(guide));
        EXPECT_FALSE(guides.IsGuiding());
        player.Wait(0.6f);
        EXPECT_FALSE(player.Sees("GuideManager/Mask"));
        EXPECT_FALSE(AdsPlayMgr::Instance().AdFree);
    }
};

// ---- outings

TEST_F(FeatureGuidesTest, TheAgentSendsTheStreamerOut) {
    Unlock("ButtonCondition_1004");
    GameDataMgr::_StudioUserData->SetStaffLevelData("Staff_Broker", 0, 1);
    LookInto(EGameView::View_Warehouse);
    // Each call resets only the entry of its own guide, so the second does not take back the
    // first.
    RestartWithout(FifteenthGuide);
    RestartWithout(TenthGuide);
    Follow();
    ExpectDone(TenthGuide);
    EXPECT_TRUE(player.Sees("Window_ActivityGame")) << "also without stamina";
}

// The same two guides as before, but with no level set for Staff_Broker and no look into the
// warehouse. Nothing may start until the tap on FBtn_Interact.
TEST_F(FeatureGuidesTest, WhoFindsTheGarageIsShownTheWayOut) {
    Unlock("ButtonCondition_1004");
    RestartWithout(TenthGuide);
    RestartWithout(FifteenthGuide);
    EXPECT_FALSE(guides.IsGuiding());
    player.Tap("FBtn_Interact");
    player.Wait(0.3f);
    Follow();
    ExpectDone(FifteenthGuide);
    EXPECT_TRUE(player.Sees("Window_ActivityGame"));
}

// ---- small games

TEST_F(FeatureGuidesTest, ALiveStandsStillForTheFirstGameWithViewers) {
    Own("goods_fans", 200);
    OwnGame("PC_Game_1001");
    Unlock("ButtonCondition_1009");
    LookInto(EGameView::View_Warehouse);
    RestartWithout(FourthGuide);
    LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
    player.Wait(0.2f);
    Follow("cguide_1301");
    // The timer named PauseLive stands for the halt of the live: it must run while the guide
    // speaks and be gone once the guide is done.
    EXPECT_TRUE(TimerMgr::Instance().IsRunning("PauseLive"));
    Follow();
    ExpectDone(FourthGuide);
    EXPECT_FALSE(TimerMgr::Instance().IsRunning("PauseLive"));
    // The small game may come some frames after the guide has ended, hence a wait instead of an
    // immediate check.
    player.WaitUntil([] { return InteractGameHelper::Instance().nowGame() != EInteractGame::None; });
}

TEST_F(FeatureGuidesTest, TheFirstSkillIsDugUpForFree) {
    Unlock("ButtonCondition_1002");
    Own("goods_Potential", 50);
    // The ad popup is dealt with before the tiles.
    guided.playAlone = [this] {
        if (player.Sees("Pop_CommonSingleAD")) {
            player.Wait(0.5f);
            return player.Tap("Pop_CommonSingleAD/UIBtn_Close");
        }
        auto game = PopMgr::Instance()->FindActive<Pop_SmallGameGetPotency>();
        if (!game) return;
        // One click per call: the loop ends at the first tile that still has touches left, so it
        // does not go on over tiles that the click may have changed.
        for (auto* tile : game->GetNode().GetAllBelow<TileItem>())
            if (tile->TouchNum() > 0) return tile->OnClick(*tile);
    };
    RestartWithout(EighthGuide);
    // Closes the game at two steps on the way. Each time at least the 50 from the start must still
    // be there, so neither a restart nor the guide may use them up.
    for (auto* step : {"cguide_1704", "cguide_1711"}) {
        Follow(step);
        EXPECT_GE(bag.GetAmountById("goods_Potential"), 50) << "what was dug up before stays";
        RestartWithout(EighthGuide);
    }
    Follow();
    ExpectDone(EighthGuide);
    EXPECT_EQ(GameDataMgr::_CharacterUserData->GetTargetPropertyLv(ECharacterProperty::Mobile), 2);
}

// ---- friends

TEST_F(FeatureGuidesTest, TheFirstFriendIsMadeWhenThePlayerCanPay) {
    Own("goods_fans", 1900);
    // One coin short. The guide must stay away at 1699 and come at 1700.
    Own("goods_coin", 1699);
    Unlock("ButtonCondition_1005");
    RestartWithout(SixthGuide);
    EXPECT_FALSE(guides.IsGuiding());
    Own("goods_coin", 1700);
    // Exactly one frame after the last coin has arrived, the guide must already hold the screen.
    // Tap throws when the button cannot be reached, so a throw is the success here.
    player.pass();
    EXPECT_ANY_THROW(player.Tap("FBtn_Left")) << "no quick tap leads away from it";
    player.Wait(0.1f);
    Follow();
    ExpectDone(SixthGuide);
    player.WaitFor("Pop_FriendChat");
}

TEST_F(FeatureGuidesTest, TheFirstFriendWaitsWhileThePlayerWalks) {
    Own("goods_fans", 1900);
    Own("goods_coin", 0);
    Unlock("ButtonCondition_1005");
    RestartWithout(SixthGuide);
    // The player is on the way out of the room when the coins arrive. Being able to pay is not
    // enough: the guide has to wait until the player is back.
    ScenesNavHelper::TweenMove(ScenesNavHelper::Direction::Right);
    player.Wait(0.1f);
    Own("goods_coin", 1700);
    player.Wait(2);
    EXPECT_FALSE(guides.IsGuiding());
    ScenesNavHelper::TweenMove(ScenesNavHelper::Direction::Left);
    Follow("cguide_1504");
    guided.ReadOn();
    // A drag on the button instead of a tap must not lose the guide its target.
    player.Drag("_CellNeedBuy/_Button", {0, 170});
    Follow();
    ExpectDone(SixthGuide);
    // 1700 coins came in and none are left, so the friend was paid for, and the drag before did
    // not upset that.
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 0);
}

TEST_F(FeatureGuidesTest, TheFirstFriendIsNotMissedByAPlayerWhoWalksThrough) {
    Own("goods_fans", 1900);
    Own("goods_coin", 0);
    Unlock("ButtonCondition_1005");
    RestartWithout(SixthGuide);
    LookInto(EGameView::View_Studio);
    player.Tap("FBtn_Right");
    // The coins arrive right after the tap, so the guide can be paid for by the time the player
    // passes through the live room.
    Own("goods_coin", 1700);
    player.Wait(0.4f);
    // The finger lifts just after the live room has been reached, and the way goes on.
    player.Press("FBtn_Right");
    player.Wait(0.2f);
    player.Release();
    player.Wait(1);
    // Passing through must not have started the guide or used it up. It comes when the player
    // returns with the tap on FBtn_Left.
    EXPECT_FALSE(guides.IsGuiding());
    player.Tap("FBtn_Left");
    Follow();
    ExpectDone(SixthGuide);
}

// ---- duels

TEST_F(FeatureGuidesTest, TheHandShowsHowToWinADuel) {
    OwnGame("PC_Game_1001");
    Unlock("ButtonCondition_1003");
    // Shoots once for each popup. Waiting until it is gone keeps the next call from tapping a
    // popup that is just closing.
    guided.playAlone = [this] {
        if (!player.Sees("Pop_Solo_QTEgame_Sniper")) return;
        player.Wait(0.8f);
        player.Tap("UIBtn_Shoot");
        player.WaitUntilGone("Pop_Solo_QTEgame_Sniper");
    };
    RestartWithout(SeventhGuide);
    Follow();
    ExpectDone(SeventhGuide);
    EXPECT_TRUE(SoloHelper::Instance().isEnd);
    player.WaitFor("Group_SoloResult");
}

// ---- the studio

struct StudioGuideTest : FeatureGuidesTest {
    StudioUserData& studio = *GameDataMgr::_StudioUserData;

    StudioGuideTest() {
        Unlock("ViewStudioCondition");
        // Runs after the base constructor, so 1067 replaces its 100000. That is one coin less than
        // the guide needs.
        Own("goods_coin", 1067);
        guided.playAlone = [this] { PlayCards(); };
    }
    /// Turns up one card after the other, until the flips are used up.
    void PlayCards() {
        // While _BlockClick is on screen nothing is tapped; a later call tries again.
        if (player.Sees("_BlockClick")) return;
        auto game = PopMgr::Instance()->FindActive<Pop_SmallGameStudio>();
        if (!game) return;
        // Before the settlement a call clicks the cards that are running; after it, the calls wait
        // for the result and collect it. Between the two, a call does nothing.
        if (!game->isRunSettlement) {
            for (auto& card : game->_StudioCards)
                if (card->IsRunning()) card->Btn_CardClick();
        } else if (player.Sees("Pop_SmallGameStudioResult/UIBtn_Get")) {
            player.Wait(1.5f);
            player.Tap("Pop_SmallGameStudioResult/UIBtn_Get");
        }
    }
};

TEST_F(StudioGuideTest, TheModeratorIsHiredWorksAndRises) {
    RestartWithout(NinthGuide);
    EXPECT_FALSE(guides.IsGuiding()) << "a coin is missing";
    Own("goods_coin", 1068);
    player.Wait(0.1f);
    // Whatever was done stays, once.
    for (auto* step : {"cguide_1804", "cguide_1806", "cguide_1812", "cguide_1816", "cguide_1818"}) {
        Follow(step);
        RestartWithout(NinthGuide);
    }
    Follow();
    ExpectDone(NinthGuide);
    EXPECT_EQ(studio.GetStaffLevel("Staff_RoomManager"), 2);
    // 1068 coins went in before the first of six runs, as the loop restarts five times. With level
    // 2 reached and 0 left, no restart charged a step twice or gave a payment back.
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 0);
}

// ---- waiting

TEST_F(FeatureGuidesTest, TheFirstSlowParcelComesForFree) {
    constexpr const char* Camera = "LiveRoom_Camera_02";
    Own("goods_fans", 5000);
    RestartWithout(ThirteenthGuide);
    // Opens the purchase popup directly, so the way through the store plays no part in this test.
    Pop_LiveStoreBuyEquip::Open()->SetData({.equipId = Camera});
    player.Wait(0.3f);
    player.Tap("Pop_LiveStoreBuyEquip/UIBtn_Buy");
    player.Wait(0.1f);
    Follow();
    ExpectDone(ThirteenthGuide);
    EXPECT_EQ(equipment.GetEquipStatus(Camera), EStoreRoomEquipStatus::InUse);
}

TEST_F(FeatureGuidesTest, TheShelfLeadsToTheFirstGameForPhones) {
    RestartWithout(FifthGuide);
    RestartWithout(TwelfthGuide);
    for (auto* id : {"LiveRoom_Camera_01", "LiveRoom_PhoneCabinet_01"}) {
        // Checked twice: in the first round nothing has been bought, in the second only the
        // camera. Neither may start a guide; the cabinet has to be there as well.
        EXPECT_FALSE(guides.IsGuiding());
        Pop_LiveStoreBuyEquip::Open()->SetData({.equipId = id});
        player.Wait(0.3f);
        player.Tap("Pop_LiveStoreBuyEquip/UIBtn_Buy");
        player.Wait(3);
    }
    // One call leads through both guides, the Fifth and the Twelfth, without a restart in between.
    Follow();
    ExpectDone(FifthGuide);
    ExpectDone(TwelfthGuide);
    EXPECT_EQ(games.GetGameStatus("Mobile_Game_1001"), EStoreGameStatus::AreadyHave);
}

// ---- platforms

struct PlatformGuideTest : FeatureGuidesTest {
    // Read before any guide runs. The comparison at the end shows that the guided battle costs
    // none of the day's battles.
    int64_t battles = GameDataMgr::_DailyUserData->_DailyPKUserDataArgs.remainPKTime;

    PlatformGuideTest() {
        for (auto* id : {"PC_Game_1001", "PC_Game_1002", "Mobile_Game_1001", "Handheld_Game_1001",
                         "Console_Game_1001", "PC_Game_1003"})
            OwnGame(id);
        Unlock("ButtonCondition_1006");
        guided.playAlone = [this] {
            if (player.Sees("_BlockClick")) return;
            // Popups come before the battle: at most one is closed per call, after two seconds on
            // screen.
            for (auto* button : {"Pop_JoinPlatform/UIBtn_Close", "UIBtn_Close_Win", "UIBtn_Close_Lose",
                                 "Pop_RankUp/UIBtn_Close"})
                if (player.Sees(button)) {
                    player.Wait(2);
                    return player.Tap(button);
                }
            // Tapped only while isAuto is off, so a battle that already plays by itself is left
            // alone.
            if (player.Sees("UIBtn_AutoBattle") && !PKHelper::isAuto) player.Tap("UIBtn_AutoBattle");
        };
    }
    // Both flags outlive the test, so without this the next one would begin with them still set.
    ~PlatformGuideTest() override { PKHelper::isAuto = PKHelper::mustWin = false; }
};

TEST_F(PlatformGuideTest, TheFirstBattleIsLedByTheHand) {
    RestartWithout(EleventhGuide);
    RestartWithout(FourteenthGuide);
    // Only the Fourteenth is reset in the loop. The Eleventh stays done once it has been
    // completed.
    for (auto* step : {"cguide_2003", "cguide_2006", "cguide_2017"}) {
        Follow(step);
        RestartWithout(FourteenthGuide);
    }
    Follow();
    ExpectDone(FourteenthGuide);
    EXPECT_EQ(GameDataMgr::_DailyUserData->_DailyPKUserDataArgs.remainPKTime, battles);
    EXPECT_FALSE(GameDataMgr::_LivePlatformUserData->CurSignPlatform.empty());
}

}  // namespace
}  // namespace Game
