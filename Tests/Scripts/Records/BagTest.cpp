/*
 * Checks how the bag keeps amounts, first through the record itself and then through the Bag front
 * for everyday use. Both work on the same stored amounts but obey different limits. A small table
 * made for the test supplies the starting amounts, and a listener counts the changes that are
 * told.
 */
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Tables/GoodsItem.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

struct BagTest : DataTest {
    // TotalCount limits what the record stores, while MaxNumber limits additions made through Bag.
    // A row without one of them has no such limit.
    InBagItemCfgs& table = Table(GameDataMgr::InBagItemCfgs, R"([
        {"ID": "goods_coin", "DefaultAmount": 95, "TotalCount": 100, "ItemType": "Currency"},
        {"ID": "goods_power", "DefaultAmount": 10, "MaxNumber": 20},
        {"ID": "gameprop_1"}, {"ID": "gameprop_2"}])");
    InBagItemUserData& bag = New(GameDataMgr::_InBagItemUserData);
    Heard<OnBagGoodsItemCountChangedArgs> changed{MEventType::OnBagGoodsItemCountChangedArgs};
};

TEST_F(BagTest, ChangesWhollyOrNotAtAll) {
    // 95 and 10 would be 105, over the 100 allowed, so nothing is added.
    EXPECT_FALSE(bag.AddItem("goods_coin", 10)) << "not cut at the limit";
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 95);
    EXPECT_TRUE(bag.AddItem("goods_coin", -5)) << "signs don't matter";
    // Adding nothing succeeds but is not told, so the count below stays at one.
    EXPECT_TRUE(bag.AddItem("goods_coin", 0));
    EXPECT_EQ(changed.times, 1);

    int64_t missing = 0;
    EXPECT_FALSE(bag.CheckConsum("goods_coin", 130, &missing));
    // 130 wanted less the 100 held.
    EXPECT_EQ(missing, 30);
    EXPECT_FALSE(bag.ReleaseItem("goods_coin", 101));
    EXPECT_TRUE(bag.ReleaseItem("goods_coin", 100));
    EXPECT_EQ(changed.last->pre, 100);
    EXPECT_EQ(changed.last->now, 0);
    EXPECT_TRUE(bag.ForceSetItemAmount("goods_coin", 0));
    EXPECT_EQ(changed.times, 3) << "a forced amount is told also when it is the same";
    EXPECT_FALSE(bag.ForceSetItemAmount("goods_coin", 101));
    EXPECT_EQ(Reloaded(bag)->Items["goods_coin"].BagItemType, EInBagItemType::Currency);
}

TEST_F(BagTest, PaysListsUntilTheFirstThatIsShort) {
    GoodsItem coins, power;
    coins.GoodsID = "goods_coin", coins.GoodsCount = 50;
    power.GoodsID = "goods_power", power.GoodsCount = 11;
    std::string short1;
    // Paid in order: 50 of 95 coins go, then 11 power is more than the 10 held. Callers who need
    // all or nothing must check the list first.
    EXPECT_FALSE(bag.ReleaseItem(std::vector{coins, power}, &short1));
    EXPECT_EQ(short1, "goods_power");
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 45) << "what was paid before stays paid";
    EXPECT_TRUE(bag.CheckConsum(std::vector<GoodsItem>()));
}

TEST_F(BagTest, EverydayUseHasItsOwnLimit) {
    // 10 and 11 pass the limit of 20, while 10 and 10 just reach it.
    EXPECT_FALSE(Bag::Power().Add(11));
    EXPECT_TRUE(Bag::Power().Add(10));
    EXPECT_FALSE(Bag::Power().Add(0)) << "nothing changed";
    EXPECT_TRUE(bag.AddItem("goods_power", 1000)) << "storage has none here";
    EXPECT_TRUE(Bag::Power().Set(3, MathOperator::SetValue));
    EXPECT_EQ(Bag::Power().Count(), 3);
}

TEST_F(BagTest, HoldsSoManyKindsOfGoods) {
    // Set before the first reading, so the coins take the single place and power finds none.
    bag.Capacity = 1;
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 95);
    EXPECT_EQ(bag.GetDataById("goods_power"), nullptr);
    EXPECT_FALSE(bag.AddItem("goods_power", 1));
    bag.Capacity = 100;
    EXPECT_FALSE(bag.AddItem("unknown", 1));
    // The same address twice: the list is kept and not built anew for each call.
    EXPECT_EQ(&table.GetDataByIDPreFix("gameprop_"), &table.GetDataByIDPreFix("gameprop_"));
    EXPECT_EQ(table.GetDataByIDPreFix("gameprop_").size(), 2u);
}

}  // namespace
}  // namespace Game
