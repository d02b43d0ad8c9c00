#include "Tools/Economy/Career.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace Economy {

namespace {

using Tables::Json;

/// A number that the finished tables may hold as text, or leave out when it is 0.
double Number(const Json& row, const char* field) {
    auto found = row.find(field);
    if (found == row.end()) return 0;
    return found->is_string() ? std::atof(found->get_ref<const std::string&>().c_str())
                              : found->get<double>();
}

int64_t Whole(const Json& row, const char* field) {
    return std::llround(Number(row, field));
}

std::string Text(const Json& row, const char* field) {
    return row.value(field, "");
}

const Json& List(const Json& row, const char* field) {
    static const Json none = Json::array();
    auto found = row.find(field);
    return found == row.end() ? none : *found;
}

double At(const Json& values, size_t i) {
    return i < values.size() ? std::atof(values[i].get<std::string>().c_str()) : 0;
}

bool Contains(const Json& range, double value) {
    return value >= At(range, 0) && value <= At(range, 1);
}

const char* const Properties[] = {"Mobile", "PC", "Handheld", "Console"};

}  // namespace

Career::Career(const Tables::Book& book, Habits habits, unsigned seed)
    : book(book), habits(std::move(habits)), random(seed) {
    for (const auto& goods : book.Rows("InBagItemCfgs"))
        bag[Text(goods.data, "ID")] = Whole(goods.data, "DefaultAmount");
    for (const auto& thing : book.Rows("LiveRoomEquipCfgs"))
        if (Whole(thing.data, "IsDefault")) furniture.insert(Text(thing.data, "ID"));
    for (const char* property : Properties) skills[property] = 1;
}

// ---- Time

void Career::PlayDay() {
    StartDay();
    // The comic, the new streamer's looks and the first guide.
    if (day == 1) Pass(420);
    const std::vector<double> first = {habits.firstDay};
    const auto& sessions = day == 1 ? first : habits.sessions;
    const double wake = (day - 1) * 86400. + 9 * 3600;
    for (size_t i = 0; i < sessions.size(); ++i) {
        double start = wake + (i + 1) * 14. * 3600 / (sessions.size() + 1);
        Pass(std::max(0., start - now), false);
        Session(sessions[i]);
    }
}

void Career::StartDay() {
    ++day;
    adsLeft = habits.ads;
    doneToday.clear();
    coinsFrom.clear();
    missions = {"Daily_All"};
    std::vector<std::string> types;
    std::vector<int64_t> weights;
    std::map<std::string, std::vector<std::string>> rows;
    for (const auto& row : book.Rows("DailyMissionCfgs"))
        if (Text(row.data, "ActionType") != "CompleteDailyMission" &&
            Holds(Text(row.data, "UnlockConditionType"), row.data.value("UnlockConditionValue", Values())) &&
            (Text(row.data, "InvalidConditionType").empty() ||
             !Holds(Text(row.data, "InvalidConditionType"),
                    row.data.value("InvalidConditionValue", Values()))))
            rows[Text(row.data, "TypeID")].push_back(Text(row.data, "ID"));
    auto take = [&](const std::string& type) {
        if (!rows[type].empty()) missions.push_back(rows[type][size_t(Random(0, rows[type].size() - 0.001))]);
    };
    for (const auto& type : book.Rows("DailyMissionTypeCfgs")) {
        if (Whole(type.data, "MustAppearCount"))
            take(Text(type.data, "ID"));
        else if (!rows[Text(type.data, "ID")].empty())
            types.push_back(Text(type.data, "ID")), weights.push_back(Whole(type.data, "Weight"));
    }
    while (missions.size() < 6 && !types.empty()) {
        size_t i = Draw(weights);
        take(types[i]);
        types.erase(types.begin() + i);
        weights.erase(weights.begin() + i);
    }
}

void Career::Session(double minutes) {
    const double end = now + minutes * 60;
    while (now < end) {
        Manage();
        if (!Act()) break;
    }
    Manage();
}

void Career::Pass(double seconds, bool isPlaying) {
    now += seconds;
    if (isPlaying) played += seconds;
    const int64_t limit = Whole(Row("InBagItemCfgs", "goods_power"), "MaxNumber");
    const double pause = Number(Setting("Energy"), "PowerCD");
    int64_t& power = bag["goods_power"];
    while (powerStamp + pause <= now) {
        powerStamp += pause;
        if (power < limit) ++power;
    }
}

// ---- Spending

void Career::Manage() {
    const double perMinute = Effects("PlaceAward");
    const int64_t waiting = std::min((now - collected) / 60 * perMinute, Effects("PlaceAwardLimit"));
    if (waiting > perMinute * 5) {
        Get("goods_coin", waiting, "waiting");
        Count("GetLiveRoomPlaceAward", "", waiting);
        collected = now;
    }
    CheckUnlocks();
    LeadStaff();
    while (Buy()) {
        Pass(6);
        CheckUnlocks();
    }
    RaiseSkills();
    ClaimMissions();
}

bool Career::Buy() {
    std::vector<Offer> offers;
    OfferGames(offers);
    OfferThings(offers);
    OfferPeople(offers);
    std::erase_if(offers, [&](const Offer& offer) { return offer.price > Has("goods_coin"); });
    auto best =
        std::ranges::min_element(offers, {}, [](const Offer& offer) { return offer.price * offer.patience; });
    if (best == offers.end()) return false;
    Get("goods_coin", -best->price);
    best->take();
    return true;
}

