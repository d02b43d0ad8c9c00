/*
 * Runs a player's days on one clock and reads the tables for the rest of the class. PlayDay starts
 * the day and lets idle time pass until each sitting; Session then alternates Manage and Act until
 * its time is up or nothing can be done. Time moves through Pass, which also refills the stamina,
 * so an action that takes time has to go through it. The readers at the end turn rows and the
 * player's belongings into sums that the rules use, and the random draws share one seeded
 * generator, so a seed repeats its run.
 */
#include "Tools/Economy/Career.h"

#include <algorithm>
#include <sstream>

#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Tools/Economy/Cells.h"

namespace Economy {

// The book is kept by reference and must outlive the career.
Career::Career(const Tables::Book& book, Habits habits, unsigned seed)
    : book(book), habits(std::move(habits)), random(seed) {
    for (const auto& goods : book.Rows("InBagItemCfgs"))
        bag[Text(goods.data, "ID")] = Whole(goods.data, "DefaultAmount");
    // What the room has from the start must be in furniture, as Effects sums over that set.
    for (const auto& thing : book.Rows("LiveRoomEquipCfgs"))
        if (Whole(thing.data, "IsDefault")) furniture.insert(Text(thing.data, "ID"));
    // Levels count from 1 because the rows of a skill are named after them, as in PC_1.
    for (const char* property : {"Mobile", "PC", "Handheld", "Console"}) skills[property] = 1;
}

void Career::PlayDay() {
    StartDay();
    // The comic, the new streamer's looks and the first words of the guide.
    if (day == 1) Pass(180);
    // The first day is one sitting of its own length; the other days take the list from the
    // habits.
    const std::vector<double> first = {habits.firstDay};
    const auto& sessions = day == 1 ? first : habits.sessions;
    // Seconds since midnight before day 1, at nine in the morning: 32400 on day 1, 118800 on day
    // 2.
    const double wake = (day - 1) * 86400. + 9 * 3600;
    for (size_t i = 0; i < sessions.size(); ++i) {
        // The sittings part the fourteen waking hours evenly. Two of them start 16800 and 33600
        // seconds after waking, at 13:40 and 18:20.
        double start = wake + (i + 1) * 14. * 3600 / (sessions.size() + 1);
        // The wait is not counted as played, but stamina grows in it. It is 0 when the sitting
        // before ran past this start.
        Pass(std::max(0., start - now), false);
        Session(sessions[i]);
    }
}

void Career::StartDay() {
    ++day;
    adsLeft = habits.ads;
    missed = 0;
    rival = 1;
    rivalWins = 0;
    // Besides actions this holds the counters for ads and for choices made in Act, so clearing it
    // also renews those daily limits.
    doneToday.clear();
    coinsFrom.clear();
    missions = {"Daily_All"};
    std::vector<std::string> types;
    std::vector<int64_t> weights;
    std::map<std::string, std::vector<std::string>> rows;
    // A row is a candidate when its unlocking condition holds and its invalidating one, if it has
    // any, does not. They are grouped by type, as a type gives one mission at a time.
    for (const auto& row : book.Rows("DailyMissionCfgs"))
        if (Text(row.data, "ActionType") != "CompleteDailyMission" &&
            Holds(Text(row.data, "UnlockConditionType"), row.data.value("UnlockConditionValue", Values())) &&
            (Text(row.data, "InvalidConditionType").empty() ||
             !Holds(Text(row.data, "InvalidConditionType"),
                    row.data.value("InvalidConditionValue", Values()))))
            rows[Text(row.data, "TypeID")].push_back(Text(row.data, "ID"));
    // The 0.001 keeps the index inside the list: with three rows the draw stays below 2.999 and is
    // cut to 0, 1 or 2. A type without rows adds nothing.
    auto take = [&](const std::string& type) {
        if (!rows[type].empty()) missions.push_back(rows[type][size_t(Random(0, rows[type].size() - 0.001))]);
    };
    for (const auto& type : book.Rows("DailyMissionTypeCfgs")) {
        if (Whole(type.data, "MustAppearCount"))
            take(Text(type.data, "ID"));
        else if (!rows[Text(type.data, "ID")].empty())
            types.push_back(Text(type.data, "ID")), weights.push_back(Whole(type.data, "Weight"));
    }
    // Daily_All counts among the six. A drawn type leaves both lists at the same place, so it
    // cannot come twice and the weights still fit their types.
    while (missions.size() < 6 && !types.empty()) {
        size_t i = Draw(weights);
        take(types[i]);
        types.erase(types.begin() + i);
        weights.erase(weights.begin() + i);
    }
}

// The caller checks that adsLeft is above 0 and gives the reward.
void Career::WatchAd() {
    --adsLeft;
    Pass(12);
}

void Career::Session(double minutes) {
    // What the last sitting took too long is taken from this one, once: 20 minutes after an
    // overrun of 45 seconds last 1155 seconds. It carries over to the next day too.
    const double end = now + minutes * 60 - std::exchange(overtime, 0);
    while (now < end) {
        Manage();
        // Act gives up when nothing can be started, and the rest of the sitting then counts as
        // missed.
        if (!Act()) break;
    }
    missed += std::max(0., end - now);
    overtime = std::max(0., now - end);
    // Once more, for what the last action brought.
    Manage();
}

void Career::Pass(double seconds, bool isPlaying) {
    now += seconds;
    if (isPlaying) played += seconds;
    const int64_t limit = Whole(Row("InBagItemCfgs", "goods_power"), "MaxNumber");
    const double pause = Number(Setting("Energy"), "PowerCD");
    int64_t& power = bag["goods_power"];
    // The stamp moves in whole pauses, so a remainder is kept: with a pause of 300, 700 seconds
    // give two points and leave 100 for later. It moves on at the limit as well, so a full bar
    // saves up no time. Stamina above the limit is left as it is. The pause must be above 0 for
    // the loop to end.
    while (powerStamp + pause <= now) {
        powerStamp += pause;
        if (power < limit) ++power;
    }
}

// A mission that is done stays in the list as an empty string, so Today can still count it against
// the whole; here the empty ones are dropped from a copy.
std::vector<std::string> Career::MissionsLeft() const {
    auto left = missions;
    std::erase(left, "");
    return left;
}

// Goods never seen count as 0, and asking does not add them to the bag.
int64_t Career::Has(const std::string& goods) const {
    const auto found = bag.find(goods);
    return found == bag.end() ? 0 : found->second;
}

std::vector<std::string> Career::Missing() const {
    std::vector<std::string> missing;
    for (const char* table :
         {"SystemUnlockCfgs", "LiveGameCfgs", "LiveRoomEquipCfgs", "CostumeCfgs", "StudioStaffCfgs",
          "FriendCfgs", "FansCfgs", "LivePlatformCfgs", "GoOutTrafficCfgs", "GoOutActivityCfgs",
          "TutorialMissionCfgs", "AchievementCfgs"})
        for (const auto& row : book.Rows(table)) {
            const std::string id = Text(row.data, "ID");
            // What the player has without earning it is not expected in the diary: defaults, the
            // first vehicle and costumes that the store does not show.
            const bool isGiven =
                Whole(row.data, "IsDefault") || id == "Vehicle_1" ||
                (std::string_view(table) == "CostumeCfgs" && !Whole(row.data, "IsShowStore"));
            if (!isGiven && !diary.Find(id)) missing.push_back(id);
        }
    return missing;
}

std::string Career::Today() const {
    std::ostringstream line;
    // The method is const, so an action not done today must be looked up without creating its
    // entry.
    const auto count = [&](const char* action) {
        return doneToday.contains(action) ? doneToday.at(action) : 0;
    };
    int known = 0;
    for (const auto& [id, game] : games) known = std::max(known, game.proficiency);
    line << "day " << day << ": " << int(MinutesPlayed()) << " min, " << int(MinutesMissed()) << " missed, "
         << diary.CountOn(day) << " new, " << count("LiveTimes") << " streams, +" << count("GetMoney")
         << " coins (" << Has("goods_coin") << " left), " << Has("goods_fans") << " fans, " << games.size()
         << " games, " << Trophies() << " trophies, best score "
         << (done.contains("score") ? done.at("score") : 0) << ", " << furniture.size() << " things, skills "
         << SkillLevels() << ", staff " << StaffLevels() << ", vehicle " << vehicle << ", proficiency "
         << known << ", " << count("PlatformPKTimes") << " battles";
    for (const auto& [id, rank] : ranks) line << " #" << rank;
    // Finished missions are the empty strings: two of them among six print as 2/6.
    line << ", potential " << Has("goods_Potential") << ", books " << Has("goods_ExpBook") << ", missions "
         << std::ranges::count(missions, std::string()) << "/" << missions.size() << "; coins from";
    for (const auto& [source, coins] : coinsFrom) line << " " << source << " " << coins;
    return line.str();
}

// PK and Solo have tables of their own; another name is a group in the first row of GameSettings,
// whose first element holds the values. An unknown group throws.
const Json& Career::Setting(const char* group) const {
    if (std::string_view(group) == "PK") return book.Rows("PKSettingCfgs")[0].data;
    if (std::string_view(group) == "Solo") return book.Rows("SoloSettingCfgs")[0].data;
    return book.Rows("GameSettings")[0].data.at(group)[0];
}

// Levels count from 1 and the list from 0, so level 3 is element 2.
const Json& Career::Level(const std::string& game, int level) const {
    return Row("LiveGameCfgs", game)["GameLVs"][level - 1];
}

// Throws for an unknown id, so callers use the result without a check.
const Json& Career::Row(const char* table, const std::string& id) const {
    const Json* row = book.Find(table, id);
    if (!row) throw std::runtime_error(std::string(table) + " has no row " + id);
    return *row;
}

// The last row whose range has begun wins, so the rows must rise: with starts at 2, 10 and 20,
// twelve staff levels take the second. The levels must reach the first start.
const Json& Career::TrainingRow() const {
    const Json* row = nullptr;
    for (const auto& one : book.Rows("SmallGameTaskAwardCfg"))
        if (StaffLevels() >= At(one.data["StaffLevelRange"], 0)) row = &one.data;
    return *row;
}

// A level outside the ranges gets the last row.
const Json& Career::RivalRow(int level) const {
    for (const auto& one : book.Rows("SoloCharacterCfgs"))
        if (Contains(one.data["LeveRange"], level)) return one.data;
    return book.Rows("SoloCharacterCfgs").back().data;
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

// The effect is the one listed for exactly the worker's level, not a sum over the levels below. It
// is 0 for somebody not hired.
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
    // Each level adds its own row, so level 3 brings the values of rows 1, 2 and 3 together.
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

// A first level counts once its download has ended; a higher one counts even while its upgrade
// runs, which Stream does not allow.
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

size_t Career::Draw(const std::vector<int64_t>& weights) {
    // PlaceByWeight asks its items for GetWeight, so the plain numbers are wrapped. They must fit
    // into 32 bits.
    struct Weight {
        int64_t weight;
        int32_t GetWeight() const { return int32_t(weight); }
    };
    std::vector<Weight> list;
    for (int64_t weight : weights) list.push_back({weight});
    // Seeded from the career's own generator, so that these draws repeat with the seed as well.
    Engine::SeededRandom draw{int32_t(random())};
    return ::Game::ExtendMethods::PlaceByWeight(list, draw);
}

}  // namespace Economy
