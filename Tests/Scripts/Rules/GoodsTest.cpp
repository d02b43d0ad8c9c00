/*
 * Checks what goods cost, give and do, by running the static rule helpers on small JSON tables and
 * fresh records. The base fixture lays down 100 coins and 50 fans, and many expected numbers
 * follow from those. The helpers read tables and records through GameDataMgr, so the data has to
 * be in place before a helper is called. Results are read back from the bag or from the messages
 * gathered in told. A second fixture adds the staff, vehicle, map and platform data that computed
 * awards and punishments start from.
 */
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/AwardHelper.h"
#include "Scripts/Rules/AwardOrPunishmentHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/GamePurchase.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/GoOutActivityCfgs.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/GetPotencyCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/Live/SmallGameTaskAwardCfg.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/SoloCharacterCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

/// A player with some goods, and who keeps what they are told.
struct GoodsTest : DataTest {
    // Declared before telling, whose lambda writes into it: members are destroyed in reverse
    // order, so the list outlives that lambda.
    std::vector<std::string> told;
    Instead<decltype(Neighbours::ShowMessage)> telling{
        Neighbours::ShowMessage, [this](const std::string& message) { told.push_back(message); }};
    InBagItemUserData& bag = New(GameDataMgr::_InBagItemUserData);

    GoodsTest() {
        // Coins and fans have names and icons because the expected price and award texts are built
        // from them. Materia_Staff_2 has no row here, though a task box further down names it.
        Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_coin", "NameID": "coin", "IconResName": "Coin"},
            {"ID": "goods_fans", "NameID": "fans", "IconResName": "Fans"}, {"ID": "goods_ExpBook"},
            {"ID": "goods_Potential"}, {"ID": "Materia_Staff_1"}, {"ID": "Materia_Char_1"},
            {"ID": "Materia_Vehicle_1"}, {"ID": "Materia_Vehicle_2"}, {"ID": "Materia_CharProperty_1"},
            {"ID": "gameprop_prop_1"}])");
        Have("goods_coin", 100);
        Have("goods_fans", 50);
        New(GameDataMgr::_TempUserData);
    }
    void Have(const std::string& id, int64_t amount) { bag.ForceSetItemAmount(id, amount); }
    int64_t Has(const std::string& id) { return bag.GetAmountById(id); }
};

// ---- prices

TEST_F(GoodsTest, EachPriceIsHeldAgainstAllThatThereIs) {
    std::vector<DefaultGoods> prices = {{"goods_coin", "60"}, {"goods_coin", "60"}, {"goods_fans", "51"}};
    std::vector<const IGoods*> missing;
    // Checking compares a price with the whole stock and reserves nothing for the ones before it:
    // both 60s pass against 100, so just the fans are reported. The pointers lead into prices,
    // which must not be resized meanwhile.
    EXPECT_FALSE(ConsumeHelper::CheckConsume(prices, &missing));
    EXPECT_EQ(missing, (std::vector<const IGoods*>{&prices[2]}));
    EXPECT_EQ(ConsumeHelper::ConvertToString(prices), "需要:coinx60、coinx60、fansx51");

    std::unordered_map<const IGoods*, PayConsumeResult> results;
    // Paying goes in order and does take: the first 60 leaves 40, the second then lacks 20, and
    // the fans lack 51 - 50 = 1. A false result doesn't mean that the bag is unchanged.
    EXPECT_FALSE(ConsumeHelper::PayConsomes(prices, &results));
    EXPECT_EQ(Has("goods_coin"), 40) << "what is paid stays paid";
    EXPECT_EQ(results[&prices[1]].NeedCount, 20);
    EXPECT_EQ(results[&prices[2]].NeedCount, 1);
}