void Career::OfferGames(std::vector<Offer>& offers) {
    for (const auto& row : book.Rows("LiveGameCfgs")) {
        const std::string id = Text(row.data, "ID");
        const auto owned = games.find(id);
        const int next = owned == games.end() ? 1 : owned->second.level + 1;
        if (next > int(List(row.data, "GameLVs").size()) || (next > 1 && owned->second.ready > now)) continue;
        const Json& level = Level(id, next);
        if (!AllHold(row.data, "Unlock") || !AllHold(level, "LiveLvUpUnlock") ||
            !Holds(Text(level, "ConditionType1"), level.value("ConditionValue1", Values())))
            continue;
        offers.push_back(
            {Number(level, "Price"), next > 1 ? 1.5 : 0.5, [this, id, next, &row, &level] {
                 Game& game = games[id];
                 game.level = next;
                 game.hot += Whole(level, "HotRecovery");
                 const double wait = Number(level, "UpgradeTime");
                 game.ready = now + wait - std::ceil(wait * Effects("ReduceDonwloadGameTime") / 100);
                 Count(next > 1 ? "UpdateGameTimes" : "PurchaseGameTimes");
                 const std::string name = Name(Text(row.data, "NameID"));
                 if (next == 1) {
                     Count("PurchaseGame", id);
                     Reach("game", id, name);
                 } else {
                     Reach("game level", id + " " + std::to_string(next), name + " " + std::to_string(next));
                 }
             }});
    }
}

void Career::OfferThings(std::vector<Offer>& offers) {
    for (const auto& row : book.Rows("LiveRoomEquipCfgs")) {
        const std::string id = Text(row.data, "ID");
        if (furniture.contains(id) || !AllHold(row.data, "Unlocks") || !AllHold(row.data, "BuyConds"))
            continue;
        const Json& costs = List(row.data, "BuyConsums");
        if (!CanPay(costs, true)) continue;
        offers.push_back({CoinsIn(costs), 1, [this, id, &row, &costs] {
                              Pay(costs);
                              furniture.insert(id);
                              Count("PurchaseDec", id);
                              Count("PurchaseDecTimes");
                              Reach("furniture", id, Name(Text(row.data, "NameID")));
                          }});
    }
    for (const auto& row : book.Rows("CostumeCfgs")) {
        const std::string id = Text(row.data, "ID");
        const Json& costs = List(row.data, "CostumeConsumes");
        if (!Whole(row.data, "IsShowStore") || Whole(row.data, "IsDefault") || costumes.contains(id) ||
            !AllHold(row.data, "Unlock") || !CanPay(costs, true))
            continue;
        offers.push_back({Number(row.data, "Price"), 2, [this, id, &row, &costs] {
                              Pay(costs);
                              costumes.insert(id);
                              Count("BuyCharacterSkin", id);
                              Reach("costume", id, Name(Text(row.data, "NameID")));
                          }});
    }
}

void Career::OfferPeople(std::vector<Offer>& offers) {
    const Json& studio = Row("SystemUnlockCfgs", "ViewStudioCondition");
    if (!open.contains("ViewStudioCondition") && Holds(Text(studio, "Type"), studio.at("Value")))
        offers.push_back({Number(studio, "GoodsValue"), 0.3, [this] { Open("ViewStudioCondition"); }});
    if (open.contains("ViewStudioCondition"))
        for (const auto& row : book.Rows("StudioStaffCfgs"))
            if (Worker& worker = staff[Text(row.data, "ID")];
                worker.level == 0 && AllHold(row.data, "Unlock"))
                offers.push_back({Number(row.data["StudioStaffLvs"][0], "Price"), 0.3, [this, &row, &worker] {
                                      worker.level = 1;
                                      Count("PurchaseStaff", Text(row.data, "ID"));
                                      Reach("staff", Text(row.data, "ID"), RoleName(row.data));
                                  }});
    if (open.contains("ButtonCondition_1005"))
        for (const auto& row : book.Rows("FriendCfgs")) {
            const std::string id = Text(row.data, "ID");
            if (friends.contains(id) || !AllHold(row.data, "Unlock") || !AllHold(row.data, "AddFriend"))
                continue;
            const Json& costs = List(row.data, "BuyConsumes");
            offers.push_back({CoinsIn(costs), 0.5, [this, id, &row, &costs] {
                                  Pay(costs);
                                  friends[id] = 0;
                                  Reach("friend", id, RoleName(row.data));
                              }});
        }
    for (const auto& row : book.Rows("GoOutTrafficCfgs")) {
        const Json& costs = List(row.data, "TraffLvConsum");
        if (Whole(row.data, "Level") != vehicle + 1 || !CanPay(costs, true)) continue;
        offers.push_back({CoinsIn(costs), 0.5, [this, &row, &costs] {
                              Pay(costs);
                              ++vehicle;
                              Get("goods_fans", Number(row.data, "AwardFans"));
                              Count("UpdateVehicle");
                              Reach("vehicle", Text(row.data, "ID"), Name(Text(row.data, "NameID")));
                          }});
    }
}

void Career::RaiseSkills() {
    if (!open.contains("ButtonCondition_1002")) return;
    for (bool isRaised = true; isRaised;) {
        isRaised = false;
        // The cheapest first keeps all four at the same height.
        auto lowest = std::ranges::min_element(skills, {}, &std::pair<const std::string, int>::second);
        for (auto& [property, level] : skills) {
            const Json& row = Row("CharacterCfgs", property + "_" + std::to_string(level));
            const Json& costs = List(row, "UpLevelConsum");
            if (costs.empty() || level > lowest->second + 2 || !AllHold(row, "UpLevelCond") || !CanPay(costs))
                continue;
            Pay(costs);
            ++level;
            isRaised = true;
            Count("CharacterAttrUpTimes");
            Count("CharacterAttrUp", property);
            if (level % 5 == 0)
                Reach("skill", property + " " + std::to_string(level), "level " + std::to_string(level));
        }
    }
    const Json& last = book.Rows("ProficiencyCfgs").back().data;
    for (auto& [id, game] : games) {
        // Books go to the games that know least. Some are kept to pay for stages.
        for (const auto& goods : book.Rows("InBagItemCfgs"))
            while (Text(goods.data, "ID").starts_with("gameprop_") && Has(Text(goods.data, "ID")) > 6 &&
                   game.proficiency < Number(last, "EndValue") * 0.98 &&
                   std::ranges::all_of(
                       games, [&](auto& other) { return other.second.proficiency >= game.proficiency; })) {
                const int before = game.proficiency;
                Learn(game, Number(goods.data, "SingleValue"));
                if (game.proficiency == before) break;
                Get(Text(goods.data, "ID"), -1);
                Count("UseProficiencyPropTimes");
            }
    }
}

