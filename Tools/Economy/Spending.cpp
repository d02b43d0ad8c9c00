/*
 * Spends what a career has gathered and claims what it is owed, in one round run by Manage.
 * Purchases are gathered as offers, each with a price, a patience factor and a function that
 * applies it; Buy takes the coins and runs one. The offers are built anew for each purchase,
 * because every purchase changes what is open or affordable. Staff and skills are raised outside
 * that contest, straight from the bag. Time for taps is charged through Pass as things are done.
 */
#include "Tools/Economy/Career.h"

#include <algorithm>

#include "Tools/Economy/Cells.h"

namespace Economy {

namespace {

/// Seconds until all is tapped and read, with the way there and back, as build/play_game needs them at a tap
/// a second.
constexpr double Purchase = 13, Raise = 9, Practice = 1.5, Lesson = 3, Claim = 5, ClaimNext = 1.7;

}  // namespace

// True for 5, 10 and every level from 11 up, but not for 7. RaiseSkills and LeadStaff use it to
// decide which levels reach the diary.
bool IsStep(int level) {
    return level % 5 == 0 || level > 10;
}

// The order matters: unlocks are checked before staff and purchases, which depend on them, and
// missions come last so that everything done in this round already counts.
void Career::Manage() {
    const double perMinute = Effects("PlaceAward");
    // Seconds become minutes of income, up to a limit. At 10 a minute with a limit of 500, half an
    // hour gives 300 and a full hour gives 500 instead of 600.
    const int64_t waiting = std::min((now - collected) / 60 * perMinute, Effects("PlaceAwardLimit"));
    // Small sums are left lying. As collected is moved only when coins are taken, the time already
    // waited is not lost.
    if (waiting > perMinute * 5) {
        Get("goods_coin", waiting, "waiting");
        Count("GetLiveRoomPlaceAward", "", waiting);
        collected = now;
    }
    TakeWaitingGifts();
    AnswerEvents();
    CheckUnlocks();
    LeadStaff();
    // Unlocks are checked after each purchase so that the next Buy sees what it opened. An offer's
    // take has to change the state that produced the offer, or a free one would return forever.
    while (Buy()) {
        Pass(Purchase);
        CheckUnlocks();
    }
    RaiseSkills();
    ClaimMissions();
}

// Among affordable offers the lowest price times patience wins. A game level at 1000 weighs 1500
// and loses to a costume at 700, which weighs 1400; a new game at 1000 weighs only 500 and beats
// both.
bool Career::Buy() {
    std::vector<Offer> offers;
    OfferGames(offers);
    OfferThings(offers);
    OfferPeople(offers);
    // Dropping what is too dear before choosing means that nothing is saved up for: a cheaper
    // offer is bought instead.
    std::erase_if(offers, [&](const Offer& offer) { return offer.price > Has("goods_coin"); });
    auto best =
        std::ranges::min_element(offers, {}, [](const Offer& offer) { return offer.price * offer.patience; });
    if (best == offers.end()) return false;
    // The whole coin price is taken here. The take functions call Pay, which skips coins, so they
    // are not charged twice.
    Get("goods_coin", -best->price);
    best->take();
    return true;
}

void Career::OfferGames(std::vector<Offer>& offers) {
    for (const auto& row : book.Rows("LiveGameCfgs")) {
        const std::string id = Text(row.data, "ID");
        const auto owned = games.find(id);
        const int next = owned == games.end() ? 1 : owned->second.level + 1;
        // An unowned game has next at 1, and the test for next > 1 keeps owned from being read
        // when it is the end iterator. A game still downloading gets no offer.
        if (next > int(List(row.data, "GameLVs").size()) || (next > 1 && owned->second.ready > now)) continue;
        const Json& level = Level(id, next);
        if (!AllHold(row.data, "Unlock") || !AllHold(level, "LiveLvUpUnlock") ||
            !Holds(Text(level, "ConditionType1"), level.value("ConditionValue1", Values())))
            continue;
        // The function runs after this loop has ended, so id and next are copied. The row and
        // level are held by reference and must stay in place until then.
        offers.push_back(
            {Number(level, "Price"), next > 1 ? 1.5 : 0.5, [this, id, next, &row, &level] {
                 Game& game = games[id];
                 game.level = next;
                 game.hot += Whole(level, "HotRecovery");
                 const double wait = Number(level, "UpgradeTime");
                 // The saving is a percentage rounded up to a whole second: a wait of 90 with an
                 // effect of 15 saves 14, so the game is ready after 76.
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
        // Only goods other than coins are checked here; Buy filters by coins later.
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
        // Default costumes and those not shown in the store are never offered. The price is its
        // own column here, not the sum found in the costs.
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
    // Opening the studio is itself bought, so it competes with the other offers, and staff are
    // offered only once it is open.
    if (!open.contains("ViewStudioCondition") && Holds(Text(studio, "Type"), studio.at("Value")))
        offers.push_back({Number(studio, "GoodsValue"), 0.3, [this] { Open("ViewStudioCondition"); }});
    // Looking a worker up creates it at level 0, which stands for not hired. The offer keeps a
    // reference to it, so adding further workers must not move the entry.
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
                                  // The friend starts at 0, the number that Holds compares with
                                  // the length of the chat list.
                                  friends[id] = 0;
                                  Reach("friend", id, RoleName(row.data));
                              }});
        }
    for (const auto& row : book.Rows("GoOutTrafficCfgs")) {
        const Json& costs = List(row.data, "TraffLvConsum");
        // Vehicles are bought strictly in order: at level 3 only the row with Level 4 is offered.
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
    // The row for the present level holds the price of the next one. The return type is written
    // out to keep a reference; plain auto would copy the row, and costs below could outlive that
    // copy.
    const auto step = [&](const auto& skill) -> const Json& {
        return Row("CharacterCfgs", skill.first + "_" + std::to_string(skill.second));
    };
    // Empty costs mean that the skill cannot rise further.
    const auto canRise = [&](const auto& skill) {
        const Json& costs = List(step(skill), "UpLevelConsum");
        return !costs.empty() && AllHold(step(skill), "UpLevelCond") && CanPay(costs);
    };
    for (;;) {
        // The lowest of those that can rise.
        auto next = skills.end();
        // On equal levels the first in the container wins: of 4, 2 and 2, the first 2 rises.
        for (auto skill = skills.begin(); skill != skills.end(); ++skill)
            if (canRise(*skill) && (next == skills.end() || skill->second < next->second)) next = skill;
        if (next == skills.end()) break;
        // Paying has to come before the level changes, because step finds its row by the level.
        Pay(List(step(*next), "UpLevelConsum"));
        Pass(Raise);
        auto& [property, level] = *next;
        ++level;
        Count("CharacterAttrUpTimes");
        Count("CharacterAttrUp", property);
        if (IsStep(level))
            Reach("skill", property + " " + std::to_string(level), "level " + std::to_string(level));
    }
    // The last row gives the top of the scale, so the table must not be empty. With an end of
    // 1000, books stop being used at 980.
    const Json& last = book.Rows("ProficiencyCfgs").back().data;
    for (auto& [id, game] : games) {
        // Books go to the games that know least. Some are kept to pay for stages.
        const int kept = IsWantedToday("UseProficiencyPropTimes") ? 0 : 6;
        // A game takes books while no other game is behind it, and gives way as soon as it has
        // passed one. With 6 kept, the seventh book is used and the sixth stays.
        for (const auto& goods : book.Rows("InBagItemCfgs"))
            while (Text(goods.data, "ID").starts_with("gameprop_") && Has(Text(goods.data, "ID")) > kept &&
                   game.proficiency < Number(last, "EndValue") * 0.98 &&
                   std::ranges::all_of(
                       games, [&](auto& other) { return other.second.proficiency >= game.proficiency; })) {
                const int before = game.proficiency;
                Learn(game, Number(goods.data, "SingleValue"));
                // Learn changes nothing when a stage cannot be paid for. Leaving here saves the
                // book and keeps the loop from running forever.
                if (game.proficiency == before) break;
                Get(Text(goods.data, "ID"), -1);
                Pass(Practice);
                Count("UseProficiencyPropTimes");
            }
    }
}

// Points stop at the end of a stage, and the surplus is lost. With stages 0 to 100 and 101 to 200
// and 30 points, 90 becomes 100. The next call pays the costs, steps to 101 and goes on to the
// following row, which makes it 131.
void Career::Learn(Game& game, double points) {
    for (const auto& row : book.Rows("ProficiencyCfgs")) {
        const int end = Whole(row.data, "EndValue");
        if (game.proficiency > end || game.proficiency < Whole(row.data, "StartValue")) continue;
        // Each cost is text such as "x:3", turned into the form that CanPay and Pay read. Without
        // a colon and a number after it, stoll throws.
        Json costs = Json::array();
        for (const std::string cost : List(row.data, "ConsumeInfo"))
            costs.push_back({{"GoodsID", cost.substr(0, cost.find(':'))},
                             {"GoodsCount", std::stoll(cost.substr(cost.find(':') + 1))}});
        if (game.proficiency == end && !costs.empty()) {
            if (!CanPay(costs)) return;
            Pay(costs);
            // Pay left the coins out, and no offer stands behind this step, so they are taken
            // here.
            Get("goods_coin", -CoinsIn(costs));
            ++game.proficiency;
        }
        if (game.proficiency < end) {
            game.proficiency = std::min<int>(end, game.proficiency + points);
            return;
        }
    }
}

// For each hired worker, finished training is collected first, then the level may rise, then new
// training may start. Books just earned can therefore pay for the level in the same round.
void Career::LeadStaff() {
    // A reference, not a copy: Get adds training awards to this same entry, and they must show in
    // the check below.
    int64_t& books = bag["goods_ExpBook"];
    for (const auto& row : book.Rows("StudioStaffCfgs")) {
        Worker& worker = staff[Text(row.data, "ID")];
        if (worker.level == 0) continue;
        const Json& levels = row.data["StudioStaffLvs"];
        // A free of 0 means idle; otherwise it is the time at which training ends. The award
        // follows the level held now, even if it rose during training.
        if (worker.free > 0 && worker.free <= now) {
            Get("goods_ExpBook", Number(levels[worker.level - 1], "TrainAward"));
            worker.free = 0;
            Count("StaffWorkTimes");
        }
        if (worker.level < int(levels.size()) && worker.rested <= now) {
            // Level n is stored at index n - 1, so the present level used as an index gives the
            // next one.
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
                Pass(Raise);
                ++worker.level;
                worker.rested = now + Number(next, "UpLevelCD");
                Count("UpdateStaffTimes");
                if (IsStep(worker.level))
                    Reach("staff", Text(row.data, "ID") + " " + std::to_string(worker.level),
                          RoleName(row.data) + ", level " + std::to_string(worker.level));
            }
        }
        // Read again after a possible rise, so that training is charged and timed at the new
        // level.
        const Json& level = levels[worker.level - 1];
        // Training may cost less than a quarter of the coins: at a cost of 100 it starts with 401
        // but not with 400.
        if (worker.free == 0 && Has("goods_coin") > 4 * Whole(level, "TrainConsum")) {
            Get("goods_coin", -Number(level, "TrainConsum"));
            worker.free = now + Number(level, "TrainTime");
            Pass(Raise);
        }
    }
}

void Career::CheckUnlocks() {
    // The prefix leaves out ViewStudioCondition, which has to be bought through OfferPeople.
    for (const auto& row : book.Rows("SystemUnlockCfgs"))
        if (Text(row.data, "ID").starts_with("Button") && Holds(Text(row.data, "Type"), row.data.at("Value")))
            Open(Text(row.data, "ID"));
    // The insert stands last, so a fan is recorded only when the conditions hold, and its result
    // lets only the first time reach the diary. Fans are kept by game, so a game has one at most.
    for (const auto& row : book.Rows("FansCfgs"))
        if (games.contains(Text(row.data, "GameID")) && AllHold(row.data, "Unlocks") &&
            fans.insert(Text(row.data, "GameID")).second)
            Reach("fan", Text(row.data, "ID"), RoleName(row.data));
    if (open.contains("ButtonCondition_1006"))
        for (const auto& row : book.Rows("LivePlatformCfgs"))
            if (const std::string id = Text(row.data, "ID");
                !ranks.contains(id) && AllHold(row.data, "Unlock") && AllHold(row.data, "Signing")) {
                // A new platform starts at the worst rank: brackets ending at 10, 100 and 1000
                // give 1000.
                for (const auto& bracket : row.data["Anchor"])
                    ranks[id] = std::max<int>(ranks[id], Whole(bracket, "RankMax"));
                Reach("platform", id, Name(Text(row.data, "NameID")));
            }
    if (open.contains("ButtonCondition_1004"))
        for (const auto& row : book.Rows("GoOutActivityCfgs"))
            if (AllHold(row.data, "Unlock") && Whole(row.data, "Mileage") <= Mileage())
                Reach("outing", Text(row.data, "ID"), Name(Text(row.data, "NameID")));
}

// Opening twice does nothing, so callers need not check first and the lesson takes time only once.
void Career::Open(const std::string& system) {
    if (!open.insert(system).second) return;
    Reach("feature", system, Name(Text(Row("SystemUnlockCfgs", system), "Name")));
    Pass(Lesson);
}

// Empty when no row has the present order, as after the last mission.
std::string Career::MissionText(const char* field) const {
    for (const auto& row : book.Rows("TutorialMissionCfgs"))
        if (Whole(row.data, "Order") == mission) return Text(row.data, field);
    return "";
}

// Only the beginning has to match, so longer action types that start the same way count too.
bool Career::IsWantedToday(const std::string& action) const {
    return std::ranges::any_of(MissionsLeft(), [&](const std::string& id) {
        return Text(Row("DailyMissionCfgs", id), "ActionType").starts_with(action);
    });
}

void Career::ClaimMissions() {
    for (const auto& row : book.Rows("TutorialMissionCfgs"))
        if (Whole(row.data, "Order") == mission &&
            Progress(row.data, doneInMission) >= Whole(row.data, "Value1")) {
            // The tally is cleared before the awards are given, so awarded coins and fans already
            // count for the next mission. If its row comes later in the table, that mission can be
            // claimed in this same pass.
            ++mission;
            doneInMission.clear();
            Pass(Claim);
            GetAll(List(row.data, "Awards"));
            Reach("mission", Text(row.data, "ID"), Name(Text(row.data, "NameID")));
        }
    // Those that wait in the same list are taken one after the other.
    int waiting = 0;
    // Awards and the count of achievements can complete a later row in this pass; an earlier row
    // has to wait for the next call.
    for (const auto& row : book.Rows("AchievementCfgs")) {
        const std::string id = Text(row.data, "ID");
        if (achievements.contains(id) || Progress(row.data, done) < Whole(row.data, "Value1")) continue;
        achievements.insert(id);
        ++waiting;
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
        // An empty ID marks the slot as claimed, so the mission is not paid twice. The row was
        // looked up before, while the ID was still there.
        id.clear();
        ++waiting;
        Count("CompleteDailyMission");
    }
    // The first claim includes the way to the list, the others only their taps: three take 5 + 2 *
    // 1.7 = 8.4 seconds.
    if (waiting > 0) Pass(Claim + (waiting - 1) * ClaimNext);
}

}  // namespace Economy
