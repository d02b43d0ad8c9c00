/*
 * Plans boards with PlanBoard and checks the result against the rows they were planned from. The
 * number of fans in the bag is shared state that PlanBoard depends on, so each test sets it before
 * planning. The first test goes through every configured map, the second through a small map made
 * by hand whose finds can be worked out on paper.
 */
#include "Scripts/Outings/BoardPlan.h"

#include <gmock/gmock.h>

#include "Scripts/Records/InBagItemUserData.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

using enum ActivityEnum;

struct BoardPlanTest : testing::Test {
    PlayedGame game;
    static constexpr int32_t Squares = 30;
    void SetFans(int64_t fans) { GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_fans", fans); }
};

TEST_F(BoardPlanTest, KeepsItsRulesOnEveryBoard) {
    SetFans(1000);
    for (auto* map : GameDataMgr::ActivityMapCfg->GetListCopy())
        for (int time = 0; time < 30; time++) {
            // Planned afresh on each pass, so the rules must hold for repeated plans of the same
            // map.
            BoardPlan plan = PlanBoard(*map, Squares);
            EXPECT_GT(plan.size(), 20u) << map->ID;
            // Far enough below the road that the first gap passes: square 1 gives 101. A negative
            // lastQuestion also marks that no question has come yet.
            int32_t lastStep = -100, lastQuestion = -100;
            for (auto& [square, info] : plan) {
                EXPECT_GE(square, std::stoi(info.eventsItem->Range.front()));
                EXPECT_LE(square, std::stoi(info.eventsItem->Range.back()));
                const int32_t interval = int32_t(info.eventsItem->Interval);
                if (info.kind == EventForward || info.kind == EventBackStep) {
                    // Exchange hands back the previous square while storing this one, so squares
                    // must come in rising order. With an interval of 2 the gap must be over 3:
                    // after square 5, the next is 9 or later. Forward and back squares share this
                    // gap.
                    EXPECT_GT(square - std::exchange(lastStep, square), interval + 1);
                    const int32_t end = info.kind == EventForward ? square + info.steps : square - info.steps;
                    EXPECT_THAT(end, testing::AllOf(testing::Ge(1), testing::Le(Squares)));
                    EXPECT_NE(end, square);
                }
                if (info.kind == EventRandom) {
                    // Read before the exchange below overwrites lastQuestion.
                    const bool isFirst = lastQuestion < 0;
                    EXPECT_GT(square - std::exchange(lastQuestion, square), interval + 1);
                    auto event =
                        std::ranges::find(map->RandomEvents, info.randomEventId, &RandomEventsItem::ID);
                    // Stops here, as the event is dereferenced next.
                    ASSERT_NE(event, map->RandomEvents.end());
                    if (isFirst) {
                        EXPECT_THAT(event->EventType,
                                    testing::AnyOf("EventAward", "EventFans", "EventAddAction"));
                    }
                }
                if (info.kind == EventAward) {
                    ASSERT_EQ(info.goodsItems.size(), 1u);
                    EXPECT_GT(info.goodsItems.front().GoodsCount, 0);
                }
            }
        }
}

/// A road of five squares with a find on each, and a chest whose coins have nothing to do with them.
TEST_F(BoardPlanTest, BeginnersFindFansAndCoinsInsteadOfWhatRaisesSkills) {
    auto goods = [](const char* id, int64_t count) {
        GoodsItem item;
        item.GoodsID = id;
        item.GoodsCount = count;
        return item;
    };
    ActivityMapCfgItem map;
    map.Events = {
        {.Type = "EventBox1", .Amount = 1, .Range = {"9", "9"}, .Awards = {goods("goods_coin", 900)}},
        {.Type = "EventAward",
         .Amount = 2,
         .Range = {"1", "2"},
         .ExtraValue1 = "1.5",
         .Awards = {goods("Materia_CharProperty_PC", 1)}},
        {.Type = "EventAward",
         .Amount = 2,
         .Range = {"3", "4"},
         .ExtraValue1 = "2",
         .Awards = {goods("Materia_CharProperty_PC", 3)}},
        {.Type = "EventAward",
         .Amount = 0,
         .Range = {"1", "3"},
         .ExtraValue1 = "1.5",
         .Awards = {goods("goods_fans", 15), goods("goods_coin", 301)}}};
    auto finds = [&] {
        std::string all;
        // Keeps what follows the last underscore, so "Materia_CharProperty_PC" with 2 becomes "PC2
        // ".
        for (auto& [square, info] : PlanBoard(map, 8))
            for (auto& find : info.goodsItems)
                all +=
                    find.GoodsID.substr(find.GoodsID.rfind('_') + 1) + std::to_string(find.GoodsCount) + " ";
        return all;
    };
    SetFans(999);
    // 15 and 301 times 1.5 are 22.5 and 451.5, rounded up. Squares 3 and 4 also get 1.5 and not
    // their own 2, so the factor comes with the row that holds the fans and coins.
    EXPECT_EQ(finds(), "fans23 coin452 fans23 coin452 ");
    SetFans(1000);
    // From 1000 fans on, the rows give their own goods: 1 times 1.5 rounds to 2, and 3 times 2 is
    // 6.
    EXPECT_EQ(finds(), "PC2 PC2 PC6 PC6 ");
}

}  // namespace
}  // namespace Game