void Career::Learn(Game& game, double points) {
    for (const auto& row : book.Rows("ProficiencyCfgs")) {
        const int end = Whole(row.data, "EndValue");
        if (game.proficiency > end || game.proficiency < Whole(row.data, "StartValue")) continue;
        Json costs = Json::array();
        for (const std::string cost : List(row.data, "ConsumeInfo"))
            costs.push_back({{"GoodsID", cost.substr(0, cost.find(':'))},
                             {"GoodsCount", std::stoll(cost.substr(cost.find(':') + 1))}});
        if (game.proficiency == end && !costs.empty()) {
            if (!CanPay(costs)) return;
            Pay(costs);
            Get("goods_coin", -CoinsIn(costs));
            ++game.proficiency;
        }
        if (game.proficiency < end) {
            game.proficiency = std::min<int>(end, game.proficiency + points);
            return;
        }
    }
}

void Career::LeadStaff() {
    int64_t& books = bag["goods_ExpBook"];
    for (const auto& row : book.Rows("StudioStaffCfgs")) {
        Worker& worker = staff[Text(row.data, "ID")];
        if (worker.level == 0) continue;
        const Json& levels = row.data["StudioStaffLvs"];
        if (worker.free > 0 && worker.free <= now) {
            Get("goods_ExpBook", Number(levels[worker.level - 1], "TrainAward"));
            worker.free = 0;
            Count("StaffWorkTimes");
        }
        if (worker.level < int(levels.size()) && worker.rested <= now) {
            const Json& next = levels[worker.level];
            Json costs = Json::array();
            for (const auto& cost : List(row.data, "StaffConsumes"))
                if (Whole(cost, "Level") == worker.level + 1) costs.push_back(cost);
            bool isAllowed = books >= Whole(next, "Price") && CanPay(costs);
            for (const auto& condition : List(row.data, "StaffLvConds"))
                if (Whole(condition, "Level") == worker.level + 1)
                    isAllowed &=
                        Holds(Text(condition, "ConditionType"), condition.value("ConditionValue", Values()));
            if (isAllowed) {
                books -= Whole(next, "Price");
                Pay(costs);
                ++worker.level;
                worker.rested = now + Number(next, "UpLevelCD");
                Count("UpdateStaffTimes");
                if (worker.level % 5 == 0)
                    Reach("staff", Text(row.data, "ID") + " " + std::to_string(worker.level),
                          RoleName(row.data) + ", level " + std::to_string(worker.level));
            }
        }
        const Json& level = levels[worker.level - 1];
        if (worker.free == 0 && Has("goods_coin") > 4 * Whole(level, "TrainConsum")) {
            Get("goods_coin", -Number(level, "TrainConsum"));
            worker.free = now + Number(level, "TrainTime");
        }
    }
}

void Career::CheckUnlocks() {
    for (const auto& row : book.Rows("SystemUnlockCfgs"))
        if (Text(row.data, "ID").starts_with("Button") && Holds(Text(row.data, "Type"), row.data.at("Value")))
            Open(Text(row.data, "ID"));
    for (const auto& row : book.Rows("FansCfgs"))
        if (games.contains(Text(row.data, "GameID")) && AllHold(row.data, "Unlocks") &&
            fans.insert(Text(row.data, "GameID")).second)
            Reach("fan", Text(row.data, "ID"), RoleName(row.data));
    if (open.contains("ButtonCondition_1006"))
        for (const auto& row : book.Rows("LivePlatformCfgs"))
            if (const std::string id = Text(row.data, "ID");
                !ranks.contains(id) && AllHold(row.data, "Unlock") && AllHold(row.data, "Signing")) {
                for (const auto& bracket : row.data["Anchor"])
                    ranks[id] = std::max<int>(ranks[id], Whole(bracket, "RankMax"));
                Reach("platform", id, Name(Text(row.data, "NameID")));
            }
    if (open.contains("ButtonCondition_1004"))
        for (const auto& row : book.Rows("GoOutActivityCfgs"))
            if (AllHold(row.data, "Unlock") && Whole(row.data, "Mileage") <= Mileage())
                Reach("outing", Text(row.data, "ID"), Name(Text(row.data, "NameID")));
}

void Career::Open(const std::string& system) {
    if (open.insert(system).second)
        Reach("feature", system, Name(Text(Row("SystemUnlockCfgs", system), "Name")));
}

void Career::ClaimMissions() {
    for (const auto& row : book.Rows("TutorialMissionCfgs"))
        if (Whole(row.data, "Order") == mission && Progress(row.data, done) >= Whole(row.data, "Value1")) {
            ++mission;
            GetAll(List(row.data, "Awards"));
            Reach("mission", Text(row.data, "ID"), Name(Text(row.data, "NameID")));
        }
    for (const auto& row : book.Rows("AchievementCfgs")) {
        const std::string id = Text(row.data, "ID");
        if (achievements.contains(id) || Progress(row.data, done) < Whole(row.data, "Value1")) continue;
        achievements.insert(id);
        Count("CompleteAchievement");
        GetAll(List(row.data, "Awards"));
        Reach("achievement", id, Name(Text(row.data, "NameID")));
    }
    for (std::string& id : missions) {
        if (id.empty()) continue;
        const Json& row = Row("DailyMissionCfgs", id);
        if (Progress(row, doneToday) < Whole(row, "Value1")) continue;
        for (const auto& award : List(row, "Awards"))
            GetAward(Text(award, "AwardType"), award.value("Value", Values()));
        id.clear();
        Count("CompleteDailyMission");
    }
}

// ---- Doing

