/*
 * Fixes the draws of the random source so that ranges, picks, weights and shuffles give exact
 * results, and then checks list helpers that involve no chance. A Held object supplies shares from
 * 0 to 1 to Engine::Random while it lives, and the helpers turn each share into a value or a
 * place. Where no draws are held, the tests assert only what is true for each possible outcome,
 * such as a size or the set of items.
 */
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/MathTools.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"

namespace Game {
namespace {
using namespace ExtendMethods;
using Engine::Random::Held;
using Ints = std::vector<int>;

// Has the one method that the weighted picks ask of an item; they take such items by value or by
// pointer.
struct Weighted {
    int weight;
    char name;
    int32_t GetWeight() const { return weight; }
};

TEST(RandomTest, RangesHaveTheirEnds) {
    {
        // The single share serves all draws in this scope. Even a share of 1 must stay below the
        // upper end of an int range, while a float range includes its end.
        Held top({1});
        EXPECT_EQ(Engine::Random::Range(3, 10), 9);
        // The width of this range does not fit into an int32.
        EXPECT_EQ(Engine::Random::Range(INT32_MIN, INT32_MAX), INT32_MAX - 1);
        EXPECT_EQ(Engine::Random::Range(0.1f, 0.7f), 0.7f);
        EXPECT_LT(Engine::SeededRandom(1).NextDouble(), 1);
        EXPECT_EQ(Engine::Random::Range(5, 2), 5);
    }
    for (int i = 0; i < 7; i++) {
        Held share({i / 7.0});
        // Rounding in i / 7.0 must not drop a value into the place before it.
        EXPECT_EQ(Engine::Random::Range(0, 7), i);
    }
    EXPECT_EQ(Engine::SeededRandom(5).Next(1000), Engine::SeededRandom(5).Next(1000));
}

TEST(RandomTest, SeveralPicksDiffer) {
    EXPECT_EQ(_GetRandElement(Ints{}), 0);
    EXPECT_EQ(_GetRandElement(Ints{4}), 4);
    {
        Held draws({0.5, 0.5, 0.5, 0});  // the third place, then the next free one, then those before
        // Asking for 9 of 4 gives all four. Three draws hit index 2: the first takes 3, the second
        // moves on to 4, the third wraps round to 1. The draw of 0 then finds 1 taken and gives 2.
        EXPECT_EQ(_GetRandElement(Ints{1, 2, 3, 4}, 9), (Ints{3, 4, 1, 2}));
    }
    // Equal values count as one, so the result can be shorter than asked for.
    EXPECT_EQ(_GetRandElement(Ints{1, 1, 1}, 3), Ints{1});
    Ints source{1, 2, 3};
    Ints picked = _GetRandElementAndRemove(source, 2);
    EXPECT_EQ(picked.size(), 2u);
    // The picked items and the one left over must together be the whole source.
    EXPECT_EQ(std::set<int>({picked[0], picked[1], source.at(0)}), (std::set<int>{1, 2, 3}));
}

TEST(RandomTest, TheHeaviestSumWinsAndOfEqualsTheFirst) {
    std::vector<Weighted> equal{{0, 'a'}, {0, 'b'}}, uneven{{1, 'a'}, {0, 'b'}};
    int wins = 0, unevenWins = 0;
    // Bonuses 0 and 1, then 0, 1 and 2: all that there are.
    for (double a : {0., 0.5})
        for (double b : {0., 0.5}) {
            // The first draw is the bonus of a, the second that of b. With equal weights b wins
            // only with bonus 1 against 0, one case in four.
            Held draws({a, b});
            wins += _GetRandElementByWeight(equal).name == 'b';
        }
    for (double a : {0., 0.34, 0.67})
        for (double b : {0., 0.34, 0.67}) {
            // Here a starts one ahead, so b needs bonus 2 against 0; with 1 against 0 the sums are
            // equal and a wins. That is one case in nine.
            Held draws({a, b});
            unevenWins += _GetRandElementByWeight(uneven).name == 'b';
        }
    EXPECT_EQ(wins, 1);
    EXPECT_EQ(unevenWins, 1);
    std::vector<const Weighted*> pointers{&equal[0], &equal[1]};
    EXPECT_EQ(_GetRandElementByWeightAndRemove(pointers, 5).size(), 2u);
    EXPECT_EQ(_GetRandElementByWeight(std::vector<const Weighted*>{}), nullptr);
}

TEST(RandomTest, ReadsRangesFromTexts) {
    Held top({1});
    // The ends may come in either order and are cut to ints first: from 3 up to but not including
    // 9, the top share gives 8.
    EXPECT_EQ(_RandStr2Int({"9.7", "3"}), 8);
    EXPECT_EQ(_RandStr2Float({"4", "4"}), 4);
    EXPECT_EQ(EngineExtensions::ToRandomValue(std::vector<std::string>{"2", "5"}), 6);
    // The newer Held takes over while the older one still lives.
    Held bottom({0});
    EXPECT_EQ(EngineExtensions::ToRandomValue(std::vector<int64_t>{2, 5}), 2);
    // A float cannot hold this odd number, so a detour through float would change it.
    EXPECT_EQ(EngineExtensions::ToRandomValue(std::vector<int64_t>{20000001, 20000001}), 20000001);
    EXPECT_THROW(_RandStr2Int({"1"}), std::out_of_range);
}

TEST(RandomTest, TwoShuffledItemsChangePlaces) {
    Ints two{1, 2}, one{1};
    EngineExtensions::RandomSortList(two);
    EngineExtensions::RandomSortList(one);
    // No draws are held: two items must change places whatever is drawn.
    EXPECT_EQ(two, (Ints{2, 1}));
    EXPECT_EQ(one, Ints{1});
}

// Allows its key twice at most in a limited choice.
struct Limited : DefaultWeight {
    std::string GetKey() const { return "k"; }
    int32_t GetMax() const { return 2; }
};

TEST(RandomTest, DrawsByShare) {
    DefaultWeight one{1}, none{0}, last{1};
    std::vector<DefaultWeight*> list{&one, &none, &last};
    MathTools::Simulation(1);  // the first use seeds the source
    // The weights 1, 0 and 1 add up to 2. Share 0.49 lands at 0.98, within the first; 0.5 lands
    // exactly on 1 and must skip the item without weight; 1.0 must not run past the end.
    for (auto [share, expected] : {std::pair(0.0, &one), {0.49, &one}, {0.5, &last}, {1.0, &last}}) {
        Held draw({share});
        EXPECT_EQ(MathTools::ChooseDataByWeight(list), expected) << share;
    }
    EXPECT_THROW(MathTools::ChooseDataByWeight(std::vector<DefaultWeight*>{}), std::invalid_argument);
    EXPECT_EQ(MathTools::ChooseDataByWeight(list, 3), list);
    EXPECT_EQ(MathTools::ChooseDataByWeight(list, 2).size(), 2u);
    // The same pointer may be chosen more than once here, unlike equal values in _GetRandElement.
    EXPECT_EQ(MathTools::ChooseDataByWeight(std::vector<DefaultWeight*>{&one, &one, &one}, 2).size(), 2u);

    Limited limited{{5}};
    std::vector<Limited*> result;
    // False tells that fewer were found than asked for, but the result still holds the two that
    // the limit allows.
    EXPECT_FALSE(MathTools::ChooseDataByWeightAndLimit(std::vector<Limited*>{&limited}, 5, result));
    EXPECT_EQ(result, (std::vector<Limited*>{&limited, &limited}));
    EXPECT_TRUE(MathTools::ChooseDataByWeightAndLimit(std::vector<Limited*>{&limited}, 1, result));
    EXPECT_EQ(MathTools::RandSelect(Ints{1, 2}, 5), (Ints{1, 2}));
    EXPECT_EQ(MathTools::RandSelect(Ints{1, 2, 3}, 2).size(), 2u);
}

TEST(ListsTest, CutsPagesAndFindsPlaces) {
    Ints seven{1, 2, 3, 4, 5, 6, 7};
    EXPECT_EQ(_CastSplit(seven, 3), (std::vector<Ints>{{1, 2, 3}, {4, 5, 6}, {7}}));
    EXPECT_EQ(_CastSplit(seven, 7).size(), 1u);
    EXPECT_EQ(_CastSplit(Ints{1, 2}, 1).size(), 2u);
    // An empty list gives one empty page and not zero pages.
    EXPECT_EQ(_CastSplit(Ints{}, 3), std::vector<Ints>{{}});
    EXPECT_EQ(_GetElementFromIndex(seven, 2, 3), Ints{7});
    EXPECT_EQ(_GetElementFromIndex(seven, 9, 3), Ints{});
    auto self = [](int each) { return each; };
    // The place is that of the first item not below the given one, or the size if there is none.
    for (auto [item, place] : {std::pair(0, 0), {1, 0}, {4, 3}, {9, 7}})
        EXPECT_EQ(_GetIndex(seven, item, self), place);
    auto isLess = [](int a, int b) { return a < b; };
    EXPECT_EQ(_Next(seven, 3, isLess), 4);
    // Past the greatest item, the last one is returned.
    EXPECT_EQ(_Next(seven, 9, isLess), 7);
    std::map<std::string, int> map{{"a", 1}};
    // The fallback is not stored; otherwise the next call would find 3 and not make 2.
    EXPECT_EQ(_TryGetValueSafely(map, "b", 3), 3);
    EXPECT_EQ(_TryGetOrNewDicValue(map, "b", [] { return 2; }), 2);
    EXPECT_EQ(_ToList(map), (Ints{1, 2}));
}

TEST(ListsTest, SortsTheSameWayEveryTime) {
    using Row = std::pair<float, char>;
    // Keys that differ by a tiny amount count as equal, so 1.0000005 stays before 1. In the last
    // case the step of two swaps a with c, giving c, b, a, d, and the step of one leaves the equal
    // b and a as they are.
    auto sorted = [](std::vector<Row> rows) {
        std::string names;
        for (auto& row : _OrderBy(rows, [](const Row& each) { return each.first; })) names += row.second;
        return names;
    };
    EXPECT_EQ(sorted({{1.0000005f, 'a'}, {1, 'b'}}), "ab");
    EXPECT_EQ(sorted({{2, 'a'}, {1, 'b'}}), "ba");
    // Not stable: the wide steps come first.
    EXPECT_EQ(sorted({{2, 'a'}, {2, 'b'}, {1, 'c'}, {3, 'd'}}), "cbad");
}

}  // namespace
}  // namespace Game
