/*
 * Plays the first three guides of a new player, from the opening of the live room into the third
 * live, and disturbs them on the way. The tests slide a finger, tap too early, take the coins, let
 * time jump or close the game, and ExpectAllIsDone then demands the same final state from each of
 * these runs. The second half replaces the guide points by a small script, TestPoint, to see what
 * becomes of the mask when a script fails or its target disappears.
 */
#include <gtest/gtest.h>

#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Guide/BaseGuidePoint.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/RoomsInPlay.h"

namespace Game {
namespace {

using ::Test::GuidedPlayer;

/// Someone new in the live room, on a clock that goes with the frames.
struct GuidesTest : testing::Test, RoomsInPlay {
    GuidesTest() : RoomsInPlay(true) {
        // Clock and application move by the same Frame, as the guides wait by time as well as by
        // frames.
        player.pass = [this] {
            clock.Advance(::Test::Player::Frame);
            game.application.Step(::Test::Player::Frame);
        };
        // The guides begin a second after the room has opened.
        player.Wait(0.5f);
        EXPECT_FALSE(player.Sees("HandTips/Hand")) << "the next step's hand waits for them";
        EXPECT_ANY_THROW(player.Tap("FBtn_Shop")) << "and so does a quick finger";
        // 1.2 seconds in all, so the first guide has begun when a test starts.
        player.Wait(0.7f);
    }

    int64_t Has(const char* goods) { return GameDataMgr::_InBagItemUserData->GetAmountById(goods); }