bool Career::Act() {
    struct Choice {
        bool (Career::*act)();
        const char* name;
        int aDay;
    };
    // Once in a while something else than streaming.
    if (Random(0, 1) < 0.35) {
        std::vector<Choice> choices = {{&Career::Chat, "chat", 3},   {&Career::Battle, "battle", 6},
                                       {&Career::Duel, "duel", 5},   {&Career::GoOut, "outing", 3},
                                       {&Career::Train, "train", 3}, {&Career::Dig, "dig", 4}};
        std::ranges::shuffle(choices, random);
        for (const Choice& choice : choices)
            if (int64_t& count = doneToday[choice.name]; count < choice.aDay && (this->*choice.act)()) {
                ++count;
                return true;
            }
    }
    if (Stream()) return true;
    const Json& energy = Setting("Energy");
    if (adsLeft > 0 && doneToday["power ad"] < Whole(energy, "AdAddPowerTimes") && !games.empty()) {
        --adsLeft;
        ++doneToday["power ad"];
        bag["goods_power"] += Whole(energy, "AdAddPowerValue");
        Pass(35);
        return true;
    }
    return false;
}

bool Career::Stream() {
    // Where the most fans wait: a hot game or a new one. Now and then any game, to win its greatest fan.
    std::string best;
    double most = -1;
    const bool isForFans = Random(0, 1) < 0.3;
    for (auto& [id, game] : games) {
        const double wish = Number(Level(id, game.level), "LiveGetFans") *
                            (game.hot > 0 ? 1 : Number(Setting("Common"), "NoHotGetFansRate")) *
                            (game.lives < 4 ? 2 : 1) * Random(0.6, 1.4) *
                            (isForFans && !fans.contains(id) ? 100 : 1);
        if (game.ready <= now && wish > most) best = id, most = wish;
    }
    if (best.empty()) return false;
    Game& game = games[best];
    const Json &row = Row("LiveGameCfgs", best), &level = Level(best, game.level),
               &common = Setting("Common");
    if (!UsePower(Whole(level, "StrengthConsume"))) return false;

    if (adsLeft > 0 && open.contains("ButtonCondition_1001") && doubleUntil < now &&
        doneToday["double"] < Whole(Setting("LiveGift"), "DoubleAwardTimes")) {
        --adsLeft;
        ++doneToday["double"];
        doubleUntil = now + Number(Setting("LiveGift"), "DoubleAwardDuration");
        Pass(35);
        Count("UseDoubleIncome");
    }
    const std::string style = StyleFor(game, row);
    const Json& perfect = List(row, "PerfectStyle");
    const int fit = std::ranges::any_of(perfect, [&](const Json& one) { return one == style; }) ? 1 : 0;
    const double length = Number(level, "PlayTime");
    Pass(15 + StreamSeconds(row, level));
    if (open.contains("ButtonCondition_1009")) PlayWithViewers();

    const int64_t audience =
        length / 60 * (Number(common, "DefaultAudAddPer") + std::floor(Effects("PerIncreaseAud")));
    Get("goods_coin", TakeGifts(best, level, fit), "gifts");
    Get("goods_coin", std::ceil(audience * Number(common, "AudConvCoinPct") / 10000), "audience");
    Get("goods_fans",
        std::floor(Number(level, "LiveGetFans") * (game.hot > 0 ? 1 : Number(common, "NoHotGetFansRate"))));
    Learn(game, Number(common, "ProficiencyValue"));
    game.hot = std::max<int>(0, game.hot - Whole(common, "GameHotReducePerStream"));
    game.bestAudience = std::max(game.bestAudience, audience);
    ++game.lives;
    ++game.styles[style];
    const int64_t score = Score(row);
    const int before = game.trophies;
    game.trophies = std::ranges::count_if(row["Score"],
                                          [&](const std::string& need) { return score >= std::stoll(need); });
    if (game.trophies > before)
        Reach("trophy", best + " trophy " + std::to_string(game.trophies),
              Name(Text(row, "NameID")) + ", trophy " + std::to_string(game.trophies));
    done["score"] = std::max(done["score"], score);
    for (const char* action : {"LiveTimes", "CompleteLiveTimes"}) Count(action);
    for (const char* action : {"LiveGameComplete", "TotalLiveGameTimes"}) Count(action, best);
    if (!friends.empty() && doneToday["LiveWithFriendTimes"] < 2) Count("LiveWithFriendTimes");
    return true;
}

std::string Career::StyleFor(const Game& game, const Json& row) const {
    int known = 1;
    for (const auto& step : book.Rows("ProficiencyUnlockStyleCfgs"))
        known += game.proficiency >= Whole(step.data, "UnlockStyleValue");
    return known > 1 ? List(row, "PerfectStyle").front().get<std::string>() : "";
}

double Career::StreamSeconds(const Json& game, const Json& level) const {
    const Json &common = Setting("Common"), &barrage = Setting("Barrage"), &gifts = Setting("LiveGift");
    const std::string property = Text(game, "CharacterProp");
    const Json& skill = Row("CharacterCfgs", property + "_" + std::to_string(skills.at(property)));
    const double length = Number(level, "PlayTime"), skip = Number(common, "DecStreamingSec"),
                 cost = Number(common, "ConsumeEnergyPerTap");
    const double perSecond =
        habits.skill * (Number(barrage, "AddEnergyPerBarrage") / Number(level, "BadBarrageInterval") +
                        Number(gifts, "AddEnergyPerTapGift") / Number(gifts, "SpawnGiftInterval"));
    double energy = Number(skill, "DefaultEnergy"), passed = 0, seconds = 0;
    for (; passed < length; ++seconds) {
        const double taps = std::min(energy / cost, 5 * habits.skill), step = 1 + taps * skip;
        energy = std::min(Number(skill, "LiveEnergyLimit"), energy - taps * cost + step * perSecond);
        passed += step;
    }
    return seconds;
}

