/*
 * Tests who comes to the door of the live room: parcels, visitors and guests with a special task.
 * A test writes the event or the parcel into the records, broadcasts that it has come, and waits
 * until the door shows the expected guest. The door serves one at a time, so several tests
 * announce a second guest while the first is still there and check who follows. Pops and ads
 * answer the guest, and the records show whether he was paid exactly once.
 */
#include "Engine/Room/TouchSelection.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/Live/Door/Pop_SpecialTask.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/RoomsInPlay.h"

namespace Game {
namespace {

// RoomsInPlay is a base, so the game is built before the members below look up the door and the
// records.
struct DoorTest : testing::Test, RoomsInPlay {
    Slot_LiveRoomDoor& door = *Slot_LiveRoomDoor::Find();
    RandomEventUserData& events = *GameDataMgr::_RandomEventUserData;
    LiveRoomEquipUserData& equipment = *GameDataMgr::_LiveRoomEquipUserData;

    void Arrive(const std::string& piece) {
        // The record is written and marked as delivered before the broadcast, since listeners are
        // told only the id and have to find the rest there.
        equipment.AddANewEquip(piece, 0, false);
        equipment.GetEquipDataById(piece)->Status = EStoreRoomEquipStatus::AreadyHave;
        MEventCentre::Broadcast(MEventType::OnEquipDeliverStatusChangedArgs,
                                OnEquipDeliverStatusChangedArgs(1, {piece}));
    }
    void Visit(const char* event) {
        // The id comes first: the message carries no arguments, so whoever hears it has to read
        // the event from the records.
        events.SetBodyEventID(event);
        MEventCentre::Broadcast(MEventType::OnNewBodyRandomEvent_NoArgs);
    }
    void BringTask(const char* event) {
        events.SetSpecialEventID(event);
        MEventCentre::Broadcast(MEventType::OnSpecialRandomEventCome_NoArgs);
    }
    void WaitForGuest(EDoorStatus guest, float most = 5) {
        // Gives up after this many seconds and names the guest it waited for by number.
        player.WaitUntil([&] { return door.m_CurStatus() == guest; }, most, ToText(int(guest)));
    }
    static std::string ToText(int guest) { return "guest " + std::to_string(guest); }
    int64_t Goods(const std::string& id) { return GameDataMgr::_InBagItemUserData->GetAmountById(id); }
    bool IsSomebodyIn() { return player.Sees("deliveryFsm"); }
};

TEST_F(DoorTest, AParcelIsThrownInAndWaitsOnTheFloor) {
    game.scene.Root().AddChild("Touches").Add<Engine::TouchSelection>();
    Arrive("LiveRoom_Chair_02");
    player.Wait(1);
    EXPECT_EQ(door.m_CurStatus(), EDoorStatus::Delivery);
    EXPECT_TRUE(player.Sees("deliverGo"));
    // Comes while the first parcel is being delivered and has to go into the same box on the
    // floor. The visitor announced next has to wait as well.
    Arrive("LiveRoom_Pet_01");
    Visit("BodyEvent_1001");
    EXPECT_FALSE(player.Sees("deliverSelectBox"));
    player.Wait(2.5f);
    EXPECT_TRUE(player.Sees("deliverSelectBox"));
    EXPECT_FALSE(player.Sees("deliverGo"));
    door.OnDeliverSelect();
    EXPECT_TRUE(equipment.GetAllAreadyHaveNotUnwrapData().empty()) << "both were in it";
    EXPECT_FALSE(player.Sees("deliverSelectBox"));
    // Closes what the parcel has opened, so that the door can go on.
    PopMgr::Instance()->CloseAll();

    // The third piece arrives after the box was opened, so it needs a box of its own, although the
    // visitor is due too.
    Arrive("LiveRoom_Desk_02");
    WaitForGuest(EDoorStatus::Visitor);
    // Tapped by its place and not by its name, so the touch has to find its way to the box on the
    // floor.
    player.TapAt({190, -400});
    player.WaitFor("Pop_DeliveryOpenBox");
    EXPECT_TRUE(equipment.GetAllAreadyHaveNotUnwrapData().empty()) << "it came while the last one left";
}

TEST_F(DoorTest, VisitorsComeOneAfterTheOther) {
    game.scene.Root().AddChild("Touches").Add<Engine::TouchSelection>();
    Visit("BodyEvent_1001");
    BringTask("SpecialEvent_1007");
    WaitForGuest(EDoorStatus::Visitor);
    player.Wait(2);
    player.Tap("doorKnockAnim");
    player.WaitFor("Pop_SpecialTask");
    player.Wait(0.3f);
    player.Tap("Pop_SpecialTask/UIBtn_Cancel");
    player.WaitUntilGone("Pop_SpecialTask");
    // Refusing uses the event up too, already before the visitor has finished speaking.
    EXPECT_EQ(events.bodyEventID, "");
    player.WaitFor("StackPop_Dialog");
    player.WaitUntil([&] {
        // Taps on as often as there are lines, so the length of the dialogue does not matter.
        if (player.Sees("StackPop_Dialog/UIBtn_Next")) player.Tap("StackPop_Dialog/UIBtn_Next");
        return !player.Sees("StackPop_Dialog");
    });
    player.WaitUntil([&] { return !IsSomebodyIn(); });
    // Both guests were announced at the start, yet the second must stay away for these 15 s and
    // come within the 10 s that follow.
    player.Wait(15);
    EXPECT_FALSE(IsSomebodyIn()) << "the door rests";
    WaitForGuest(EDoorStatus::SpecialVisitor, 10);
}

TEST_F(DoorTest, ATaskIsAcceptedAndPaidOnce) {
    const int64_t fans = Goods("goods_fans");
    BringTask("SpecialEvent_1007");
    // The first round accepts the task, the second collects its pay.
    for (bool isDone : {false, true}) {
        WaitForGuest(EDoorStatus::SpecialVisitor);
        EXPECT_EQ(events.isStartSpecialEvent, isDone);
        door.OnDoorClickAreaSelect();
        player.WaitFor("Pop_SpecialTask");
        player.Wait(0.3f);
        player.Tap("Pop_SpecialTask/UIBtn_Confirm");
        // The second tap is meant to come too late: it must neither accept nor pay again, which
        // the sum of 12 below proves.
        player.Tap("Pop_SpecialTask/UIBtn_Confirm");
        player.WaitUntil([&] { return !IsSomebodyIn(); });
        // Otherwise the door would rest before the next guest and the wait above could run out.
        Slot_LiveRoomDoor::ClearKnockDoorInterval();
        // Time passes only between accepting and paying, so that the task can be fulfilled.
        if (!isDone) Pass(1000);
    }
    EXPECT_EQ(Goods("goods_fans"), fans + 12);
    EXPECT_EQ(events.specialEventID, "");
}

TEST_F(DoorTest, WhoComesForATaskThatIsPaidGoesAgain) {
    BringTask("SpecialEvent_1001");
    WaitForGuest(EDoorStatus::SpecialVisitor);
    // The task ends while its guest stands at the door. He has to leave although nobody taps him.
    door.ResetSpecialEvent();
    player.WaitUntil([&] { return !IsSomebodyIn(); });

    int answers = 0;
    Pop_SpecialTask::Open("", [&] { answers++; });
    // No time is played after Open, so the answer has to come from within the call.
    EXPECT_EQ(answers, 1) << "nobody waits for a pop that has nothing to show";
}

TEST_F(DoorTest, AnAdPaysOnceWhateverIsTappedMeanwhile) {
    const int64_t fans = Goods("goods_fans");
    Visit("BodyEvent_1008");
    WaitForGuest(EDoorStatus::Visitor);
    Pop_SpecialTask::Open("BodyEvent_1008", {});
    player.Wait(0.3f);
    player.Tap("Pop_SpecialTask/UIBtn_Confirm");
    CloseAd(game);
    // An ad that was closed early pays nothing.
    EXPECT_EQ(Goods("goods_fans"), fans);
    int64_t paid = 0;
    for (auto* tapped : {"Pop_SpecialTask/UIBtn_Cancel", "Pop_SpecialTask/UIBtn_Confirm"}) {
        events.SetBodyEventID("BodyEvent_1008");
        Pop_SpecialTask::Open("BodyEvent_1008", {});
        player.Wait(0.3f);
        player.Tap("Pop_SpecialTask/UIBtn_Confirm");
        player.WaitFor("PhoneAd");
        auto& dialogs = game.phone.dialogs;
        // Ends the ad's remaining time at once, so that it counts as seen without waiting for it.
        dialogs.Find(dialogs.Top()->id)->secondsLeft = 0;
        player.WaitUntilGone("PhoneAd");
        // Tapped right after the ad has gone, while the pop may still be there: neither button may
        // open a second ad or change the pay.
        player.Tap(tapped);
        player.WaitUntilGone("Pop_SpecialTask");
        EXPECT_FALSE(player.Sees("PhoneAd"));
        // The expected sum grows with the rounds: 30 more fans after the first, 60 after the
        // second.
        EXPECT_EQ(Goods("goods_fans"), fans + (paid += 30)) << tapped;
    }
}

TEST_F(DoorTest, ANewDoorGoesOnWhereTheOldOneWas) {
    Arrive("LiveRoom_Chair_02");
    player.Wait(0.3f);
    // Exchanged 0.3 s after the parcel came, while the old door is opening.
    door.UpdateSlotToTarget("LiveRoom_Door_02");
    EXPECT_TRUE(door.GetDoorAnim()->IsIn("Door_Open_Animation"));
    // The delivery has to run to its end on the new door, or the room would keep somebody in the
    // doorway.
    player.WaitUntil([&] { return !IsSomebodyIn(); });
}

}  // namespace
}  // namespace Game