    // The common end of the runs. Whatever disturbed a run, rewards and purchases must have been
    // counted exactly once, so these numbers hold for each of them.
    void ExpectAllIsDone() {
        auto& guides = GameDataMgr::_GuideUserData->_GuideCompleteDatas;
        EXPECT_EQ(guides.size(), 3);
        for (auto& guide : guides) EXPECT_TRUE(guide.IsComplete) << guide.GuideType;
        EXPECT_EQ(GameDataMgr::_LiveRoomEquipUserData->GetEquipStatus("LiveRoom_Camera_01"),
                  EStoreRoomEquipStatus::InUse);
        EXPECT_EQ(GameDataMgr::_LiveGameUserData->GetHaveGameCount(), 2);
        // Two lives are paid, and the third has begun.
        EXPECT_NE(LiveHelper::GetCurLiveStatus(), ELiveStatus::None);
        // Anything from 48 to 56 passes, as the fans vary a little from run to run.
        EXPECT_NEAR(double(Has("goods_fans")), 52, 4);
        // The early ends that the guides ask for must not be taken from the day's number, nor may
        // more be given back than were used.
        EXPECT_EQ(GameDataMgr::_DailyUserData->_DailyLiveUserDataArgs.remainImmediatelyEndLiveCount,
                  GameDataMgr::GameSettings->m_CommonSettings->ImmediatelyEndTimes);
        EXPECT_FALSE(AdsPlayMgr::Instance().AdFree);
        EXPECT_FALSE(player.Sees("GuideManager/Mask"));
    }
};

TEST_F(GuidesTest, LeadThroughTheFirstLives) {
    EXPECT_FALSE(player.Sees("FBtn_Left"));
    // Neither the network nor an ad is needed.
    game.phone.device.network = game.phone.ads.available = false;
    GuidedPlayer guided(player);
    // The room is bright and free to be tapped, but the live's own button must wait.
    guided.Follow("cguide_1011");
    // The tap itself is accepted, unlike one on a blocked button, which throws. It just must not
    // open the popup.
    player.Tap("FBtn_Streaming");
    EXPECT_FALSE(player.Sees("Pop_CommonSingleAD"));
    guided.Follow();
    ExpectAllIsDone();
    EXPECT_EQ(GameDataMgr::_RandomEventUserData->bodyEventID, "BodyEvent_1002");
    // Time has gone on since the gift was doubled, so the remaining time is only compared roughly,
    // from 280 to 320.
    EXPECT_NEAR(
        double(GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.GetDoubleKeepTimeRemainTime()), 300,
        20);
    EXPECT_TRUE(player.Sees("FBtn_Left"));
    // Somebody knocks and comes in.
    player.Tap("Pop_TutorialMission/UIBtn_Close");
    player.Wait(14);
    EXPECT_EQ(Slot_LiveRoomDoor::Find()->m_CurStatus(), EDoorStatus::Visitor);
}

TEST_F(GuidesTest, WaitForNothingThatAQuickFingerHasTakenAlready) {
    GuidedPlayer guided(player);
    guided.Follow("cguide_1013");
    guided.ReadOn();
    // Both taps come before the guide has asked for them. Its next steps must see that this is
    // done and not wait for a second tap.
    player.Tap("kkImgClickArea");
    player.Tap("UIBtn_Gift");
    guided.Follow();
    ExpectAllIsDone();
}

TEST_F(GuidesTest, KeepTheirTargetUnderAFingerThatSlides) {
    GuidedPlayer guided(player);
    guided.Follow("cguide_1102");
    // Once sideways and once upwards, so the target is pulled in both directions a list could
    // scroll. It must still be there to be tapped afterwards.
    for (Vec2 way : {Vec2{-400, 0}, Vec2{0, 300}}) player.Drag("Sol_StoreEquip/UIBtn_Equip", way);
    guided.Follow();
    ExpectAllIsDone();
}

TEST_F(GuidesTest, WaitForAPlayerWhoIsCalledAway) {
    // Runs at the steps of the guides, so the absence of 600 falls on many different moments
    // within one playthrough.
    GuidedPlayer guided(player, [&](const std::string&) {
        clock.Advance(600);
        MEventCentre::Broadcast(MEventType::OnComeBackInGame_NoArgs);
    });
    guided.Follow();
    ExpectAllIsDone();
}

TEST_F(GuidesTest, GiveBackNoEarlyEndOfALiveThatEndedDuringACall) {
    GuidedPlayer guided(player);
    guided.Follow("cguide_1204");
    // Does what the step asks, and then waits until the live has really started, so that the jump
    // of the clock falls into it.
    guided.Obey();
    player.WaitUntil([] { return LiveHelper::CheckIsInLive(); });
    // Long enough for the live to end while the player is away. The early end that the guide
    // planned is then no longer used, and returning it would leave one more than the day's number
    // in ExpectAllIsDone.
    clock.Advance(600);
    MEventCentre::Broadcast(MEventType::OnComeBackInGame_NoArgs);
    guided.Follow();
    ExpectAllIsDone();
}

// Wherever it has drifted to.
TEST_F(GuidesTest, SpeakBelowTheFirstGift) {
    GuidedPlayer(player).Follow("cguide_1014");
    auto& gifts = *RoomCanvas::Instance->Gifts;
    const Rect gift = gifts.liveStreamingGifts().front()->GetNode().WorldRect();
    // The lower edge of the gifts' area, less half a gift: a gift whose centre has drifted right
    // down to the edge still reaches that far below it. The dialog has to begin lower than this.
    EXPECT_LT(player.Find("GuideAnimCharacter/Tran_Dialog")->WorldRect().Top(),
              gifts.GetNode().WorldRect().y - gift.height / 2);
}

// A damaged save, or a kill between paying and getting.
TEST_F(GuidesTest, LeaveNobodyBeforeAPurchaseWithoutCoins) {
    GuidedPlayer guided(player);
    // The coins are taken before three different purchases. The guide has to help out each time,
    // as nobody could go on otherwise.
    for (auto* beforePurchase : {"cguide_1003", "cguide_1100", "cguide_1211"}) {
        guided.Follow(beforePurchase);
        GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_coin", 0);
    }
    guided.Follow();
    ExpectAllIsDone();
}

TEST_F(GuidesTest, GoOnWhereTheGameWasClosed) {
    for (auto* step : {"cguide_1006", "cguide_1011", "cguide_1014", "cguide_1018", "cguide_1019",
                       "cguide_1022", "cguide_1102", "cguide_1104", "cguide_1203", "cguide_1207",
                       "cguide_1209", "cguide_1214", "cguide_1219"}) {
        // A new GuidedPlayer for each round, so nothing it remembers is carried over the restart.
        GuidedPlayer(player).Follow(step);
        PopMgr::Instance()->CloseAll();
        DelayCallAction::Instance()->RemoveAllCoroutine();
        StartRoad::Take("GuideManager.Clear");
        EXPECT_FALSE(AdsPlayMgr::Instance().AdFree) << step;
        player.Wait(0.5f);
        StartRoad::Take("GuideManager.Init");
        MEventCentre::Broadcast(MEventType::OnGameInited_NoArgs);
        // Asks for the guides in their order and stops at the first that starts, so that only one
        // runs. Those already done refuse and let the next have its turn.
        for (auto type :
             {GuideGroupType::FirstGuide, GuideGroupType::SecondGuide, GuideGroupType::ThirdGuide})
            if (GuideManager::Instance()->StartGuide(type)) break;
        player.Wait(0.3f);
    }
    GuidedPlayer(player).Follow();
    ExpectAllIsDone();
}

// ---- a script of one's own

struct TestPoint : BaseGuidePoint {
    // Static because the point is created by Add without arguments. It has to be set before the
    // point is added.
    static inline Ref<UIButton> target;
    // Borrows the place of a real guide, whose own point Start removes beforehand.
    TestPoint() { m_GuideGroupType = GuideGroupType::FourthGuide; }
    Routine OnStartGuide_Loop() override {
        co_await IWaitUntilClickButton(target, "cguide_1002", 0, false);
        // Without a target this fails, half-way through.
        target->GetNode().SetActive(true);
        SetNext();
    }
    DESCRIBE(TestPoint, BaseGuidePoint)
};

struct GuidePointTest : testing::Test, RoomsInPlay {
    Ref<GuideManager> guides = GuideManager::Instance();