int64_t Career::TakeGifts(const std::string& gameId, const Json& level, int fit) {
    const Json& settings = Setting("LiveGift");
    std::vector<const Json*> gifts;
    std::vector<int64_t> weights, left;
    for (const auto& row : book.Rows("LiveGiftCfgs"))
        if (Text(row.data, "Type") == "InLive") {
            gifts.push_back(&row.data);
            weights.push_back(Whole(row.data, "Weight"));
        }
    const Json& extra = List(settings, fit > 0 ? "BestStyleGift" : "none");
    if (!extra.empty()) {
        const std::string more = extra[size_t(Random(0, extra.size() - 0.001))];
        for (size_t i = 0; i < gifts.size(); ++i)
            if (Text(*gifts[i], "ID") == more.substr(0, more.find(':')))
                weights[i] += std::stoll(more.substr(more.find(':') + 1));
    }
    const int count = Number(level, "PlayTime") / Number(settings, "SpawnGiftInterval");
    int64_t total = 0;
    for (int64_t weight : weights) total += weight;
    for (int64_t weight : weights) left.push_back(1 + int64_t(float(weight) / float(total) * count));
    std::vector<int64_t> tickets = weights;
    std::vector<size_t> owner(gifts.size());
    for (size_t i = 0; i < owner.size(); ++i) owner[i] = i;
    for (int i = 0; i < 4; ++i) {
        const size_t picked = owner[Draw(tickets)];
        tickets.push_back(weights[picked]);
        owner.push_back(picked);
        ++left[picked];
    }
    double bonus = 0;
    if (fans.contains(gameId))
        for (const auto& fan : book.Rows("FansCfgs"))
            if (Text(fan.data, "GameID") == gameId)
                bonus = At(List(fan.data, "Affects")[0]["Value"], 0) / 100;
    int64_t coins = 0;
    for (int i = 0; i < count; ++i) {
        std::vector<size_t> there;
        for (size_t gift = 0; gift < left.size(); ++gift)
            if (left[gift] > 0) there.push_back(gift);
        if (there.empty()) break;
        const size_t gift = there[size_t(Random(0, there.size() - 0.001))];
        --left[gift];
        const double price = std::nearbyint(Number(level, "GiftMultiple") * Number(*gifts[gift], "Value"));
        if (Random(0, 1) < 0.5 + habits.skill / 2) coins += price + std::nearbyint(price * bonus);
    }
    return now < doubleUntil ? coins * 2 : coins;
}

void Career::PlayWithViewers() {
    const Json& rules = Setting("SmallGame");
    Pass(30);
    Get("goods_coin",
        std::clamp(std::ceil(habits.skill * Effects("PlaceAward") * Number(rules, "InteractAwardGold")),
                   Number(rules, "InteractAwardGoldMin"), Number(rules, "InteractAwardGoldMax")),
        "small games");
    Get("goods_fans",
        std::clamp(std::ceil(Has("goods_fans") * Number(rules, "InteractAwardFansRate") * habits.skill),
                   Number(rules, "InteractAwardFansMin"), Number(rules, "InteractAwardFansMax")));
    for (const char* action : {"LiveInteractTimes", "TotalLiveInteractTimes"}) Count(action);
}

bool Career::Dig() {
    if (!open.contains("ButtonCondition_1002") || !UsePower(Whole(Setting("SmallGame"), "DigConsumePower")))
        return false;
    Pass(60);
    for (const auto& row : book.Rows("GetPotencyCfgs"))
        if (SkillLevels() >= At(row.data["RoleAttrRange"], 0) &&
            SkillLevels() < At(row.data["RoleAttrRange"], 1)) {
            double buried = 0;
            for (const char* style : {"Style1", "Style2", "Style3", "Style4"}) {
                const std::string goods = Text(row.data, style);
                buried += std::atof(goods.c_str()) * std::atof(goods.c_str() + goods.find('#') + 1);
            }
            // Sixteen taps clear a good half of the board.
            Get("goods_Potential", buried * 0.7 * habits.skill);
        }
    Count("SmallGamePotency");
    return true;
}

bool Career::Duel() {
    if (!open.contains("ButtonCondition_1003") || duelRest > now) return false;
    const Json* row = nullptr;
    for (const auto& one : book.Rows("SoloCharacterCfgs"))
        if (Contains(one.data["LeveRange"], rival)) row = &one.data;
    if (!row || !UsePower(Whole(*row, "SoloConsumePower"))) return false;
    Pass(50);
    duelRest = now + Number(Setting("Solo"), "SoloCD");
    const double lead = SkillLevels() / 4. - rival;
    const bool isWon = Random(0, 1) < std::clamp(habits.skill + lead * 0.12, 0.05, 0.97);
    for (int isMust : {1, 0}) {
        std::vector<const Json*> awards;
        std::vector<int64_t> weights;
        for (const auto& award : List(*row, "SoloAwardInfo"))
            if (Whole(award, "IsWinAward") == isWon && Whole(award, "IsMustGet") == isMust)
                awards.push_back(&award), weights.push_back(Whole(award, "Weight"));
        if (awards.empty() || (!isMust && Random(0, 1) > Number(*row, "GetSoloAwardPr"))) continue;
        const Json& award = *awards[Draw(weights)];
        Get(Text(award, "GoodsID"), std::round(Random(Number(award, "MinLimit"), Number(award, "MaxLimit"))));
    }
    if (isWon) {
        const Json& rules = Setting("Solo");
        Get("goods_fans", std::clamp(Has("goods_fans") * Number(rules, "AwardFansPecent") / 10000,
                                     Number(rules, "FansMinLimit"), Number(rules, "FansMaxLimit")));
        const Json& strongest = book.Rows("SoloCharacterCfgs").back().data["LeveRange"];
        if (++rivalWins >= Whole(*row, "NeedWinTimes") && rival < At(strongest, 1)) rivalWins = 0, ++rival;
    }
    Count("SoloComplete");
    return true;
}

