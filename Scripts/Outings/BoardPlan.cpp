#include "Scripts/Outings/BoardPlan.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Rules/ConsumeHelper.h"

namespace Game {
namespace {

using enum ActivityEnum;
using ExtendMethods::_ToInt;

SeededRandom FreshRandom() {
    return SeededRandom(ExtendMethods::GetRandomSeed());
}

bool IsStep(ActivityEnum kind) {
    return kind == EventForward || kind == EventBackStep;
}

// ---- places

/// Steps keep their distance from other steps, and question marks from their like. Finds and chests may lie
/// next to anything.
bool KeepDistance(ActivityEnum one, ActivityEnum other) {
    return (IsStep(one) && IsStep(other)) || (one == EventRandom && other == EventRandom);
}

struct SquareRange {
    int32_t first, last;

    explicit SquareRange(const EventsItem& rule)
        : first(rule.Range.empty() ? 0 : _ToInt(rule.Range.front())),
          last(rule.Range.empty() ? 0 : _ToInt(rule.Range.back())) {}
    bool Has(int32_t square) const { return first <= square && square <= last; }
};

bool CheckIsMeetFillCond(const BoardPlan& plan, int32_t square, ActivityEnum kind, int64_t interval) {
    if (square <= 0 || plan.contains(square)) return false;
    auto near = plan.lower_bound(int32_t(square - interval - 1)),
         beyond = plan.upper_bound(int32_t(square + interval + 1));
    return std::none_of(near, beyond, [&](auto& other) { return KeepDistance(kind, other.second.kind); });
}

/// A square for one more event of the rule, or 0 when there is no room. From a place drawn by chance it looks
/// onwards to the end of the range, then from its beginning.
int32_t GetAIndex(const BoardPlan& plan, const EventsItem& rule, ActivityEnum kind) {
    const SquareRange range(rule);
    const int32_t drawn = FreshRandom().Next(range.first, range.last);
    for (int32_t square = drawn; square <= range.last; square++)
        if (CheckIsMeetFillCond(plan, square, kind, rule.Interval)) return square;
    for (int32_t square = range.first; square < drawn; square++)
        if (CheckIsMeetFillCond(plan, square, kind, rule.Interval)) return square;
    return 0;
}

/// "2,4": from two to four.
int32_t DrawSteps(const std::string& range) {
    return FreshRandom().Next(_ToInt(ExtendMethods::_SubString(range, ',')),
                              _ToInt(ExtendMethods::_SplitLast(range, ',')) + 1);
}

void Place(BoardPlan& plan, const ActivityMapCfgItem& map, const EventsItem& rule, ActivityEnum kind,
           int32_t squares) {
    const int32_t square = GetAIndex(plan, rule, kind);
    if (square == 0) return;
    EventGridInfo info{kind, &rule};
    // No step leads beyond the ends of the road.
    if (kind == EventForward) info.steps = std::min(DrawSteps(rule.ExtraValue1), squares - square);
    if (kind == EventBackStep) info.steps = std::min(DrawSteps(rule.ExtraValue1), square - 1);
    if (kind == EventRandom)
        if (auto* event = ExtendMethods::_GetRandElement(ListOf<RandomEventsItem>(map.RandomEvents)))
            info.randomEventId = event->ID;
    plan[square] = std::move(info);
}

// ---- question marks

/// The first one on the road is never bad luck, as long as the board knows anything else.
void SpareTheFirstOne(BoardPlan& plan, const ActivityMapCfgItem& map) {
    auto first = std::ranges::find(plan, EventRandom, [](auto& each) { return each.second.kind; });
    if (first == plan.end()) return;
    std::string& id = first->second.randomEventId;
    std::vector<std::string> lucky;
    for (auto& event : map.RandomEvents)
        if (event.EventType != "EventReduceAction" && event.EventType != "EventAccident" &&
            event.EventType != "EventBackStep")
            lucky.push_back(event.ID);
    if (!lucky.empty() && std::ranges::find(lucky, id) == lucky.end())
        id = ExtendMethods::_GetRandElement(lucky);
}

// ---- finds

int64_t CountOf(const EventsItem& rule, const GoodsItem& award) {
    return int64_t(std::ceil(ExtendMethods::_ToFloat(rule.ExtraValue1) * float(award.GoodsCount)));
}

/// How much of some goods is usual for finds around the square.
int64_t FindTargetRangeCoinOrFansData(const ActivityMapCfgItem& map, int32_t square,
                                      const std::string& goodsId, const EventsItem& rule) {
    int64_t elsewhere = 1;
    for (auto& each : map.Events) {
        auto award = std::ranges::find(each.Awards, goodsId, &GoodsItem::GoodsID);
        // What lies in chests says nothing of finds on the road.
        if (each.Type != ToText(EventAward) || award == each.Awards.end()) continue;
        const int64_t count = CountOf(each, *award);
        if (SquareRange(each).Has(square)) return count;
        if (elsewhere == 1) elsewhere = count;
    }
    if (elsewhere != 1 || rule.Awards.empty()) return elsewhere;
    return CountOf(rule, rule.Awards.front());
}

/// Beginners can't use what their skills would take: they find fans and coins instead, in turn.
void LayOutFinds(BoardPlan& plan, const ActivityMapCfgItem& map) {
    constexpr int64_t FansOfBeginners = 999;
    const bool isBeginner = Bag::Fans().Count() <= FansOfBeginners;
    bool isFansTurn = true;
    for (auto& [square, info] : plan) {
        if (info.kind != EventAward) continue;
        auto* drawn = ExtendMethods::_GetRandElement(ListOf<GoodsItem>(info.eventsItem->Awards));
        if (!drawn) continue;
        GoodsItem find = *drawn;
        find.GoodsCount = CountOf(*info.eventsItem, *drawn);
        if (isBeginner && find.GoodsID.starts_with("Materia_CharProperty")) {
            find.GoodsID = std::exchange(isFansTurn, !isFansTurn) ? GoodsID::ID_Fans : GoodsID::ID_Coin;
            find.GoodsCount = FindTargetRangeCoinOrFansData(map, square, find.GoodsID, *info.eventsItem);
        }
        info.goodsItems = {find};
    }
}

}  // namespace

BoardPlan PlanBoard(const ActivityMapCfgItem& map, int32_t squares) {
    BoardPlan plan;
    for (auto& rule : map.Events) {
        auto kind = FromText<ActivityEnum>(rule.Type);
        // All others happen on question marks only.
        if (!kind || *kind == EventFans || *kind > EventRandom) continue;
        for (int64_t i = 0; i < rule.Amount; i++) Place(plan, map, rule, *kind, squares);
    }
    plan.erase(plan.upper_bound(squares), plan.end());
    std::erase_if(plan, [](auto& each) { return IsStep(each.second.kind) && each.second.steps <= 0; });
    SpareTheFirstOne(plan, map);
    LayOutFinds(plan, map);
    return plan;
}

}  // namespace Game