TEST_F(GoodsTest, APurchaseGivesBeforeItTakes) {
    DefaultGoods price("goods_coin", "60");
    std::vector<DefaultConditioin> conditions = {{"NeedFans", {"51"}}};
    EXPECT_FALSE(GamePurchase::Purchase(std::vector{price}, conditions));
    EXPECT_FALSE(GamePurchase::Purchase(DefaultGoods("goods_coin", "101")));
    EXPECT_FALSE(GamePurchase::Purchase(DefaultGoods("goods_fans", "51")));
    EXPECT_EQ(told, (std::vector<std::string>{"ConditionImage_UI_1001", "Store_Tip_1004", "需要:fansx51"}));

    // The callback hands over what is bought, and its false cancels the purchase before anything
    // is paid.
    EXPECT_FALSE(GamePurchase::Purchase(price, [] { return false; }));
    EXPECT_EQ(Has("goods_coin"), 100);
    int64_t coinsAtClaim = 0;
    // The lambda returns the coins it saw, and a number other than zero converts to true, so the
    // purchase goes through. It sees 100, not 40, because payment follows its success.
    EXPECT_TRUE(GamePurchase::Purchase(price, [&] { return coinsAtClaim = Has("goods_coin"); }));
    EXPECT_EQ(coinsAtClaim, 100);
    EXPECT_EQ(Has("goods_coin"), 40);
    EXPECT_TRUE(GamePurchase::Purchase(std::vector<DefaultGoods>()));
}

TEST_F(GoodsTest, AwardsAreGivenAndNamed) {
    AwardHelper::Goods awards(4);
    const char* ids[] = {"goods_coin", "goods_fans", "goods_coin", "goods_fans"};
    // Coins come twice and one count is zero, which tells the two texts apart: the message keeps 5
    // and 7 as separate entries and leaves out the zero, the list adds up to 12.
    int64_t counts[] = {5, 0, 7, 2};
    for (int i = 0; i < 4; i++) awards[i].GoodsID = ids[i], awards[i].GoodsCount = counts[i];
    AwardHelper::GetAwards(awards);
    EXPECT_EQ(Has("goods_coin"), 112);
    EXPECT_EQ(AwardHelper::GetAwardsMessage(awards),
              "<Sprite=Coin/> x5  <Sprite=Coin/> x7  <Sprite=Fans/> x2");
    EXPECT_EQ(AwardHelper::ConvertToMsgListByGoods(awards), "<Sprite=Coin/> x12 <Sprite=Fans/> x2 ");
    EXPECT_EQ(AwardHelper::ConvertToString("goods_coin", 100), "<Sprite=Cash_icon/>+100");
    EXPECT_EQ(AwardHelper::ConvertToString("unknown", 1), "");
}

// ---- effects

TEST_F(GoodsTest, EffectsAreCountedFromAllThatIsOwned) {
    Table(GameDataMgr::LiveRoomEquipCfgs, R"([
        {"ID": "A", "Affects": [{"Type": "ReduceDonwloadGameTime", "Value": ["10"]}]},
        {"ID": "B", "Affects": [{"Type": "ReduceDonwloadGameTime", "Value": ["2.5"]}]}])");
    Table(GameDataMgr::StudioStaffCfgs, R"([{"ID": "Joe", "JobType": "RoomManager", "StaffAffects": [
        {"Level": 1, "AffectType": "AutoDealBarrages", "AffectValue": ["8"]}]}, {"ID": "Max", "JobType": "Broker"}])");
    Table(GameDataMgr::CostumeCfgs, R"([{"ID": "Suit", "CostumeAffects": [
        {"AffectType": "ClothAddCE", "AffectValue": ["30"]}, {"AffectType": "ClothAddCE", "AffectValue": ["9"]}]}])");
    // Gone is owned but has no table row, here and among the costumes, and must be passed over.
    New(GameDataMgr::_LiveRoomEquipUserData).liveRoomEquipUserDatas = {{"A"}, {"B"}, {"Gone"}};
    New(GameDataMgr::_LiveRoomUserData);
    New(GameDataMgr::_CharacterDressUserData).UserDresses = {"Suit", "Gone"};
    auto& studio = New(GameDataMgr::_StudioUserData);

    using enum EAffectType;
    // A triggered effect must not be added to the owned ones: 10 + 2.5 shows as 12, and with this
    // 5 it would be 17.
    AffectHelper::TriggerAffect(DefaultAffect("ReduceDonwloadGameTime", {"5"}));
    EXPECT_EQ(AffectHelper::GetAffectTotal(ReduceDonwloadGameTime), 12);
    EXPECT_EQ(AffectHelper::GetAffectTotal(ClothAddCE), 30) << "the first of a costume";
    EXPECT_EQ(AffectHelper::GetAffectTotal(BrokerAddActionCount), 3);
    // Without a hired room manager the value is the largest int64_t, in effect no limit. Once Joe
    // is hired, his 8 takes its place, so an earlier answer must not be kept.
    EXPECT_EQ(AffectHelper::GetAffectTypeInfo(AutoDealBarrages)->AffectValue.front(), "9223372036854775807");
    studio.StudioStaffUserDataArgs = {{"Joe", 1}};
    EXPECT_EQ(AffectHelper::GetAffectTotal(AutoDealBarrages), 8);
    EXPECT_FALSE(AffectHelper::GetAffectTypeInfo(FansAddLiveGiftPrice));
    EXPECT_EQ(AffectHelper::ConvertToString(DefaultAffect("nil", {"5"}), true), "");
    EXPECT_EQ(AffectHelper::ConvertToString(DefaultAffect("PlaceAward", {"5"}), true),
              "StoreDecorate_UI_1002");
}