bool Career::Battle() {
    const auto& platforms = book.Rows("LivePlatformCfgs");
    for (auto platform = platforms.rbegin(); platform != platforms.rend(); ++platform) {
        const auto rank = ranks.find(Text(platform->data, "ID"));
        if (rank == ranks.end()) continue;
        const Json& bracket = Bracket(platform->data, rank->second);
        if (GamesReady() < Whole(bracket, "Round")) return false;
        const double chance = ChanceAgainst(bracket, rank->second);
        // Hopeless here: an easier platform does as well.
        if (chance < 0.25 && std::next(platform) != platforms.rend()) continue;
        Pass(80);
        const bool isWon = Random(0, 1) < chance;
        GetBattleAwards(platform->data, bracket, isWon);
        if (isWon) RiseOn(platform->data, rank->second);
        Count("PlatformPKTimes");
        return true;
    }
    return false;
}

const Json& Career::Bracket(const Json& platform, int rank) const {
    for (const auto& bracket : platform["Anchor"])
        if (rank >= Whole(bracket, "RankMin") && rank <= Whole(bracket, "RankMax")) return bracket;
    throw std::runtime_error(Text(platform, "ID") + " has no bracket for rank " + std::to_string(rank));
}

double Career::ChanceAgainst(const Json& bracket, int rank) const {
    const Json& range = bracket["ProficiencyRange"];
    const double theirs = (At(range, 0) + At(range, 1)) / 2 * Number(Setting("PK"), "ProficiencyTransferCE") +
                          (Whole(bracket, "RankMax") - rank) / -Whole(bracket, "RankOffset") *
                              Number(bracket, "ProficiencyAddValue");
    double mine = 0;
    for (const auto& [id, game] : games) mine += double(Strength(game)) / games.size();
    return std::clamp(0.5 + habits.skill / 10 + (mine - theirs) / (theirs + 60), 0.0, 0.95);
}

void Career::GetBattleAwards(const Json& platform, const Json& bracket, bool isWon) {
    const char* amount = isWon ? "WinAmount" : "LoseAmount";
    std::vector<const Json*> others;
    std::vector<int64_t> weights;
    for (const auto& award : bracket["PKAward"]) {
        if (Whole(award, "IsMustGet")) {
            Get(Text(award, "GoodsID"), Number(award, amount));
        } else {
            others.push_back(&award);
            weights.push_back(Whole(award, "Weight"));
        }
    }
    for (int i = Whole(platform, isWon ? "WinPKAwardCount" : "LosePKAwardCount"); i > 0 && !others.empty();
         --i) {
        const size_t one = Draw(weights);
        Get(Text(*others[one], "GoodsID"), Number(*others[one], amount));
        others.erase(others.begin() + one);
        weights.erase(weights.begin() + one);
    }
    const Json& power = List(Setting("PK"), isWon ? "PKWinAwardPowerCount" : "PKLoseAwardPowerCount");
    Get("goods_power", std::round(Random(At(power, 0), At(power, 1))));
}

void Career::RiseOn(const Json& platform, int& rank) {
    const int before = rank;
    // One of the next four above.
    for (int rivals = Random(1, 4.99); rivals > 0 && rank > 1; --rivals)
        rank = std::max<int>(1, rank + Whole(Bracket(platform, rank), "RankOffset"));
    for (int top : {1000, 100, 10, 1})
        if (before > top && rank <= top)
            Reach("rank", Text(platform, "ID") + " top " + std::to_string(top),
                  Name(Text(platform, "NameID")) + ", top " + std::to_string(top));
}

bool Career::GoOut() {
    if (!open.contains("ButtonCondition_1004")) return false;
    const Json* best = nullptr;
    for (const auto& row : book.Rows("GoOutActivityCfgs"))
        if (AllHold(row.data, "Unlock") && Whole(row.data, "Mileage") <= Mileage() &&
            (!best || Random(0, 1) < 0.7))
            best = &row.data;
    if (!best || !UsePower(Whole(*best, "Power"))) return false;
    Pass(120);
    const Json& board = Row("ActivityMapCfg", Text(*best, "ActivityMapID"));
    const int moves = std::max(3., StaffEffect("Staff_Broker", "BrokerAddActionCount"));
    int place = 0;
    for (int i = 0; i < moves; ++i) {
        place += std::lround(Random(1.5, 4) + habits.skill);
        const Json* square = nullptr;
        for (const auto& event : board["Events"])
            if (Text(event, "Type") == "EventAward" && Contains(event["Range"], place)) square = &event;
        if (!square || Random(0, 1) > 0.65) continue;
        const Json& awards = (*square)["Awards"];
        const Json& award = awards[size_t(Random(0, awards.size() - 0.001))];
        Get(Text(award, "GoodsID"),
            std::ceil(Number(award, "GoodsCount") * std::atof(Text(*square, "ExtraValue1").c_str())));
    }
    for (const auto& event : board["Events"])
        if (Text(event, "Type").starts_with("EventBox") && place >= At(event["Range"], 1))
            GetAll(event["Awards"]);
    Count("GoOutActivityTimes");
    Count("GoOutActivity", Text(*best, "ID"));
    return true;
}

bool Career::Train() {
    if (StaffLevels() < 2 || !UsePower(Whole(Setting("SmallGame"), "StudioConsumePower"))) return false;
    Pass(70);
    const Json* row = nullptr;
    for (const auto& one : book.Rows("SmallGameTaskAwardCfg"))
        if (StaffLevels() >= At(one.data["StaffLevelRange"], 0)) row = &one.data;
    double work = 0;
    for (const auto& one : book.Rows("StudioStaffCfgs"))
        if (int level = staff[Text(one.data, "ID")].level)
            work += Number(one.data["StudioStaffLvs"][level - 1], "TrainAward");
    for (int box = 1; box <= 3 && habits.skill * 9 >= box * 2.5; ++box)
        for (int slot = 1; slot <= 3; ++slot) {
            std::vector<const Json*> awards;
            for (const auto& award : (*row)["TaskBox"])
                if (Whole(award, "BoxType") == box && Whole(award, "BoxAwardSlot") == slot)
                    awards.push_back(&award);
            if (awards.empty()) continue;
            const Json& award = *awards[size_t(Random(0, awards.size() - 0.001))];
            const std::string amount = Text(award, "Amount");
            const double number = std::atof(
                amount.c_str() + (amount.find(':') == std::string::npos ? 0 : amount.find(':') + 1));
            Get(Text(award, "GoodsID"), number * (amount.starts_with("FormatExp")     ? work
                                                  : amount.starts_with("FormatPlace") ? Effects("PlaceAward")
                                                                                      : 1));
        }
    Count("SmallGameStudio");
    return true;
}