    // Puts TestPoint in the place of the real points and starts it. The old points and the model
    // are cleared first, so that nothing else can answer for the FourthGuide.
    void Start(const Ref<UIButton>& target) {
        TestPoint::target = target;
        Node& points = *guides->GetNode().Find("guidePointContent");
        for (auto* point : points.Children()) point->Destroy();
        guides->_Model = {};
        points.AddChild("Test").Add<TestPoint>();
        // True even without a target, as the script only fails later, while it runs.
        EXPECT_TRUE(guides->StartGuide(GuideGroupType::FourthGuide));
        player.Wait(1);
        EXPECT_TRUE(guides->IsGuiding() || !target);
    }
    bool IsDark() { return player.Sees("GuideManager/Mask"); }
};

TEST_F(GuidePointTest, AScriptThatFailsLeavesNobodyInTheDark) {
    Start(nullptr);
    player.Wait(1);
    EXPECT_FALSE(guides->IsGuiding());
    EXPECT_FALSE(IsDark());
    // A failed guide counts as done. If it did not, it would start and fail again with each new
    // game.
    EXPECT_TRUE(guides->IsGuideComplete(GuideGroupType::FourthGuide));
}

TEST_F(GuidePointTest, WhatIsOutOfSightForLongBringsBackTheLight) {
    Node& button = *player.Find("FBtn_Shop");
    Start(button.Get<UIButton>());
    auto hide = [&](bool on) { button.SetActive(!on); };
    // As a list does that is dragged on.
    auto clip = [&](bool on) {
        // Here the button stays active but lies 300 outside the mask of its parent, so being
        // active is not enough to count as visible.
        Node& list = *button.Parent();
        on ? void(list.Add<Engine::RectMask>()) : list.Get<Engine::RectMask>()->Destroy();
        button.SetLocalPosition(Vec2{0, on ? 300.f : 0});
    };
    // The light returns between 4 and 5.5 seconds after the target has gone, and the dark within
    // half a second of its return. The check at the top of the second round confirms the return
    // from the first.
    for (const std::function<void(bool)>& takeAway : {std::function<void(bool)>(hide), {clip}}) {
        EXPECT_TRUE(IsDark());
        takeAway(true);
        player.Wait(4);
        EXPECT_TRUE(IsDark());
        player.Wait(1.5f);
        EXPECT_FALSE(IsDark());
        takeAway(false);
        player.Wait(0.5f);
    }
    EXPECT_TRUE(IsDark());
    player.Tap("FBtn_Shop");
    player.Wait(1);
    EXPECT_FALSE(IsDark());
    // The canvas that lifted the button above the mask must be taken off again with the guide.
    EXPECT_FALSE(button.Get<Engine::Canvas>());
    EXPECT_TRUE(player.Sees("Pop_LiveStore"));
}

TEST_F(GuidePointTest, WhatIsGoneIsWaitedForNoLonger) {
    Node& button = *player.Find("FBtn_Shop");
    Start(button.Get<UIButton>());
    button.Destroy();
    // A destroyed target cannot come back, so the guide ends within a second instead of waiting as
    // it does for a hidden one.
    player.Wait(1);
    EXPECT_FALSE(guides->IsGuiding());
}

}  // namespace
}  // namespace Game