// ---- awards and punishments

struct AwardTest : GoodsTest {
    AwardTest() {
        New(GameDataMgr::_LiveRoomEquipUserData);
        New(GameDataMgr::_CharacterUserData);
        New(GameDataMgr::_LiveRoomUserData).perMinAward = 7;
        Table(GameDataMgr::StudioStaffCfgs, R"([
            {"ID": "Joe", "StudioStaffLvs": [{"Level": 1, "TrainAward": 30}, {"Level": 2, "TrainAward": 50}]},
            {"ID": "Max", "StudioStaffLvs": [{"Level": 1, "TrainAward": 41}]},
            {"ID": "Zoe", "StudioStaffLvs": [{"Level": 1, "TrainAward": 1}]}])");
        // Joe counts with his level 2 row and Max with level 1, together 50 + 41 = 91. Zoe is in
        // the table but not hired, so her 1 stays out of the sum.
        New(GameDataMgr::_StudioUserData).StudioStaffUserDataArgs = {{"Joe", 2}, {"Max", 1}};
        Table(GameDataMgr::GetPotencyCfgs,
              R"([{"RoleAttrRange": ["0", "99"], "Style4": "2#30", "Style2": "3#5", "Style1": "1#2#3"}])");
        Table(GameDataMgr::SmallGameTaskAwardCfg, R"([{"StaffLevelRange": ["0", "9"], "TaskBox": [
            {"BoxType": 1, "GoodsID": "Materia_Staff_1", "Amount": "5"},
            {"BoxType": 2, "GoodsID": "Materia_Staff_2", "Amount": "5"},
            {"BoxType": 1, "GoodsID": "goods_coin", "Amount": "5"}]}])");
        Table(GameDataMgr::GoOutTrafficCfgs, R"([{"Level": 1, "Mileage": 10}, {"Level": 2, "TraffLvConsum": [
            {"GoodsID": "Materia_Vehicle_1"}, {"GoodsID": "goods_coin"}, {"GoodsID": "Materia_Vehicle_2"}]}])");
        // The level 1 mileage of 10 just reaches Zoo, while Moon needs 11 and Sun has an unlock
        // condition of its own.
        Table(GameDataMgr::GoOutActivityCfgs, R"([{"ID": "Park", "StarLevel": 1, "ActivityMapID": "Small"},
            {"ID": "Zoo", "StarLevel": 2, "ActivityMapID": "Big", "Mileage": 10},
            {"ID": "Moon", "StarLevel": 3, "Mileage": 11},
            {"ID": "Sun", "StarLevel": 4, "Unlock": [{"Type": "NeedUpdate"}]}])");
        // EventBox3 is the one box that lists awards: 3 of Materia_Char_1 and 4 of
        // Materia_Vehicle_1, the bases that the cases below multiply.
        Table(GameDataMgr::ActivityMapCfg, R"([{"ID": "Big", "Events": [
            {"Type": "EventBox1", "Range": ["1", "9"]}, {"Type": "EventAward", "Range": ["1", "99"]},
            {"Type": "EventBox3", "Range": ["9", "20"], "Awards": [{"GoodsID": "Materia_Char_1", "GoodsCount": 3},
                {"GoodsID": "Materia_Vehicle_1", "GoodsCount": 4}]}, {"Type": "EventBox2", "Range": ["9", "20"]}]}])");
        Table(GameDataMgr::LivePlatformCfgs,
              R"([{"ID": "Fish", "Anchor": [{"RankMin": 1, "RankMax": 5, "PKAward":
            [{"GoodsID": "gameprop_prop_1", "WinAmount": 3}, {"GoodsID": "goods_coin", "WinAmount": 3}]}]}])");
        auto& platforms = New(GameDataMgr::_LivePlatformUserData);
        platforms.CurSignPlatform = "Fish";
        platforms.AreadySignPlatforms.emplace_back().PlatformId = "Fish";
        platforms.AreadySignPlatforms.back().PlatformRank = 5;
        Table(GameDataMgr::SoloCharacterCfgs,
              R"([{"LeveRange": ["1", "9"], "WinMustAwardCount": 2, "SoloAwardInfo": [
            {"IsWinAward": 1, "IsMustGet": 1, "GoodsID": "Materia_CharProperty_1", "MinLimit": 4, "MaxLimit": 4},
            {"IsWinAward": 1, "IsMustGet": 1, "GoodsID": "goods_coin"}]}])");
        New(GameDataMgr::_DailyUserData)._DailySoloUserDataArgs.curLevel = 1;
    }

    static AwardOrPunishmentHelper::Infos Resolve(const std::string& type, std::vector<std::string> values) {
        return AwardOrPunishmentHelper::GetAwardOrPunishmentInfo({type, std::move(values)});
    }
    /// "goods amount", one after the other.
    static std::string Goods(const std::string& type, std::vector<std::string> values) {
        std::string text;
        for (auto& info : Resolve(type, std::move(values))) text += info.id + " " + info.amount + " ";
        // For an empty text find_last_not_of returns npos, and npos + 1 wraps to 0, so the result
        // is empty too.
        return text.substr(0, text.find_last_not_of(' ') + 1);
    }
};