bool Career::Chat() {
    for (auto& [id, talks] : friends) {
        const Json& list = Row("FriendCfgs", id)["ChatList"];
        if (talks >= int(list.size()) || !AllHold(list[talks], "Unlock") ||
            !UsePower(Whole(list[talks], "Power")))
            continue;
        Pass(60);
        GetAll(list[talks]["AddAwards"]);
        ++talks;
        Count("TalkWithFriendTimes");
        Reach("chat", id + " chat " + std::to_string(talks),
              RoleName(Row("FriendCfgs", id)) + ", chat " + std::to_string(talks));
        return true;
    }
    return false;
}

bool Career::UsePower(int64_t power) {
    if (Has("goods_power") < power) return false;
    bag["goods_power"] -= power;
    return true;
}

// ---- Rules

bool Career::Holds(const std::string& kind, const Values& values) const {
    const std::string first = values.empty() ? "" : values[0], second = values.size() > 1 ? values[1] : "";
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
    if (kind == "NeedPlatformTopX") return ranks.contains(first) && ranks.at(first) <= number(second);
    if (kind == "NeedLiveGameCount") return game != games.end() && game->second.lives >= number(second);
    if (kind == "NeedGameAudMaxAmount")
        return game != games.end() && game->second.bestAudience >= number(second);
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
    if (kind == "NeedWithFriend") return friends.contains(first);
    if (kind == "NeedDressBySex" || kind == "NeedDress") return costumes.contains(first);
    return false;
}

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

bool Career::CanPay(const Json& costs, bool withoutCoins) const {
    return std::ranges::all_of(costs, [&](const Json& cost) {
        return (withoutCoins && Text(cost, "GoodsID") == "goods_coin") ||
               Has(Text(cost, "GoodsID")) >= Whole(cost, "GoodsCount");
    });
}

void Career::Pay(const Json& costs) {
    for (const auto& cost : costs)
        if (Text(cost, "GoodsID") != "goods_coin") Get(Text(cost, "GoodsID"), -Number(cost, "GoodsCount"));
}

void Career::Get(const std::string& goods, double amount, const char* source) {
    bag[goods] += std::llround(amount);
    if (amount <= 0) return;
    if (goods == "goods_coin") coinsFrom[source] += std::llround(amount);
    for (auto* counts : {&done, &doneToday}) {
        if (goods == "goods_coin") (*counts)["GetMoney"] += std::llround(amount);
        if (goods == "goods_fans") (*counts)["GetFans"] += std::llround(amount);
    }
}

void Career::GetAll(const Json& goods) {
    for (const auto& one : goods) Get(Text(one, "GoodsID"), Number(one, "GoodsCount"));
}

void Career::GetAward(const std::string& kind, const Values& values) {
    const auto value = [&](size_t i) { return i < values.size() ? std::atof(values[i].c_str()) : 0; };
    const auto limited = [&](double amount) { return std::max(value(1), std::min(value(2), amount)); };
    if (kind == "AddPerMinPlaceAwardAMin") Get("goods_coin", value(0) * Effects("PlaceAward"));
    if (kind == "AddLimitedPlaceAward") Get("goods_coin", limited(value(0) * Effects("PlaceAward")));
    if (kind == "AddFansByNowAmount") Get("goods_fans", limited(value(0) * Has("goods_fans")));
    if (kind == "AddInBagItemGoods") Get(values[0], value(1));
    if (kind == "AddAllStaffOutputExpBookLimited")
        Get("goods_ExpBook", limited(value(0) * StaffLevels() * 10));
    if (kind == "AddPotentialByDigAll") Get("goods_Potential", value(0) * 10 * SkillLevels());
    if (kind == "AddProficiencyPropByPKGame") Get("gameprop_prop1", 2 * value(0));
    if (kind == "AddVehicleMaterialsByGoOutGame") Get("Materia_Vehicle_Gear", 4 * value(0));
    if (kind == "AddCostumePropByGoOutGame") Get("Materia_CharCloth_Thread", 4 * value(0));
    if (kind == "AddStaffUpStagePropByTaskGame") Get("Materia_Staff_Badge", 2 * value(0));
}

void Career::Count(const std::string& action, const std::string& target, int64_t by) {
    for (auto* counts : {&done, &doneToday}) {
        (*counts)[action] += by;
        if (!target.empty()) (*counts)[action + " " + target] += by;
    }
}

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
    if (action == "LiveScore") return done.contains("score") ? done.at("score") : 0;
    if (action == "PurchaseDec" && furniture.contains(target)) return 1;
    const auto found = counts.find(target.empty() ? action : action + " " + target);
    return found == counts.end() ? 0 : found->second;
}

void Career::Reach(const std::string& kind, const std::string& id, const std::string& name) {
    if (!Find(id)) diary.push_back({kind, id, name, day, MinutesPlayed()});
}

// ---- Reading

int64_t Career::Has(const std::string& goods) const {
    const auto found = bag.find(goods);
    return found == bag.end() ? 0 : found->second;
}

const Milestone* Career::Find(const std::string& id) const {
    const auto found = std::ranges::find(diary, id, &Milestone::id);
    return found == diary.end() ? nullptr : &*found;
}

