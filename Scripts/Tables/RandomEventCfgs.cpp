/*
 * Picks the random event that comes next and how a choice in it ends. The pickers for the three
 * types hand their type and its last event to RandomByWeightGetACfg, which filters, avoids a
 * repeat and draws by weight; door events try the first-time list before that. Later the IDs of
 * event and option lead to a result. What is returned points into the table's rows.
 */
#include "Scripts/Tables/RandomEventCfgs.h"

#include <algorithm>

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(RandomEventCfgs)

const RandomEventOptionsResult* RandomEventOptions::RandomByWeightGetAResult() const {
    // The empty list is caught first, since it has no place to index.
    return Result.empty() ? nullptr : &Result[ExtendMethods::PlaceByWeight(Result)];
}

const RandomEventOptions* RandomEventCfgsItem::GetOptionById(const std::string& cfgOptionId) const {
    for (auto& option : Options)
        if (option.ID == cfgOptionId) return &option;
    return nullptr;
}

const RandomEventCfgsItem* RandomEventCfgs::RandomByWeightGetACfg(const std::string& type,
                                                                  const std::string& lastId) const {
    Events events = ExtendMethods::_Where(
        ExtendMethods::_TryGetValueSafely(randomEventCfgD, type), [&](const RandomEventCfgsItem* event) {
            // Every Unlock condition must hold, but an event is out only once all of its Invalid
            // conditions hold: with one of two met it still comes. An empty Invalid list needs its
            // own test, or having nothing unmet would count as out.
            return Neighbours::MayEventCome(event->ID) && !Neighbours::FirstUnmet(event->Unlock) &&
                   (event->Invalid.empty() || Neighbours::FirstUnmet(event->Invalid));
        });
    if (events.size() == 1) Log::i("类型为:" + type + "的事件池中只剩一个可用事件了");
    // From A and B with A last, only B is left; from A alone, A comes again.
    if (events.size() > 1) {
        auto last =
            std::find_if(events.begin(), events.end(), [&](auto* event) { return event->ID == lastId; });
        if (last != events.end()) events.erase(last);
    }
    return ExtendMethods::_GetRandElementByWeight(events);
}

const RandomEventCfgsItem* RandomEventCfgs::RandomByWeightGetANoBodyRandomEventCfg() const {
    Events first =
        ExtendMethods::_Select(Neighbours::FirstTimesEvents(), [this](auto& id) { return GetDataById(id); });
    if (first.empty()) return RandomByWeightGetACfg("NoBodyEvent", Neighbours::LastEvent("NoBodyEvent"));
    // Only Unlock is asked here, not Invalid or MayEventCome. If all are still locked the answer
    // is null, and the ordinary pool is not tried.
    return ExtendMethods::_GetRandElement(
        ExtendMethods::_Where(first, [](auto* event) { return !Neighbours::FirstUnmet(event->Unlock); }));
}

const RandomEventCfgsItem* RandomEventCfgs::RandomByWeightGetABodyRandomEventCfg() const {
    return RandomByWeightGetACfg("BodyEvent", Neighbours::LastEvent("BodyEvent"));
}

const RandomEventCfgsItem* RandomEventCfgs::RandomByWeightGetASpecialRandomEventCfg() const {
    return RandomByWeightGetACfg("SpecialEvent", Neighbours::LastEvent("SpecialEvent"));
}

const RandomEventOptionsResult* RandomEventCfgs::RandomByWeightGetAResult(
    const std::string& cfgId, const std::string& cfgOptionId) const {
    auto* event = GetDataById(cfgId);
    auto* option = event ? event->GetOptionById(cfgOptionId) : nullptr;
    return option ? option->RandomByWeightGetAResult() : nullptr;
}

const RandomEventOptionsResult* RandomEventCfgs::FirstResult(const std::string& id) const {
    auto* event = GetDataById(id);
    // The checks run from left to right, so front() is not called on an empty list.
    bool hasResult = event && !event->Options.empty() && !event->Options.front().Result.empty();
    return hasResult ? &event->Options.front().Result.front() : nullptr;
}

}  // namespace Game