TEST_F(AwardTest, AmountsFollowFromWhereThePlayerStands) {
    // Place awards start from perMinAward 7: times 1.5 is 10.5 and gives 10. Times 10 is 70, which
    // the limits 5 and 60 cut to 60; with the crossed limits 90 and 60 the lower limit wins. Fans
    // are 50 * 0.1 = 5, raised to the minimum of 10. Material amounts are rounded up, as 5 * 0.5 =
    // 2.5 to 3 and 4 * 0.6 = 2.4 to 3. An unknown type, or an amount that is no number, yields
    // nothing.
    const struct {
        const char* type;
        std::vector<std::string> values;
        const char* goods;
    } cases[] = {
        {"AddPerMinPlaceAwardAMin", {"1.5"}, "goods_coin 10"},
        {"ReleasePerMinPlaceAwardAMin", {"0.1"}, ""},
        {"AddFansByNowAmount", {"0.1", "10", "100"}, "goods_fans 10"},
        {"AddLimitedPlaceAward", {"10", "5", "60"}, "goods_coin 60"},
        {"AddLimitedPlaceAward", {"10", "90", "60"}, "goods_coin 90"},
        {"AddExpBookByStaffMinOutPut", {"0.1"}, "goods_ExpBook 5"},
        {"AddAllStaffOutputExpBook", {"0.5"}, "goods_ExpBook 46"},
        {"AddAllStaffOutputExpBookLimited", {"0.5", "1", "20"}, "goods_ExpBook 20"},
        {"AddInBagItemGoods", {"goods_fans", "3"}, "goods_fans 3"},
        {"AddInBagItemGoods", {"goods_fans", "many"}, ""},
        {"AddPotentialByDigAll", {"0.5"}, "goods_Potential 38"},
        {"AddStaffUpStagePropByTaskGame", {"3", "0.5"}, "Materia_Staff_1 3"},
        {"AddCostumePropByGoOutGame", {"3", "0.5"}, "Materia_Char_1 2"},
        {"AddProficiencyPropByPKGame", {"3", "0.5"}, "gameprop_prop_1 2"},
        {"AddCharPropertyBySoloWin", {"3", "0.6"}, "Materia_CharProperty_1 3"},
        {"AddVehicleMaterialsByGoOutGame", {"2", "0.5"}, "Materia_Vehicle_2 2 Materia_Vehicle_1 2"},
        {"nil", {"3"}, ""},
        {"77", {"3"}, ""},
    };
    // With 5 of this material in the bag and none of Materia_Vehicle_2, the scarcer one is
    // expected first, against the order in the traffic table.
    Have("Materia_Vehicle_1", 5);
    for (auto& each : cases) EXPECT_EQ(Goods(each.type, each.values), each.goods) << each.type;

    // As a floating-point product, 500 * 0.1 can lie a hair above 50, and rounding that up would
    // give 51.
    Have("goods_fans", 500);
    EXPECT_EQ(Goods("AddFansByNowAmount", {"0.1", "10", "100"}), "goods_fans 50") << "not 51";
    Have("goods_fans", 5000);
    EXPECT_EQ(Goods("AddFansByNowAmount", {"0.1", "10", "100"}), "goods_fans 100");
    // Level 2 is the last row of the traffic table, so no next level is left whose materials could
    // be given.
    SetVehicleLevel(2);
    EXPECT_EQ(Goods("AddVehicleMaterialsByGoOutGame", {"2", "0.5"}), "") << "there is no better vehicle";
}