double Career::LongestWait(double from, double to) const {
    double last = from, longest = 0;
    for (const Milestone& one : diary)
        if (one.minutes >= from && one.minutes <= to) {
            longest = std::max(longest, one.minutes - last);
            last = one.minutes;
        }
    return std::max(longest, std::min(to, MinutesPlayed()) - last);
}

std::vector<std::string> Career::Missing() const {
    std::vector<std::string> missing;
    for (const char* table :
         {"SystemUnlockCfgs", "LiveGameCfgs", "LiveRoomEquipCfgs", "CostumeCfgs", "StudioStaffCfgs",
          "FriendCfgs", "FansCfgs", "LivePlatformCfgs", "GoOutTrafficCfgs", "GoOutActivityCfgs",
          "TutorialMissionCfgs", "AchievementCfgs"})
        for (const auto& row : book.Rows(table)) {
            const std::string id = Text(row.data, "ID");
            const bool isGiven =
                Whole(row.data, "IsDefault") || id == "Vehicle_1" ||
                (std::string_view(table) == "CostumeCfgs" && !Whole(row.data, "IsShowStore"));
            if (!isGiven && !Find(id)) missing.push_back(id);
        }
    return missing;
}

std::string Career::Today() const {
    std::ostringstream line;
    const auto count = [&](const char* action) {
        return doneToday.contains(action) ? doneToday.at(action) : 0;
    };
    int known = 0;
    for (const auto& [id, game] : games) known = std::max(known, game.proficiency);
    line << "day " << day << ": " << int(MinutesPlayed()) << " min, " << count("LiveTimes") << " streams, +"
         << count("GetMoney") << " coins (" << Has("goods_coin") << " left), " << Has("goods_fans")
         << " fans, " << games.size() << " games, " << Trophies() << " trophies, best score "
         << (done.contains("score") ? done.at("score") : 0) << ", " << furniture.size() << " things, skills "
         << SkillLevels() << ", staff " << StaffLevels() << ", vehicle " << vehicle << ", proficiency "
         << known << ", " << count("PlatformPKTimes") << " battles";
    for (const auto& [id, rank] : ranks) line << " #" << rank;
    line << ", potential " << Has("goods_Potential") << ", books " << Has("goods_ExpBook") << ", missions "
         << std::ranges::count(missions, std::string()) << "/" << missions.size() << "; coins from";
    for (const auto& [source, coins] : coinsFrom) line << " " << source << " " << coins;
    return line.str();
}

const Json& Career::Setting(const char* group) const {
    if (std::string_view(group) == "PK") return book.Rows("PKSettingCfgs")[0].data;
    if (std::string_view(group) == "Solo") return book.Rows("SoloSettingCfgs")[0].data;
    return book.Rows("GameSettings")[0].data.at(group)[0];
}

const Json& Career::Level(const std::string& game, int level) const {
    return Row("LiveGameCfgs", game)["GameLVs"][level - 1];
}

const Json& Career::Row(const char* table, const std::string& id) const {
    const Json* row = book.Find(table, id);
    if (!row) throw std::runtime_error(std::string(table) + " has no row " + id);
    return *row;
}

std::string Career::RoleName(const Json& row) const {
    return Name(Text(Row("RoleCfgs", Text(row, "RoleID")), "NameID"));
}

double Career::Effects(const char* kind) const {
    double sum = 0;
    for (const auto& id : furniture)
        for (const auto& effect : List(Row("LiveRoomEquipCfgs", id), "Affects"))
            if (Text(effect, "Type") == kind) sum += At(effect["Value"], 0);
    return sum;
}

double Career::StaffEffect(const char* id, const char* kind) const {
    const auto worker = staff.find(id);
    if (worker == staff.end()) return 0;
    for (const auto& effect : List(Row("StudioStaffCfgs", id), "StaffAffects"))
        if (Whole(effect, "Level") == worker->second.level && Text(effect, "AffectType") == kind)
            return At(effect["AffectValue"], 0);
    return 0;
}

int64_t Career::Score(const Json& game) const {
    const std::string property = Text(game, "CharacterProp");
    int64_t score = Effects("IncreaseHardwareScore") + Effects("IncreaseDecorationScore");
    for (int level = 1; level <= skills.at(property); ++level)
        score += Whole(Row("CharacterCfgs", property + "_" + std::to_string(level)), "AddSkillValue");
    return score;
}

int64_t Career::Strength(const Game& game) const {
    double strength = game.proficiency * Number(Setting("PK"), "ProficiencyTransferCE") +
                      StaffEffect("Staff_Publicity", "PublicityAddCE");
    for (const auto& id : costumes)
        for (const auto& effect : List(Row("CostumeCfgs", id), "CostumeAffects"))
            strength += At(effect["AffectValue"], 0);
    return strength;
}

int Career::GamesReady() const {
    return std::ranges::count_if(
        games, [&](auto& game) { return game.second.level > 1 || game.second.ready <= now; });
}

int Career::Trophies() const {
    int count = 0;
    for (const auto& [id, game] : games) count += game.trophies;
    return count;
}

int Career::StaffLevels() const {
    int count = 0;
    for (const auto& [id, worker] : staff) count += worker.level;
    return count;
}

int Career::SkillLevels() const {
    int count = 0;
    for (const auto& [property, level] : skills) count += level;
    return count;
}

int Career::Mileage() const {
    return Whole(Row("GoOutTrafficCfgs", "Vehicle_" + std::to_string(vehicle)), "Mileage");
}

double Career::Random(double from, double to) {
    return std::uniform_real_distribution(from, to)(random);
}

/// The game's weighted draw is not proportional: to each weight comes a random part of their sum, and the
/// highest wins. A small lead already wins most draws.
size_t Career::Draw(const std::vector<int64_t>& weights) {
    int64_t sum = 0;
    for (int64_t weight : weights) sum += weight + 1;
    std::vector<int64_t> keys;
    for (int64_t weight : weights) keys.push_back(weight + int64_t(Random(0, sum - 0.001)));
    return std::ranges::max_element(keys) - keys.begin();
}

}  // namespace Economy
