/*
 * Checks the furniture of the live room and the coins it earns. The equipment record says what the
 * player owns, and the room record takes its income, limit and scores from that, so a test adds
 * pieces first and calls Earn or AfterLoaded afterwards. Time is moved through TimeHelper::offset.
 */
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

using Status = EStoreRoomEquipStatus;

struct LiveRoomTest : DataTest {
    // Chair_2 has the lowest Sorting but comes after Chair_1, and has two PlaceAward effects.
    // "Sofa" is a type that gets no slot.
    LiveRoomEquipCfgs& table = Table(GameDataMgr::LiveRoomEquipCfgs, R"([
        {"ID": "Chair_1", "DecType": "Chair", "Sorting": 2, "VerticalType": "1", "IsDefault": 1},
        {"ID": "Door_1", "DecType": "Door", "Sorting": 1, "VerticalType": "1", "IsDefault": 1},
        {"ID": "Chair_2", "DecType": "Chair", "Sorting": 0, "VerticalType": "2",
         "Affects": [{"Type": "PlaceAward", "Value": ["60"]}, {"Type": "PlaceAward", "Value": ["7"]},
                     {"Type": "PlaceAwardLimit", "Value": ["500"]}, {"Type": "IncreaseSound", "Value": ["5"]}]},
        {"ID": "Odd", "DecType": "Sofa"}])");
    LiveRoomEquipUserData& equips = New(GameDataMgr::_LiveRoomEquipUserData);
    LiveRoomUserData& room = New(GameDataMgr::_LiveRoomUserData);
    InBagItemUserData& bag = New(GameDataMgr::_InBagItemUserData);

    LiveRoomTest() {
        Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_coin"}])");
        // Both are static and outlive the test. The destructor puts them back, or later tests in
        // the same process would run with a shifted clock.
        TimeHelper::isDev = true;
        TimeHelper::offset = 1600000000;
    }
    ~LiveRoomTest() override {
        TimeHelper::isDev = false;
        TimeHelper::offset = 0;
    }
    // Takes the income and its limit over from the equipment. Call it after pieces were added,
    // since the room does not follow by itself here.
    void Earn() {
        room.SetPlaceAward();
        room.SetPlaceAwardLimit();
    }
};

TEST_F(LiveRoomTest, StartsFurnishedAndPutsPiecesInTheirSlots) {
    // Gives the default pieces and puts them to use.
    equips.AfterAllLoaded();
    EXPECT_EQ(equips.GetInUseEquipUserData(ELiveRoomEquipType::Chair)->EquipID, "Chair_1");
    EXPECT_TRUE(equips.GetEquipDataById("Door_1")->isUnwrapping);

    EXPECT_TRUE(equips.AddANewEquip("Chair_2", 100, false));
    EXPECT_FALSE(equips.AddANewEquip("Chair_2", 100, false));
    EXPECT_FALSE(equips.UseEquip("Chair_2")) << "still on its way";
    equips.ForceChangeStatusToAreadyHave("Chair_2");
    Heard<OnLiveRoomEquipChangedArgs> changed(MEventType::OnLiveRoomEquipChangedArgs);
    EXPECT_TRUE(equips.UseEquip("Chair_2"));
    // A slot has one piece in use. The old chair makes room but stays with the player.
    EXPECT_EQ(equips.GetEquipDataById("Chair_1")->Status, Status::AreadyHave);
    EXPECT_TRUE(equips.ForceUseEquip("Chair_2")) << "again is fine, and told";
    EXPECT_EQ(changed.times, 2);
    EXPECT_EQ(equips.GetEquipDataById("Chair_2")->Status, Status::InUse);
    EXPECT_FALSE(equips.ForceUseEquip("Odd"));

    auto again = Reloaded(equips);
    // Chair_1 is still the default, but loading must not put it back in the place of the piece
    // that was chosen.
    again->AfterAllLoaded();
    EXPECT_EQ(again->GetInUseEquipUserData(ELiveRoomEquipType::Chair)->EquipID, "Chair_2");
}