TEST_F(AwardTest, WhatWasShownIsWhatComes) {
    // The infos are resolved once, while there are 50 fans: the release is half of them, 25, and
    // stays 25 through the executions below, whatever the bag holds by then.
    auto infos = Resolve("AddInBagItemGoods", {"goods_coin", "5"});
    for (auto& more :
         {Resolve("ReleaseFansByNowAmount", {"0.5", "1", "99"}), Resolve("AddPotentialByDigAll", {"0"})})
        infos.insert(infos.end(), more.begin(), more.end());
    using enum EAwardOrPunishmentAffectType;
    auto execute = &AwardOrPunishmentHelper::ExcuteAwardOrPunishment;
    execute(infos, None, false);
    execute(infos, Award, false);
    EXPECT_EQ(Has("goods_coin"), 105);
    EXPECT_EQ(Has("goods_fans"), 50);
    execute(infos, Punishment, false);
    EXPECT_EQ(Has("goods_fans"), 25);
    // The flag turns the punishment round, so the 25 fans come back.
    execute(infos, Punishment, true);
    EXPECT_EQ(Has("goods_fans"), 50);
    // One less than the 25 to be taken: the punishment is then dropped whole instead of taking
    // what is left.
    Have("goods_fans", 24);
    execute(infos, Punishment, false);
    EXPECT_EQ(Has("goods_fans"), 24) << "more than there is takes nothing";

    // A bare pattern in place of the text lookup shows which value goes where: the item's
    // IconResName in {0}, the amount in {1}.
    Instead texts(Neighbours::GetText,
                  [](std::string_view, Neighbours::Language) { return std::string("{0}+{1}"); });
    AwardOrPunishmentHelper::ShowGetAwardMsg(infos);
    EXPECT_EQ(told, std::vector<std::string>{"Coin+5"}) << "neither punishments nor nothing";
}

}  // namespace
}  // namespace Game
