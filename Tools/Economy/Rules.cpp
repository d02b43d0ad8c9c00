/*
 * Checks conditions from table rows against the state of a career and keeps the tallies that
 * missions are measured by. Holds and Progress read much of that state directly. The rest of
 * Progress comes from three tallies that Get and Count raise side by side, so income and actions
 * have to go through those two to be noticed. Coins are treated apart from other goods: CanPay can
 * leave them out and Pay always does, which lets a caller take them separately.
 */
#include "Tools/Economy/Career.h"

#include <algorithm>

#include "Tools/Economy/Cells.h"

namespace Economy {

// An empty kind holds, so a row without a condition is open. A kind with no line here fails, so a
// new condition in the tables keeps its row shut until it is added. The kind decides whether the
// first value is an ID or a threshold.
bool Career::Holds(const std::string& kind, const Values& values) const {
    const std::string first = values.empty() ? "" : values[0], second = values.size() > 1 ? values[1] : "";
    // Text that does not begin with a number gives 0, and so does a missing value, so a threshold
    // left out is met by a count of zero.
    const auto number = [](const std::string& text) { return std::atoll(text.c_str()); };
    const auto game = games.find(first);
    const auto worker = staff.find(first);
    const auto skill = skills.find(first);
    const auto isFull = [&](const char* table, size_t owned) { return owned >= book.Rows(table).size(); };
    if (kind.empty()) return true;
    if (kind == "NeedCoins") return Has("goods_coin") >= number(first);
    if (kind == "NeedFans") return Has("goods_fans") >= number(first);
    if (kind == "NeedBuyLiveRoomEquip") return furniture.contains(first);
    if (kind == "NeedGameAmount") return GamesReady() >= number(first);
    if (kind == "NeedBuyGameAmount") return int64_t(games.size()) >= number(first);
    if (kind == "NeedTrophyAmount") return Trophies() >= number(first);
    if (kind == "NeedStudioStaffLevel")
        return worker != staff.end() && worker->second.level >= number(second);
    if (kind == "NeedCharacterPropLevel") return skill != skills.end() && skill->second >= number(second);
    if (kind == "NeedSignPlatform") return ranks.contains(first);
    // A smaller rank is better. The check for the key comes first because at() throws for a
    // platform without a rank.
    if (kind == "NeedPlatformTopX") return ranks.contains(first) && ranks.at(first) <= number(second);
    if (kind == "NeedLiveGameCount") return game != games.end() && game->second.lives >= number(second);
    if (kind == "NeedGameAudMaxAmount")
        return game != games.end() && game->second.bestAudience >= number(second);
    // Rows of this kind must carry three values, game, style and rounds, since the third is read
    // directly once the style is found.
    if (kind == "NeedLiveGameByStyleXRound")
        return game != games.end() && game->second.styles.contains(second) &&
               game->second.styles.at(second) >= std::stoi(values[2]);
    if (kind == "NeedWeatherStream")
        return game != games.end() && game->second.lives >= 15;  // the weather comes round
    if (kind == "NeedVehicleLevel") return vehicle >= number(first);
    if (kind == "NeedVehicleMaxed") return isFull("GoOutTrafficCfgs", vehicle);
    if (kind == "NeedSystemUnlock") return open.contains(first);
    if (kind == "NeedBuyAllGames") return isFull("LiveGameCfgs", games.size());
    if (kind == "NeedBuyAllLiveEquip") return isFull("LiveRoomEquipCfgs", furniture.size());
    // Those with whom all was said come without being asked.
    if (kind == "NeedWithFriend")
        return friends.contains(first) &&
               friends.at(first) >= int(List(Row("FriendCfgs", first), "ChatList").size());
    if (kind == "NeedDressBySex" || kind == "NeedDress") return costumes.contains(first);
    return false;
}

// An empty list holds. A condition without "Value" is checked with no values instead of throwing.
bool Career::AllHold(const Json& row, const char* list) const {
    return std::ranges::all_of(List(row, list), [&](const Json& one) {
        return Holds(Text(one, "Type"), one.value("Value", Values()));
    });
}

double Career::CoinsIn(const Json& costs) const {
    for (const auto& cost : costs)
        if (Text(cost, "GoodsID") == "goods_coin") return Number(cost, "GoodsCount");
    return 0;
}

// With withoutCoins, coin entries pass unchecked, so that Buy can weigh the price itself. Entries
// are compared with the bag one by one, not summed.
bool Career::CanPay(const Json& costs, bool withoutCoins) const {
    return std::ranges::all_of(costs, [&](const Json& cost) {
        return (withoutCoins && Text(cost, "GoodsID") == "goods_coin") ||
               Has(Text(cost, "GoodsID")) >= Whole(cost, "GoodsCount");
    });
}

// Does not check the bag, so CanPay has to come first where the goods may be short.
void Career::Pay(const Json& costs) {
    for (const auto& cost : costs)
        if (Text(cost, "GoodsID") != "goods_coin") Get(Text(cost, "GoodsID"), -Number(cost, "GoodsCount"));
}

// A negative amount is spending: it changes the bag and returns before the tallies, so what was
// earned never shrinks. Amounts are rounded, halves away from zero: 2.5 adds 3 and -2.5 takes 3.
void Career::Get(const std::string& goods, double amount, const char* source) {
    bag[goods] += std::llround(amount);
    if (amount <= 0) return;
    if (goods == "goods_coin") coinsFrom[source] += std::llround(amount);
    for (auto* counts : {&done, &doneToday, &doneInMission}) {
        if (goods == "goods_coin") (*counts)["GetMoney"] += std::llround(amount);
        if (goods == "goods_fans") (*counts)["GetFans"] += std::llround(amount);
    }
}

void Career::GetAll(const Json& goods) {
    for (const auto& one : goods) Get(Text(one, "GoodsID"), Number(one, "GoodsCount"));
}

// With a target two keys rise: "PurchaseGame" and "PurchaseGame x" for target x. Progress can then
// ask for any game or for that one.
void Career::Count(const std::string& action, const std::string& target, int64_t by) {
    for (auto* counts : {&done, &doneToday, &doneInMission}) {
        (*counts)[action] += by;
        if (!target.empty()) (*counts)[action + " " + target] += by;
    }
}

// Actions answered from state ignore counts, so what was owned before a mission began still helps
// it. The others are looked up in the tally passed in.
int64_t Career::Progress(const Json& row, const std::map<std::string, int64_t>& counts) const {
    const std::string action = Text(row, "ActionType"), target = Text(row, "Value2");
    if (action == "OwnGamesCount") return GamesReady();
    if (action == "OwnDecCount") return furniture.size();
    if (action == "OwnFriendCount") return friends.size();
    if (action == "OwnHardcoreFanCount") return fans.size();
    if (action == "OwnFriendPhotoCount")
        return std::ranges::count_if(friends, [](auto& one) { return one.second > 1; });
    if (action == "SignPlatform") return ranks.contains(target);
    if (action == "PlatformTopX") return ranks.contains(target) && ranks.at(target) <= Number(row, "Value3");
    if (action == "SystemUnlock") return open.contains(target);
    if (action == "UpTrafficToXLv") return vehicle;
    if (action == "UpStaffToXLv") return staff.contains(target) ? staff.at(target).level : 0;
    if (action == "UpdateTargetGame") return games.contains(target) ? games.at(target).level : 0;
    if (action == "CharacterAttrUp") return skills.contains(target) ? skills.at(target) : 0;
    // Reads the career tally whichever counts were passed.
    if (action == "LiveScore") return done.contains("score") ? done.at("score") : 0;
    if (action == "PurchaseGame") return games.contains(target);
    if (action == "PurchaseDec" && furniture.contains(target)) return 1;
    const auto found = counts.find(target.empty() ? action : action + " " + target);
    return found == counts.end() ? 0 : found->second;
}

// CheckUnlocks reports the same outing again on each call while its conditions hold, so the diary
// receives repeats.
void Career::Reach(const std::string& kind, const std::string& id, const std::string& name) {
    diary.Reach({kind, id, name, day, MinutesPlayed()});
}

}  // namespace Economy