TEST_F(LiveRoomTest, OrdersSlotsByTheirFirstPiece) {
    // A slot is placed by the Sorting of its first row: Door with 1, Chair with 2. The 0 of
    // Chair_2 is ignored.
    EXPECT_EQ(table.GetSorting(), (std::vector{ELiveRoomEquipType::Door, ELiveRoomEquipType::Chair}));
    EXPECT_EQ(table.GetTargetTypeAndLvelData(ELiveRoomEquipType::Chair, 9)->ID, "Chair_2") << "the last";
    EXPECT_EQ(table.GetTargetTypeAndLvelData(ELiveRoomEquipType::Pet, 1), nullptr);
    // Refuses whatever condition it is asked about, so a piece that can still be bought was not
    // held back by one.
    Instead never(Neighbours::IsMeetCondition, [](const ICondition&) { return false; });
    EXPECT_EQ(equips.GetEquipStatus("Chair_2"), Status::NotBuy) << "no conditions";
    EXPECT_EQ(equips.GetEquipStatus("unknown"), Status::Lock);
}

TEST_F(LiveRoomTest, EarnsWhileNobodyLooks) {
    EXPECT_EQ(room.CalculateNowPlaceAwardAmount(), 0);
    EXPECT_EQ(room.lastGetTimeStamps, 0) << "nothing runs in a room that earns nothing";
    // Adding the piece is enough to earn; it is not put to use here.
    equips.AddANewEquip("Chair_2", 0, false);
    Earn();
    EXPECT_EQ(room.perMinAward, 60) << "the first effect of a kind counts";
    // Called for its effect: it sets the moment from which the income counts.
    room.GetLastGetTimeStamps();
    TimeHelper::offset += 90;
    // 60 a minute is one a second, so 90 seconds bring 90. The tolerance leaves room for a second
    // that passes during the test.
    EXPECT_NEAR(room.CalculateNowPlaceAwardAmount(), 90, 2);
    // Moves what was earned into the store. From there it no longer depends on the clock, which is
    // why turning it back costs nothing.
    room.AwardToStore();
    TimeHelper::offset -= 600;
    EXPECT_NEAR(room.CalculateNowPlaceAwardAmount(), 90, 2) << "a clock that went back takes nothing away";
    // 5400 seconds after the store was filled, far more than the limit of 500 allows.
    TimeHelper::offset += 6000;
    bool isFull = false;
    EXPECT_EQ(room.CalculateNowPlaceAwardAmount(&isFull), 500);
    EXPECT_TRUE(isFull);

    Heard<OnCommonStringArgs> claimed(MEventType::OnClaimLiveRoomPlaceAwardArgs);
    EXPECT_TRUE(room.GetNowPlaceAward(true));
    // The full 500, doubled by the argument true. The claim also starts the count anew, so almost
    // nothing is left.
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 1000);
    EXPECT_EQ(claimed.last->msg, "1000");
    EXPECT_LE(room.CalculateNowPlaceAwardAmount(), 2);
}

TEST_F(LiveRoomTest, TakesItsTotalsFromTheEquipmentAtEachLoad) {
    equips.AddANewEquip("Chair_2", 0, false);
    // Writes values that the equipment does not bear out: more than the limit of 500, a picture
    // score without a source, and no sound score though Chair_2 gives 5. Each wrong score is
    // logged.
    room.storePlaceAward = 900;
    room.pictureScore = 3;
    room.AfterLoaded();
    EXPECT_EQ(room.storePlaceAward, 500) << "cut to the limit";
    EXPECT_EQ(room.soundScore, 5);
    EXPECT_TRUE(Logged("画质评分数据异常.得到校验"));
    EXPECT_TRUE(Logged("音效评分数据异常.得到校验"));
}

}  // namespace
}  // namespace Game
