/*
 * Watches what the streamer does and says when left alone, during a live and after it. The fixture
 * opens the rooms, takes the streamer from the chair and catches each line meant for the speech
 * bubble. Tests start a live or push a state, let time pass and compare the states seen and the
 * lines said. Staff with a state machine of their own are checked at the end without the rooms.
 */
#include "Scripts/GameView/Streamer/StreamerFSM.h"

#include <gmock/gmock.h>

#include "Engine/Motion/Figure.h"
#include "Scripts/GameView/Streamer/CharacterStates.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Tables/People/TalkCfgs.h"
#include "Tests/Scripts/Live/LiveRoomTest.h"

namespace Game {
namespace {

using enum EBaseCharacterState;

struct StreamerTest : LiveRoomTest {
    std::vector<std::string> said;
    // Replaces the bubble for the whole test. Calls with empty words are left out, so the size of
    // said is the number of lines spoken.
    Instead<decltype(Neighbours::ShowStreamerBubble)> bubble{Neighbours::ShowStreamerBubble,
                                                             [this](const std::string& words) {
                                                                 if (!words.empty()) said.push_back(words);
                                                             }};
    StreamerCharacterFSM* streamer = nullptr;

    StreamerTest() {
        game.OpenRooms();
        auto room = ViewMgr::Instance()->Find<View_LiveRoom>(EGameView::View_LiveRoom);
        streamer = room->FindSlot<Slot_LiveRoomChair>(ELiveRoomEquipType::Chair)->Streamer().Get();
        game.player.Wait(0.1f);
    }
    EBaseCharacterState Doing() { return EBaseCharacterState(streamer->playerStateMachine.CurrentID()); }
    /// What the streamer does in the next seconds, each thing once in a row.
    std::vector<std::string> Watch(float seconds) {
        // Begins with the present state and then looks every half second, so a state that comes
        // and goes between two looks is missed. 11 seconds make 22 looks.
        std::vector<std::string> seen{ToText(Doing())};
        for (float passed = 0; passed < seconds; passed += 0.5f) {
            Play(0.5f);
            if (auto doing = ToText(Doing()); doing != seen.back()) seen.push_back(doing);
        }
        return seen;
    }
};

TEST_F(StreamerTest, HasAQuietDay) {
    using testing::ElementsAre;
    // The list must match exactly, so in 11 seconds the streamer talks once and falls idle again.
    EXPECT_THAT(Watch(11), ElementsAre("StreamerIdle", "StreamerIdleTalkDialog", "StreamerIdle"));
    EXPECT_EQ(said.size(), 1u);
    // Only asks that work comes up at some time in these 38 seconds, not when or between what.
    EXPECT_THAT(Watch(38), testing::Contains("StreamerWork"));
    streamer->SwitchState(StreamerSleep);
    Play(0.2f);
    EXPECT_TRUE(game.player.Sees("sleepIcon"));
    // A tap on an empty part of the screen is enough to wake the streamer.
    game.player.TapAt({0, 300});
    Play(0.2f);
    EXPECT_EQ(Doing(), StreamerIdle);
    EXPECT_FALSE(game.player.Sees("sleepIcon"));
}

TEST_F(StreamerTest, OpensEveryLiveWithTheSameLinesWhileFansAreFew) {
    const std::vector<std::string> opening = {GameDataMgr::TalkCfgs->GetDataById("StreamerTalkID_1030")->Msg,
                                              GameDataMgr::TalkCfgs->GetDataById("StreamerTalkID_1031")->Msg};
    StartLive();
    Play(20);
    // After 20 seconds exactly these two lines have been said, in this order, with nothing between
    // or after them.
    EXPECT_EQ(said, opening);
    // The text handed over with the state is what the streamer says on entering it.
    streamer->SwitchState(StreamerInLiveGetGift, "thanks");
    Play(0.5f);
    EXPECT_EQ(said.back(), "thanks");
    EXPECT_EQ(Doing(), StreamerInLiveGetGift);
    EXPECT_THAT(Watch(62), testing::Contains("StreamerSleep")) << "nobody has touched the screen for long";
}

TEST_F(StreamerTest, WaitsForTheRating) {
    StartLive();
    // The jump of SpeedTime takes the streamer out of the live within a second, although no call
    // here ends it.
    Live().SpeedTime = 1000;
    Play(1);
    EXPECT_EQ(Doing(), StreamerIdle);
    // Drops the lines of the live, so that the count below is about the wait alone.
    said.clear();
    EXPECT_THAT(Watch(11), testing::Contains("StreamerWorkTalkDialog"));
    EXPECT_EQ(said.size(), 1u);
}

TEST_F(StreamerTest, AFriendJoinsInOnlyForTheLive) {
    auto room = ViewMgr::Instance()->Find<View_LiveRoom>(EGameView::View_LiveRoom);
    auto chair = room->FindSlot<Slot_LiveRoomChair>(ELiveRoomEquipType::Chair);
    // An unknown friend, and no live either: the call must pass without putting a figure on the
    // screen.
    chair->ShowFriend("nobody");
    EXPECT_FALSE(game.player.Sees("Friend_Figure"));
    StartLive();
    chair->ShowFriend("Friend_1001");
    Play(1);
    auto* friendly = game.player.Find("Friend_Figure");
    // The figure is used in the next line, so the test has to stop here if there is none.
    ASSERT_TRUE(friendly);
    EXPECT_EQ(friendly->Get<Engine::Figure>()->Playing(0), "Streaming");
}

TEST(CharacterFSM, StaffTakesTurnsAtTalking) {
    PlayedGame game;
    auto& someone = game.scene.Root().AddChild("Someone");
    auto& figure = someone.Add<Engine::Figure>();
    figure.SetRig(Engine::FindAsset<Engine::FigureRig>("character"));
    auto& machine = someone.Add<StudioCharacterFSM>().playerStateMachine;
    // The machine takes plain numbers as ids, hence the cast.
    machine.SwitchState(uint32_t(LiveTalk));
    game.player.Wait(1);
    std::string mouths;
    for (int second = 0; second < 14; second++) {
        // Layer 1 of the figure holds the mouth. One look a second gives 2 seconds of talk and 5
        // of silence, and 14 looks cover two such rounds of 7.
        mouths += figure.Playing(1) == "Mouth_Talk" ? 'T' : '.';
        game.player.Wait(1);
    }
    EXPECT_EQ(mouths, "TT.....TT.....");
}

}  // namespace
}  // namespace Game
