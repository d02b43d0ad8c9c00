/*
 * Checks a loaded book of game tables against its schema first and against the rules of the game
 * afterwards. The first pass walks the rows field by field, follows references and compares
 * translations; the second runs one method for each area of the game and reads fields by name, so
 * it starts only when the first pass left no faults. A broken rule goes through Expect to
 * book.Complain with a place, and the check goes on. A missing row that later steps must read is
 * thrown as a Fault by Needed, which ends that one method and not the run. Sprites and templates
 * that rows name are collected in book.needs.
 */
#include "Tools/Tables/Checks.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <regex>

namespace Tables {

namespace {

// Tables hold whole numbers as JSON numbers or as strings, and both are read here. An empty
// string, a null or a list gives 0 without a complaint, so a rule that needs a real value must ask
// for more than 0.
long Number(const Json& value) {
    if (value.is_number()) return value.get<long>();
    return value.is_string() && !value.get<std::string>().empty() ? std::stol(value.get<std::string>()) : 0;
}

// A missing field counts as 0, the same as an empty one. A rule such as "must be 0" therefore
// holds for a row without the field.
long Number(const Json& row, const char* field) {
    return row.contains(field) ? Number(row[field]) : 0;
}
// A missing field reads as 0. The field has to be a string, because the default given to value()
// is one and the JSON library throws when the stored type does not fit it.
double Real(const Json& row, const char* field) {
    return std::stod(row.value(field, std::string("0")));
}
std::string Word(const Json& row, const char* field) {
    return row.value(field, std::string());
}

/// Chinese characters are two wide.
size_t NameWidth(const std::string& name) {
    // The text is UTF-8. The bytes 0xE4 to 0xE9 lead the three-byte characters U+4000 to U+9FFF
    // and count 2, bytes of the form 10xxxxxx continue a character and count 0, and the rest count
    // 1. So "Li" is 2 wide, and E6 9D 8E, one Chinese character, is 2 + 0 + 0 = 2.
    size_t width = 0;
    for (unsigned char byte : name) width += byte >= 0xE4 && byte <= 0xE9 ? 2 : (byte & 0xC0) != 0x80;
    return width;
}

// The result is a set, so order and repetition are lost: "{1} of {0}" and "{0}, {1}, {0}" give the
// same result. A translation may thus move a placeholder or use it twice.
std::set<std::string> Matches(const std::string& text, const std::regex& pattern) {
    return {std::sregex_token_iterator(text.begin(), text.end(), pattern, 0), {}};
}

bool Names(const Json& list, const std::string& item) {
    return std::find(list.begin(), list.end(), item) != list.end();
}

/// What the effects of a piece for the room come to, by their kinds.
std::map<std::string, long> Effects(const Json& piece) {
    // Only the first entry of Value counts, and a later effect of the same Type replaces an
    // earlier one. Equipment complains of such repeated kinds itself.
    std::map<std::string, long> effects;
    for (const auto& effect : piece["Affects"]) effects[effect["Type"]] = Number(effect["Value"][0]);
    return effects;
}

/// Whether a dearer grade gives at least as much of everything, and more of something beside the score.
bool IsWorthMore(const Json& higher, const Json& lower) {
    // A copy that is used up: each kind of the dearer grade is erased from it once compared. What
    // is left at the end are effects the dearer grade lacks. With A 5 and B 2 below and only A 6
    // above, B stays behind and the answer is false.
    auto before = Effects(lower);
    const auto after = Effects(higher);
    bool isBetter = false;
    for (const auto& [kind, value] : after) {
        // The index creates a 0 for a kind the lower grade does not have, so a new effect with a
        // positive value counts as a gain and one with a negative value as a loss.
        if (value < before[kind]) return false;
        isBetter |= value > before[kind] && !kind.ends_with("Score");
        before.erase(kind);
    }
    return isBetter && before.empty();
}

// Gives the first condition of that type, or null when there is none. The pointer leads into the
// list passed in, so that list must outlive it.
const Json* Condition(const Json& conditions, const std::string& type) {
    for (const auto& condition : conditions)
        if (condition["Type"] == type) return &condition;
    return nullptr;
}

}  // namespace

// The order matters. References and Texts test that fields hold what the schema says, and the
// methods after them index into rows, call front and back rows of tables and convert strings on
// the strength of that.
void Checks::Run() {
    for (const auto& table : book.schema.tables) {
        const auto& rows = book.Rows(table.name);
        Expect(!rows.empty(), {table.name + ".json", 1}, "the table has no rows");
        for (const auto& row : rows) References(table, row.data, row.place);
    }
    Texts();
    if (!book.faults.empty()) return;  // what follows relies on whole rows
    // Each method gets its own try, so a Fault thrown in one is recorded and the next one still
    // runs. The rules a method had not yet reached when it threw are not reported in that run. A
    // new method of rules has to be added to this list to run at all.
    for (auto check : {&Checks::Goods, &Checks::Settings, &Checks::Unlocks, &Checks::Games, &Checks::Live,
                       &Checks::Equipment, &Checks::Character, &Checks::Studio, &Checks::Social,
                       &Checks::Competition, &Checks::Goals, &Checks::Outings, &Checks::Guides})
        try {
            (this->*check)();
        } catch (const Fault& fault) {
            book.faults.push_back(fault);
        }
}

// For rows whose fields the caller reads at once. It throws where Expect would go on, because
// there would be nothing to read. The place is the head of the table's file, since a missing row
// has no place of its own.
const Json& Checks::Needed(const std::string& table, const std::string& id) const {
    const Json* row = book.Find(table, id);
    if (!row) throw Fault{{table + ".json", 1}, "there must be " + id};
    return *row;
}

// Returns whether or not the rule holds, so one run can report many breaches, and code after a
// call can't take the rule for granted. The place and the message are built before the call even
// when the rule holds, so expressions such as rows.back() in them need a table with rows.
void Checks::Expect(bool holds, const Place& place, const std::string& otherwise) {
    if (!holds) book.Complain(place, otherwise);
}

// Searches the table from its start for the place of a row. An unknown id gives the head of the
// file, so it can be used in the message about that very row being missing.
Place Checks::PlaceOf(const std::string& table, const std::string& id) const {
    for (const auto& row : book.Rows(table))
        if (row.data["ID"] == id) return row.place;
    return {table + ".json", 1};
}

// Walks one row along the fields of its record. A field whose kind is itself a record is walked
// again with the same place, so a complaint about a nested item points to the outer row while its
// text names the inner record and field.
void Checks::References(const Record& record, const Json& row, const Place& place) {
    for (const auto& field : record.fields) {
        // A missing field is no fault at this point. Rules that need it have to ask for it
        // themselves.
        if (!row.contains(field.name)) continue;
        const auto& value = row[field.name];
        const auto where = record.name + "." + field.name;
        if (const auto inner = book.schema.records.find(field.kind.word);
            inner != book.schema.records.end()) {
            for (const auto& item : value) References(inner->second, item, place);
        } else if (field.kind.word == "rule") {
            if (value == "" && field.kind.optional) continue;
            // The first argument of a rule names the set of words it may use, and the others name
            // the fields that hold the values. The word found decides how many values there must
            // be and of what kind each is.
            const auto& words = book.schema.values.at(field.kind.arguments[0]);
            const auto word = words.find(value);
            if (word == words.end()) {
                Expect(false, place, where + " does not know " + value.get<std::string>());
                continue;
            }
            // The rule's values stand in one list or in a field each.
            std::vector<std::string> given;
            for (size_t i = 1; i < field.kind.arguments.size(); ++i) {
                const auto& name = field.kind.arguments[i];
                if (!row.contains(name)) continue;
                // Items of a list are all taken, while a field of its own counts only when it is
                // filled. A word that takes one value can so leave the second field empty.
                if (row[name].is_array())
                    for (const auto& item : row[name]) given.push_back(item);
                else if (row[name] != "")
                    given.push_back(row[name]);
            }
            Expect(given.size() == word->second.size(), place,
                   where + ": " + word->first + " takes " + std::to_string(word->second.size()) + " values");
            // Stops at the shorter of both lists, because a wrong count has been reported but not
            // stopped. With two values wanted and one given there is a complaint about the count,
            // and the one value is still checked against the first kind.
            for (size_t i = 0; i < std::min(given.size(), word->second.size()); ++i)
                Value(word->second[i], given[i], where, place);
        } else if (field.isList) {
            for (const auto& item : value) Value(field.kind, item, where, place);
        } else if (value.is_string()) {
            // Values stored as JSON numbers or other types don't reach Value from here, as it
            // works on the text of a field.
            Value(field.kind, value, where, place);
        }
    }
}

// Checks one string against the kind the schema gives it. Kinds not named here pass without a
// test, so a new kind in the schema needs a branch here before its values are looked at.
void Checks::Value(const Kind& kind, const std::string& value, const std::string& where, const Place& place) {
    // Empty is fine for an optional value and for plain text. For the other kinds it goes on to
    // the tests below, where an empty reference, for example, is looked up like any other id.
    if (value.empty() && (kind.optional || kind.word == "text")) return;
    if (kind.word == "ref") {
        Expect(book.Find(kind.arguments[0], value), place,
               where + ": " + kind.arguments[0] + " has no row " + value);
    } else if (kind.word == "enum") {
        Expect(book.schema.values.at(kind.arguments[0]).contains(value), place,
               where + " does not know " + value);
    } else if (kind.word == "L") {
        Expect(book.textKeys.contains(value), place, where + ": no text for " + value);
    } else if (kind.word == "counted") {
        // The form is an id, a colon and a count. In "goods_coin:50" the colon stands at 10, and
        // the ten characters before it, "goods_coin", must be a row of the table named by the
        // argument.
        const auto colon = value.find(':');
        Expect(colon != std::string::npos && book.Find(kind.arguments[0], value.substr(0, colon)), place,
               where + ": no row of " + kind.arguments[0] + " with a count: " + value);
    } else if (kind.word == "sprite" || kind.word == "template") {
        // Pictures and templates are no rows of the book, so they can't be looked up here. They
        // are noted with their place, so that a later complaint can still point to the row that
        // asked for them.
        book.needs.push_back({kind.word, kind.arguments[0], value, place});
    } else if (kind.word == "whole" || kind.word == "real") {
        Expect(value.find_first_not_of(kind.word == "whole" ? "-0123456789" : "-.0123456789") ==
                   std::string::npos,
               place, where + " is no number: " + value);
    }
}

// A translation keeps the placeholders and pictures of the Chinese text.
void Checks::Texts() {
    // Takes a number in braces with whatever format follows it, such as {0} or {0:F1}, and whole
    // sprite tags. The match includes the format, so {0} and {0:F1} count as different
    // placeholders.
    static const std::regex placeholder(R"(\{\d+[^}]*\}|<sprite=[^>]*>)", std::regex::icase);
    // Captures the name alone, without the optional slash at the end: <sprite=coin/> gives "coin".
    static const std::regex picture(R"(<sprite=([A-Za-z_0-9]+)/?>)", std::regex::icase);
    for (const auto& [group, rows] : book.texts) {
        for (const auto& [row, place] : rows) {
            const auto id = row["ID"].get<std::string>();
            const auto chinese = row["Chinese"].get<std::string>();
            const auto expected = Matches(chinese, placeholder);
            // The Chinese column is walked too. It equals itself in the second test, so only the
            // test for empty text can fail for it.
            for (const auto& [language, text] : row.items()) {
                if (language == "ID") continue;
                Expect(!text.get_ref<const std::string&>().empty(), place, id + " is empty in " + language);
                Expect(Matches(text, placeholder) == expected, place,
                       id + ": the placeholders of " + language + " differ from the Chinese ones");
            }
            // The pictures are taken from the Chinese text alone. The comparison above asks the
            // other languages for the same sprite tags, so theirs would add nothing new.
            for (std::sregex_iterator found(chinese.begin(), chinese.end(), picture), end; found != end;
                 ++found)
                book.needs.push_back({"sprite", "ui", (*found)[1], place});
        }
    }
}

// Each kind of goods may stand once in a price and must cost at least 1. An empty price passes, so
// a caller that needs a price has to ask for it separately.
void Checks::NoRepeatedGoods(const Json& costs, const std::string& what, const Place& place) {
    std::set<std::string> seen;
    for (const auto& cost : costs) {
        const auto goods = cost["GoodsID"].get<std::string>();
        Expect(seen.insert(goods).second, place, what + " costs " + goods + " twice");
        Expect(Number(cost, "GoodsCount") > 0, place, what + " costs none of " + goods);
    }
}

// Checks that the ranges of a table, in row order, start at first, join without gap or overlap and
// cover last. With includesEnd the upper number belongs to its range: 1–5 and 6–10 join. Without
// it the upper number is where the next range begins: 0–5 and 5–9 join.
void Checks::Contiguous(const std::string& table, const std::string& field, bool includesEnd, long first,
                        long last) {
    long next = first;
    for (const auto& [row, place] : book.Rows(table)) {
        const long low = Number(row[field][0]), high = Number(row[field][1]);
        Expect(
            low == next && high >= low, place,
            table + ": " + field + " goes on at " + std::to_string(next) + ", not at " + std::to_string(low));
        // Goes on from the row's own end even after a complaint, so one gap is reported once and
        // not again for each row behind it.
        next = high + (includesEnd ? 1 : 0);
    }
    // Here next is the first number no range covers. To reach 10, the last range must end at 10 or
    // more when the end is included, and at 11 or more when it is not.
    Expect(next > last, {table + ".json", 1}, table + ": " + field + " must reach " + std::to_string(last));
}

// The order of rows counts here, since the first row of the props is held to a certain id. The
// complaints about too few goods point to the last row, where new ones would be added.
void Checks::Goods() {
    const auto& rows = book.Rows("InBagItemCfgs");
    Expect(rows.size() <= 100, rows.back().place, "the bag holds at most 100 kinds of goods");
    std::map<std::string, int> families;
    for (const auto& [row, place] : rows) {
        const auto id = Word(row, "ID");
        // Number gives 0 for a field that is absent or empty, so leaving TotalCount out is the
        // same as having no cap.
        Expect(Number(row, "TotalCount") == 0, place, id + ": a cap would refuse whole awards");
        Expect(id == "goods_power" || Number(row, "MaxNumber") == 0, place,
               id + ": only stamina has a limit");
        // The chain of && counts a row only when its id has the prefix. The first gameprop_prop
        // row raises its count from 0 to 1 and is then compared with gameprop_prop1; the second
        // makes it 2 and is not compared. The Materia families are counted here but have no fixed
        // first id.
        for (const char* family :
             {"gameprop_prop", "Materia_CharProperty", "Materia_Staff", "Materia_Vehicle"})
            if (id.starts_with(family) && ++families[family] == 1 && id.starts_with("gameprop_"))
                Expect(id == "gameprop_prop1", place, "gameprop_prop1 must be the first of the props");
        Expect(!id.starts_with("gameprop_") || id.starts_with("gameprop_prop"), place,
               id + " would never be drawn: props begin with gameprop_prop");
    }
    for (const char* family : {"gameprop_prop", "Materia_CharProperty", "Materia_Staff", "Materia_Vehicle"})
        Expect(families[family] >= 2, rows.back().place,
               std::string("too few goods of the family ") + family);
    // Reports every one of these that is missing. It runs before the calls of Needed below, which
    // would end the method at the first one they don't find.
    for (const char* id : {"goods_coin", "goods_fans", "goods_power", "goods_Potential", "goods_ExpBook"})
        Expect(book.Find("InBagItemCfgs", id), rows.back().place, std::string("there must be ") + id);

    const auto& power = Needed("InBagItemCfgs", "goods_power");
    // Compared as whole numbers, and equal is allowed: a start with full stamina passes. A
    // goods_power without MaxNumber reads as a limit of 0 and passes only with a start of 0.
    Expect(Number(power, "DefaultAmount") <= Number(power, "MaxNumber"),
           PlaceOf("InBagItemCfgs", "goods_power"), "more stamina at the start than it ever recovers to");
    Expect(Number(Needed("InBagItemCfgs", "goods_fans"), "DefaultAmount") == 0,
           PlaceOf("InBagItemCfgs", "goods_fans"), "with any fans the first guide ends unseen");
}

// Each group of settings is a list whose first entry is read. The rules tie numbers to the guides
// and small games that count on them, so a change of balance that breaks a guide shows up here.
void Checks::Settings() {
    const auto& rows = book.Rows("GameSettings");
    const auto place = rows[0].place;
    Expect(rows.size() == 1, place, "one row of settings");
    const auto& common = rows[0].data["Common"][0];
    const auto& barrage = rows[0].data["Barrage"][0];
    const auto& gifts = rows[0].data["LiveGift"][0];
    const auto& small = rows[0].data["SmallGame"][0];
    // Goes by the name, so a new setting in one of these groups that ends in "Interval" is held to
    // this rule without any change here. The small games' group is not among them.
    for (const auto* group : {&common, &barrage, &gifts})
        for (const auto& [name, value] : group->items())
            if (name.ends_with("Interval") || name == "BombTime" || name == "BarrageCountPerBomb")
                Expect(value.is_number() ? value > 0 : std::stod(value.get<std::string>()) > 0, place,
                       name + " must be above 0");
    // Cut to whole seconds, 0.5 would become 0, although the rule above accepts it as greater than
    // 0. Hence the stricter limit.
    Expect(Real(gifts, "SpawnGiftInterval") >= 1, place, "SpawnGiftInterval is cut to whole seconds");
    Expect(Number(common, "DoubleAwardAddEnergyMultiple") >= 1, place, "double income would stop all energy");
    Expect(Number(common, "FreeImmEndRemainTime") == 30, place,
           "the first guide and the hints count on 30 s");
    Expect(Number(common, "ImmediatelyEndTimes") >= 1, place, "the third guide ends a live early");
    Expect(Number(common, "DefaultInteractSchedule") == Number(common, "MaxInteractSchedule"), place,
           "the fourth guide needs a small game that is ready");
    // Both numbers have to be even, so that adding the second to the first keeps it even: 18 and 4
    // give 22 cards, or 11 pairs.
    Expect(Number(small, "StudioVim") >= 18 && Number(small, "StudioVim") % 2 == 0 &&
               Number(small, "StudioAdAdd") % 2 == 0,
           place, "cards are turned in pairs, 18 at least");
    Expect(Number(small, "DefaultVim") >= 12, place, "the dig guide needs 12 taps");
    // The upper number must be greater than the lower one, not equal, because Song takes it as the
    // first count that no longer occurs: 3 and 6 mean 3 to 5 bars.
    Expect(Number(small["InteractSingCount"][0]) >= 1 &&
               Number(small["InteractSingCount"][0]) < Number(small["InteractSingCount"][1]),
           place, "a song needs a bar");
    Song(small, place);
    for (const char* list : {"BestStyleGift", "BadStyleGift"}) {
        std::set<std::string> seen;
        // An entry is the id of a gift, a colon and a change of its weight, which may be negative.
        // With a weight of 20 in LiveGiftCfgs, an entry of -30 would come to -10 and is refused,
        // while -20 gives 0 and passes.
        for (const std::string entry : gifts[list]) {
            const auto id = entry.substr(0, entry.find(':'));
            Expect(seen.insert(id).second, place, std::string(list) + " names " + id + " twice");
            const auto weight = std::stol(entry.substr(entry.find(':') + 1));
            // An id without a row in LiveGiftCfgs throws here, so the rules further down, on songs
            // already passed but on stamina not, are then left out for that run.
            Expect(weight + Number(Needed("LiveGiftCfgs", id), "Weight") >= 0, place,
                   id + " would weigh less than nothing");
        }
    }
    const auto& start = Needed("InBagItemCfgs", "goods_power");
    const auto stamina = [&](const char* game) {
        return Number(Needed("LiveGameCfgs", game)["GameLVs"][0], "StrengthConsume");
    };
    // The guided lives are two of the first game and one of the second, each at its first level.
    // If they take 10 and 15, the player has to start with at least 2 × 10 + 15 = 35.
    Expect(Number(start, "DefaultAmount") >= 2 * stamina("PC_Game_1001") + stamina("PC_Game_1002"), place,
           "the stamina at the start does not last for the guided lives");
}

/// The shortest bar in the quickest song, and the longest in the slowest, can be held by a finger.
void Checks::Song(const Json& small, const Place& place) {
    // The song's ranges are pairs of strings: index 0 is the lower end and index 1 the upper one.
    const auto number = [&](const char* range, int end) {
        return std::stod(small[range][end].get<std::string>());
    };
    const double shortest = number("InteractBarLength", 0), longest = number("InteractBarLength", 1);
    // A bar lasts as long as its share of the whole track. The track is the lead, this bar, the
    // other bars and one gap for each bar. A bar of 100 among five, the others 300 long, in a song
    // of 20 s: 400 + 100 + 4 × 300 + 5 × 150 = 2450, and 100 × 20 / 2450 is about 0.82 s.
    const auto seconds = [&](double bar, double others, double count, double duration) {
        constexpr double Lead = 400, Gap = 150;
        return bar * duration / (Lead + bar + (count - 1) * others + count * Gap);
    };
    // Takes the two extremes, so the mixtures between them hold too. The shortest time comes from
    // a short bar among the most and longest others in the quickest song, the longest time from a
    // long bar among the fewest and shortest others in the slowest one.
    Expect(seconds(shortest, longest, number("InteractSingCount", 1) - 1,
                   number("InteractSingDuraction", 0)) > 0.8 &&
               seconds(longest, shortest, number("InteractSingCount", 0),
                       number("InteractSingDuraction", 1)) < 5,
           place, "the bars of a song must last about 1 to 4 seconds");
}

void Checks::Unlocks() {
    const auto& rows = book.Rows("SystemUnlockCfgs");
    Expect(rows.size() == 10, rows.back().place, "ten features unlock");
    // The kinds of condition after which a locked button is looked at again. ViewStudioCondition
    // is let off this rule; a gate of another row with a kind outside this set would stay shut
    // even when its condition is met.
    static const std::set<std::string> refreshed = {"NeedFans", "NeedGameAmount", "NeedStudioStaffLevel",
                                                    "NeedBuyGameAmount"};
    for (const auto& [row, place] : rows)
        Expect(row["ID"] == "ViewStudioCondition" || refreshed.contains(row["Type"]), place,
               "a locked button never notices " + Word(row, "Type"));
    // Nine ids are asked for, ButtonCondition_1001 to ButtonCondition_1009, which leaves room for
    // one more among the ten rows.
    for (int i = 1001; i <= 1009; ++i)
        Expect(book.Find("SystemUnlockCfgs", "ButtonCondition_" + std::to_string(i)), rows.back().place,
               "a button's gate is missing");
    // An upper limit: the gate may open earlier than at 200 fans but not later, or the fourth
    // guide would point to a button that is still locked.
    const auto& interact = Needed("SystemUnlockCfgs", "ButtonCondition_1009");
    Expect(interact["Type"] == "NeedFans" && Number(interact["Value"][0]) <= 200,
           PlaceOf("SystemUnlockCfgs", "ButtonCondition_1009"),
           "at 200 fans the fourth guide plays a small game");
    // A lower limit, the other way round: this gate must not open before the player can own the
    // three games that the first PK takes.
    const auto& platforms = Needed("SystemUnlockCfgs", "ButtonCondition_1006");
    Expect(platforms["Type"] == "NeedGameAmount" && Number(platforms["Value"][0]) >= 3,
           PlaceOf("SystemUnlockCfgs", "ButtonCondition_1006"), "the first PK takes three games");
}

void Checks::Games() {
    const auto& rows = book.Rows("LiveGameCfgs");
    const auto coins = Number(Needed("InBagItemCfgs", "goods_coin"), "DefaultAmount");
    // The ids of the games by type, in the order of the rows. That order is what the rules about
    // being in sight measure further down.
    std::map<std::string, std::vector<std::string>> types;
    for (const auto& style : book.Rows("LiveStyleCfgs"))
        Expect(!style.data["ID"].get<std::string>().empty(), style.place, "");
    // Ends up as the shortest interval between bad comments over all levels of all games, which is
    // the hardest case for Energy. The starting value is only an upper bound that real intervals
    // should lie below.
    double quickest = 1000;
    std::string usual;
    for (const auto& [row, place] : book.Rows("LiveStyleCfgs"))
        if (Number(row, "IsDeafault") == 1) {
            Expect(usual.empty(), place, "only one style is the usual one");
            usual = Word(row, "ID");
        }
    // Whether some game is still waiting for an update. The rule it switches on stands near the
    // end, since it searches every table.
    const bool wantsAll = std::any_of(
        rows.begin(), rows.end(), [](const Row& row) { return Condition(row.data["Unlock"], "NeedUpdate"); });
    for (const auto& [row, place] : rows) {
        const auto id = Word(row, "ID");
        types[row["Type"]].push_back(id);
        long score = 0, expected = 0;
        for (const auto& step : row["Score"]) {
            // Rising strictly from 0, so marks of 100, 300 and 900 pass, while 100, 100 or a first
            // mark of 0 do not.
            Expect(Number(step) > score, place, id + ": the marks of Score must rise from above 0");
            score = Number(step);
        }
        for (const auto& level : row["GameLVs"]) {
            // Raised for each row whether it fits or not, so it ends as the number of levels and
            // serves the rule of three below. With levels 1 and 3, the second is compared with 2
            // and reported.
            Expect(Number(level, "Level") == ++expected, place, id + ": a level is missing");
            Expect(Real(level, "BadBarrageInterval") > 0, place, id + ": bad comments need an interval");
            quickest = std::min(quickest, Real(level, "BadBarrageInterval"));
            const auto& steps = level["LiveLvUpUnlock"];
            Expect(steps.empty() || steps[0]["Type"] == "NeedLiveGameCount", place,
                   id + ": the first step to a level is a number of lives");
        }
        Expect(expected >= 3, place, id + " needs at least three levels");
        for (const auto& style : row["TerribleStyle"])
            Expect(!Names(row["PerfectStyle"], style), place, id + ": a style is both perfect and terrible");
    }
    // Has to come after the loop over all games, which finds the shortest interval.
    Energy(quickest);
    // The first level of a game, which is the state the guides meet it in. It throws when the game
    // is missing, so the loop below names the missing games before the rules make use of this.
    const auto first = [&](const char* id) -> const Json& {
        return Needed("LiveGameCfgs", id)["GameLVs"][0];
    };
    for (const char* id :
         {"PC_Game_1001", "PC_Game_1002", "PC_Game_1003", "PC_Game_1004", "PC_Game_1005", "Mobile_Game_1001"})
        Expect(book.Find("LiveGameCfgs", id), rows.back().place, std::string("there must be ") + id);
    for (const char* id : {"PC_Game_1001", "PC_Game_1002"}) {
        const auto place = PlaceOf("LiveGameCfgs", id);
        Expect(Number(first(id), "UpgradeTime") == 0, place,
               std::string(id) + " is guided: no waiting for it");
        Expect(!Names(Needed("LiveGameCfgs", id)["PerfectStyle"], usual), place,
               std::string(id) + ": the guides wait for a live that is not perfect at once");
        const auto& pc = types["PC"];
        // The distance from the start of the list is 0 for the first game of the type, so the
        // guided one must be among the first four rows of type PC. Moving rows in the table can
        // break this.
        Expect(std::find(pc.begin(), pc.end(), id) - pc.begin() < 4, place,
               std::string(id) + " must be in sight");
    }
    const auto& mobile = types["Mobile"];
    Expect(std::find(mobile.begin(), mobile.end(), "Mobile_Game_1001") - mobile.begin() < 4,
           PlaceOf("LiveGameCfgs", "Mobile_Game_1001"), "Mobile_Game_1001 must be in sight");
    const auto start = PlaceOf("LiveGameCfgs", "PC_Game_1001");
    Expect(Number(first("PC_Game_1001"), "Price") <= coins, start, "the first game is too dear");
    Expect(Number(first("PC_Game_1001"), "PlayTime") >= 75, start,
           "the first live is too short for its guide");
    Expect(Needed("LiveGameCfgs", "PC_Game_1001")["Unlock"].empty(), start, "the first game is open");
    // The guides buy a camera after the first live and the second game after the next one. Only what the
    // audience pays is certain.
    const auto& common = book.Rows("GameSettings")[0].data["Common"][0];
    // Whole numbers, worked out from left to right and cut at each division, so the order of the
    // factors matters. With 90 s, 100 for DefaultAudAddPer and 5000 for AudConvCoinPct: 9000 / 60
    // = 150, 150 × 5000 / 10000 = 75 coins.
    const auto pay = Number(first("PC_Game_1001"), "PlayTime") * Number(common, "DefaultAudAddPer") / 60 *
                     Number(common, "AudConvCoinPct") / 10000;
    // Only the first entry of the price is read. Equipment makes sure that coins stand there.
    const auto camera =
        Number(Needed("LiveRoomEquipCfgs", "LiveRoom_Camera_01")["BuyConsums"][0], "GoodsCount");
    // Follows the purse of a new player: 100 coins, a game for 60, pay of 75 and a camera for 80
    // leave 35. The next live pays 75 again, so the second game may cost up to 110.
    const auto left = coins - Number(first("PC_Game_1001"), "Price") + pay - camera;
    Expect(left >= 0, PlaceOf("LiveRoomEquipCfgs", "LiveRoom_Camera_01"), "the first camera is too dear");
    Expect(left + pay >= Number(first("PC_Game_1002"), "Price"), PlaceOf("LiveGameCfgs", "PC_Game_1002"),
           "the second game is too dear");
    Expect(types["PC"].size() >= 8, rows.back().place, "8 PC games, please");
    for (const char* type : {"Mobile", "Handheld", "Console"})
        Expect(types[type].size() >= 3, rows.back().place, std::string("3 games, please: ") + type);
    // Searches the whole text of each row, so the condition is found at whatever depth it stands
    // and in whichever table of the schema.
    if (wantsAll)
        for (const auto& table : book.schema.tables)
            for (const auto& [row, place] : book.Rows(table.name))
                Expect(row.dump().find("NeedBuyAllGames") == std::string::npos, place,
                       "all games can't be had while one waits for an update");

    const auto& bands = book.Rows("ProficiencyCfgs");
    // The bands must begin at 0 and touch: 0–100, then 100–250. The end of one is the start of the
    // next, and a band that ends where it starts is refused.
    long border = 0, level = 0;
    for (const auto& [row, place] : bands) {
        Expect(Number(row, "StartValue") == border && Number(row, "EndValue") > border, place,
               "a band of proficiency begins where the last one ends");
        Expect(Number(row, "Level") == ++level, place, "the levels of proficiency count 1, 2, 3 …");
        border = Number(row, "EndValue");
    }
    // Compares numbers of rows only: with 12 styles there have to be 11 thresholds, as the usual
    // style is there from the start.
    Expect(book.Rows("ProficiencyUnlockStyleCfgs").size() + 1 == book.Rows("LiveStyleCfgs").size(),
           book.Rows("ProficiencyUnlockStyleCfgs").back().place,
           "each style but the usual one needs a threshold");
}

/// What a tap lets come sooner brings energy back, but less than the tap takes, during double income as well.
void Checks::Energy(double secondsBetweenBadComments) {
    const auto& [settings, place] = book.Rows("GameSettings")[0];
    const auto &common = settings["Common"][0], &comments = settings["Barrage"][0],
               &gifts = settings["LiveGift"][0];
    // Energy that comes in each second from bad comments and from gifts. The intervals are real
    // numbers, so nothing is cut: 2 for a comment every 4 s and 3 for a gift every 6 s make 0.5 +
    // 0.5 = 1.
    const double aSecond = Number(comments, "AddEnergyPerBarrage") / secondsBetweenBadComments +
                           Number(gifts, "AddEnergyPerTapGift") / Real(gifts, "SpawnGiftInterval");
    // A tap saves DecStreamingSec seconds, so that many seconds of energy arrive sooner. At 1 a
    // second, with 1 s saved and a multiple of 2, a tap brings back 2 and must take at least 3.
    // Equal is refused as well, because tapping would then be free.
    Expect(aSecond * Number(common, "DecStreamingSec") * Number(common, "DoubleAwardAddEnergyMultiple") <
               Number(common, "ConsumeEnergyPerTap"),
           place, "a tap brings back more energy than it takes");
}

// Goes through what can happen during a live in turn: gifts, comments, questions, the cannon,
// visitors and the streamer's own talk. Most rules ask for a minimum of variety, counted into maps
// by type and judged after the loop.
void Checks::Live() {
    std::map<std::string, int> gifts, tags;
    for (const auto& [row, place] : book.Rows("LiveGiftCfgs")) {
        ++gifts[row["Type"]];
        Expect(Number(row, "Weight") >= 0, place, "a gift can't weigh less than nothing");
    }
    const auto end = book.Rows("LiveGiftCfgs").back().place;
    for (const char* id : {"gifts_1001", "gifts_1002"}) {
        const auto* gift = book.Find("LiveGiftCfgs", id);
        Expect(gift && (*gift)["Type"] == "InLive", end, std::string(id) + " is sent in a live");
    }
    Expect(gifts["InLive"] >= 6 && gifts["NotLive"] >= 3, end, "too few gifts");

    std::map<std::string, int> kinds;
    for (const auto& [row, place] : book.Rows("LiveBarrageCfgs")) {
        const bool isBad = row["Type"] == "Bad";
        // Comments tied to one game are left out of this count, because they can't fill a live of
        // another game. Their tags still count below.
        if (Word(row, "LiveGameID").empty()) ++kinds[row["Type"]];
        // Works both ways: a bad comment without tags is refused, and so is a tag on a comment
        // that is not bad.
        Expect(isBad == !row["Tag"].empty() && row["Tag"].size() <= 4, place,
               "bad comments have 1 to 4 tags");
        for (const auto& tag : row["Tag"]) ++tags[tag];
    }
    Expect(kinds["Normal"] >= 40 && kinds["Bad"] >= 15, {"LiveBarrageCfgs.json", 1}, "too few comments");
    for (const auto& [tag, kindsOfIt] : book.schema.values.at("EBarrageTag"))
        Expect(tags[tag] >= 3, {"LiveBarrageCfgs.json", 1}, "too few bad comments with the tag " + tag);

    for (const auto& [row, place] : book.Rows("LiveFansQACfgs")) {
        long right = 0;
        // Adds up the marks instead of looking for one, so a question with no right answer gives
        // 0, one with two gives 2, and both are refused.
        for (const auto& option : row["Options"]) right += Number(option, "IsCorrect");
        Expect(right == 1, place, "a question has one right answer");
    }
    long level = 0;
    for (const auto& [row, place] : book.Rows("LiveCannonCfgs")) {
        // Starts at 0, unlike the levels of games, staff and vehicles, which start at 1. The
        // counter is compared first and raised afterwards.
        Expect(Number(row, "Level") == level++, place, "the cannon's levels count 0, 1, 2 …");
        Expect(Number(row, "HP") >= 1 && Number(row, "AIXroundHit") >= 1 && Real(row, "MoveSpeedMin") >= 40 &&
                   Real(row, "MoveSpeedMin") <= Real(row, "MoveSpeedMax"),
               place, "the ships can't fight with these numbers");
        // As wide as they are drawn, in interface units.
        constexpr long Sea = 572, Rock = 56, Gap = 40;
        // All rocks and the gaps between them must fit into the sea, and a gap must let a ball
        // through. Five rocks 70 apart need 5 × 56 + 4 × 70 = 560 and fit into 572; six need 686
        // and don't.
        const long rocks = Number(row, "ObstacleAmount"), gap = Number(row, "Obstacle");
        Expect(gap >= Gap && rocks * Rock + (rocks - 1) * gap <= Sea, place,
               "no ball gets through between these rocks");
    }

    std::map<std::string, int> events;
    int firstTimes = 0;
    for (const auto& [row, place] : book.Rows("RandomEventCfgs")) {
        const auto id = Word(row, "ID"), type = Word(row, "Type");
        // Events of the start go by the beginning of their id. They are counted apart and don't
        // help to reach the minimum for their type, since they are gone after the first time.
        const bool once = id.starts_with("First5TimesEvent");
        if (once)
            ++firstTimes;
        else
            ++events[type];
        // An event of the start must be able to come at once, so it can have neither a visitor nor
        // a condition to wait for.
        Expect(!once || (type == "NoBodyEvent" && row["Unlock"].empty()), place,
               id + " would block all events");
        Expect(Number(row, "DailyLimit") >= 1, place, id + " never comes");
        Expect(type == "NoBodyEvent" || !Word(row, "RoleID").empty(), place, id + ": nobody comes for it");
        const auto& options = row["Options"];
        // A special event is a task with a single option, while the other types offer a choice of
        // two.
        Expect(type == "SpecialEvent" ? options.size() == 1 : options.size() == 2, place,
               id + ": a wrong number of options");
        for (const auto& option : options) Expect(!option["Result"].empty(), place, id + ": nothing happens");
        // Visitors tell the end themselves, the card shows the others.
        for (const auto& option : options)
            for (const auto& result : option["Result"])
                Expect(!Word(result, type == "BodyEvent" ? "TalkID" : "DesID").empty(), place,
                       id + ": nobody tells how it ends");
        if (type == "SpecialEvent")
            Expect(Number(row, "KeepTime") > 0 && !options[0]["Result"][0]["ResultAward"].empty(), place,
                   id + ": a task takes time and pays");
        if (type == "BodyEvent") {
            // Comparing the two tests with != makes exactly one of them true: either the first
            // option pays or the second one, but not both and not neither.
            Expect(options.size() == 2 && options[0]["Result"][0]["ResultAward"].empty() !=
                                              options[1]["Result"][0]["ResultAward"].empty(),
                   place, id + ": one option pays, the other does not");
            // The condition itself must be there. A visitor without NeedFans could come from the
            // beginning, so a missing one is refused just as a number below 150 is.
            const auto* fans = Condition(row["Unlock"], "NeedFans");
            Expect(fans && Number((*fans)["Value"][0]) >= 150, place,
                   id + " would knock during the first guides");
        }
    }
    Expect(firstTimes == 5, {"RandomEventCfgs.json", 1}, "five events come once at the start");
    Expect(events["NoBodyEvent"] >= 5 && events["BodyEvent"] >= 4 && events["SpecialEvent"] >= 3 &&
               book.Find("RandomEventCfgs", "BodyEvent_1002"),
           {"RandomEventCfgs.json", 1}, "too few events");

    std::map<std::string, int> talks;
    // Counts the single lines of the talks by their type, not the rows, as one row can hold lines
    // of several types.
    for (const auto& [row, place] : book.Rows("TalkCfgs"))
        for (const auto& line : row["StreamerTalk"]) ++talks[line["Type"]];
    for (const auto& [type, kindsOfIt] : book.schema.values.at("TalkType"))
        Expect(talks[type] >= 3, {"TalkCfgs.json", 1}, "the streamer has too little to say: " + type);
}

void Checks::Equipment() {
    // Slots that must start empty. A default item in one of them would count as bought, and the
    // guides and goals that wait for a purchase would be met too early.
    static const std::set<std::string> bought = {"Camera", "FillLight", "Microphone", "Speaker",
                                                 "Chair",  "Carpet",    "Plants",     "PhoneCabinet"};
    std::map<std::string, std::set<long>> grades;
    std::map<std::string, int> defaults;
    // The row last seen in each slot. The rows of a slot must therefore stand from the cheapest
    // grade to the dearest; other slots may stand between them. The pointers lead into the book's
    // rows, which must not be changed during the loop.
    std::map<std::string, const Json*> lower;
    long faster = 0;
    for (const auto& [row, place] : book.Rows("LiveRoomEquipCfgs")) {
        const auto id = Word(row, "ID"), slot = Word(row, "DecType");
        grades[slot].insert(Number(row, "VerticalType"));
        // Puts this row in and takes the former one out in a single step. The first row of a slot
        // gets null back and is compared with nothing.
        if (const Json* below = std::exchange(lower[slot], &row))
            Expect(IsWorthMore(row, *below), place, id + " is no better than " + Word(*below, "ID"));
        if (Number(row, "IsDefault") == 1) {
            ++defaults[slot];
            Expect(!bought.contains(slot), place, id + " must be bought: guides and goals count it");
        } else {
            // Games reads the first entry of a price as coins when it works out whether the first
            // camera can be paid, so the order within a price is a rule and not a habit.
            Expect(!row["BuyConsums"].empty() && row["BuyConsums"][0]["GoodsID"] == "goods_coin", place,
                   id + ": coins come first in a price");
        }
        NoRepeatedGoods(row["BuyConsums"], id, place);
        std::set<std::string> effects;
        for (const auto& effect : row["Affects"]) {
            Expect(effects.insert(effect["Type"]).second, place,
                   id + ": only the first effect of a kind counts");
            // The sum runs over all rows and not over the best one, because the reductions are
            // taken together. Three items with 20, 30 and 40 come to 90 and pass; another 10 would
            // reach 100 and is refused.
            if (effect["Type"] == "ReduceDonwloadGameTime") faster += Number(effect["Value"][0]);
        }
    }
    const Place file{"LiveRoomEquipCfgs.json", 1};
    Expect(faster < 100, file, "with all routers downloads take no time");
    Expect(defaults["Door"] == 1, file, "without a door nobody can knock");
    for (const auto& [slot, kinds] : book.schema.values.at("ELiveRoomEquipType"))
        Expect(grades[slot].size() >= 3, file, "3 grades, please: " + slot);
    for (const char* id : {"LiveRoom_Camera_01", "LiveRoom_PhoneCabinet_01"}) {
        const auto* row = book.Find("LiveRoomEquipCfgs", id);
        Expect(row && Number(*row, "DeliverSecond") == 0 && (*row)["Unlocks"].empty(),
               PlaceOf("LiveRoomEquipCfgs", id), std::string(id) + " is guided: it comes at once");
    }
    // Both ends of EquipLevel belong to the range, so a rival with 2 and 4 needs the grades 2, 3
    // and 4 in each of the four slots. This has to wait until the loop above has gathered the
    // grades.
    for (const auto& [row, place] : book.Rows("SoloCharacterCfgs"))
        for (long grade = Number(row["EquipLevel"][0]); grade <= Number(row["EquipLevel"][1]); ++grade)
            for (const char* slot : {"Desk", "PC", "Microphone", "Router"})
                Expect(grades[slot].contains(grade), place, std::string("no such grade of ") + slot);
}

void Checks::Character() {
    std::map<std::string, long> levels;
    for (const auto& [row, place] : book.Rows("CharacterCfgs")) {
        // Each type counts for itself, so the rows of different attributes may be mixed, as long
        // as the levels within one type go 1, 2, 3 in order.
        Expect(Number(row, "Level") == ++levels[row["Type"]], place, "a level is missing");
        Expect(Number(row, "LiveEnergyLimit") >= Number(row, "DefaultEnergy"), place,
               "more energy than fits");
        NoRepeatedGoods(row["UpLevelConsum"], Word(row, "ID"), place);
        // Holds the first entry of the price to potential and lets further kinds of goods pass. A
        // price without entries passes too.
        for (const auto& cost : row["UpLevelConsum"])
            Expect(cost == row["UpLevelConsum"][0] ? cost["GoodsID"] == "goods_Potential" : true, place,
                   "potential is the main price of an attribute");
    }
    const Place file{"CharacterCfgs.json", 1};
    for (const auto& [type, highest] : levels)
        Expect(highest == levels["PC"] && highest >= 10, file, "all attributes end at one level, 10 or more");
    // Looks for the first level of the Mobile attribute alone, the one the guide raises. Its price
    // is compared with the poorest result that the first dig can have.
    for (const auto& [row, place] : book.Rows("CharacterCfgs")) {
        if (row["Type"] != "Mobile" || Number(row, "Level") != 1) continue;
        const auto& dig = book.Rows("GetPotencyCfgs")[0].data;
        long least = 1000000;
        for (const char* style : {"Style1", "Style2", "Style3", "Style4"}) {
            // The four styles hold two numbers around a '#'. A style counts only when the first
            // number is above 0, and then the second is its yield. With "30#5", "20#8" and "0#2"
            // the least is 5, as the last one can't come up.
            const auto text = Word(dig, style);
            if (const auto sign = text.find('#'); sign != std::string::npos && std::stol(text) > 0)
                least = std::min(least, std::stol(text.substr(sign + 1)));
        }
        Expect(row["UpLevelCond"].empty() && row["UpLevelConsum"].size() == 1 &&
                   Number(row["UpLevelConsum"][0], "GoodsCount") <= least,
               place, "the guide raises this attribute right after the first dig");
    }

    std::map<std::string, int> starts, pool, sold;
    std::map<std::string, std::map<std::string, int>> outfits;
    for (const auto& [row, place] : book.Rows("CostumeCfgs")) {
        const auto id = Word(row, "ID"), type = Word(row, "Type");
        starts[type] += Number(row, "IsDefault") == 1;
        pool[type] += Number(row, "IsRandomPool") == 1;
        sold[type] += Number(row, "IsShowStore") == 1;
        // A set of bits: 1 stands for the male start outfit, 2 for the female one, 3 for both and
        // 0 for neither. The rule further down wants exactly one piece of each type for each sex,
        // apart from the head.
        const auto sexes = Number(row, "IsDefaultSex");
        if (sexes & 1) ++outfits["Male"][type];
        if (sexes & 2) ++outfits["Female"][type];
        // Compares two yes-or-no answers, so it binds both sides: wing_void must belong to a start
        // outfit, and no other wing may.
        Expect(type != "Wing" || (sexes != 0) == (id == "wing_void"), place, "only wing_void means no wings");
        Expect(id != "wing_1001", place, "wing_1001 is another name of wing_void");
        // Wings and the mouse are not chosen at the beginning, so they may be part of the first
        // outfit without being marked as default.
        Expect(sexes == 0 || type == "Wing" || type == "Mouse" || Number(row, "IsDefault") == 1, place,
               id + " is worn at first, so it must be there to choose");
        NoRepeatedGoods(row["CostumeConsumes"], id, place);
    }
    const Place costumes{"CostumeCfgs.json", 1};
    for (const char* type : {"Eyes", "Hair", "Clothes", "Mouse", "Wing", "Head"}) {
        Expect(pool[type] >= 1, costumes, std::string("strangers wear nothing: ") + type);
        // The count must be 1 and not more, since with two pieces of a type marked for one sex it
        // would be open which is worn.
        for (const char* sex : {"Male", "Female"})
            Expect(std::string(type) == "Head" || outfits[sex][type] == 1, costumes,
                   std::string("one first ") + type + " for " + sex);
    }
    for (const char* type : {"Eyes", "Hair", "Clothes"})
        Expect(starts[type] >= 3, costumes, std::string("3 to choose from, please: ") + type);
    for (const char* type : {"Clothes", "Hair", "Wing"})
        Expect(sold[type] >= 6, costumes, std::string("6 in the store, please: ") + type);
    Nicknames();
}

/// Two rows make a name, in any mixture: each must do as the name of a player.
void Checks::Nicknames() {
    const Place place{"NickNameCfgs.json", 1};
    Expect(book.Rows("NickNameCfgs").size() >= 150, place, "150 names, please");
    // The widest last name and the widest first name of each language. Their sum is the widest
    // name that can come out, so the mixtures need not be tried one by one.
    std::map<std::string, std::map<std::string, size_t>> longest;
    for (const auto& [name, where] : book.Rows("NickNameCfgs"))
        for (const char* half : {"LastName", "FirstName"}) {
            // A text key leads to a group of texts and to the number of the row within it, and
            // that row holds the word in every language.
            const auto& [textGroup, number] = book.textKeys.at(name[half]);
            for (const auto& [language, text] : book.texts.at(textGroup)[number].data.items()) {
                if (language == "ID") continue;
                const auto& word = text.get_ref<const std::string&>();
                Expect(word.find_first_of(" -.,'") == std::string::npos, where, "no name: " + word);
                longest[language][half] = std::max(longest[language][half], NameWidth(word));
            }
        }
    // Width is counted as in NameWidth, so nine Chinese characters fill the 18. Halves of 8 and 10
    // pass, 8 and 11 don't, even if no two rows of the table were ever meant to go together.
    for (auto& [language, halves] : longest)
        Expect(halves["LastName"] + halves["FirstName"] <= 18, place, "too long for a name in " + language);
}

void Checks::Studio() {
    std::set<std::string> jobs;
    // The sum of the highest levels of all staff. The awards of the card game are set by this sum,
    // and their ranges are measured against it after the loop.
    long all = 0;
    for (const auto& [row, place] : book.Rows("StudioStaffCfgs")) {
        const auto id = Word(row, "ID"), job = Word(row, "JobType");
        Expect(jobs.insert(job).second, place, "one person for each job");
        long level = 0;
        // The last value seen for each kind of effect, carried from level to level for this one
        // person.
        std::map<std::string, long> faster;
        const bool worksForBooks = row["StaffAffects"].empty();
        for (const auto& step : row["StudioStaffLvs"]) {
            Expect(Number(step, "Level") == ++level && Number(step, "TrainTime") > 0, place,
                   id + ": level missing");
            std::set<std::string> effects;
            // There is nothing left to buy for the books that the last level earns.
            bool isBetter = level == 1 || worksForBooks || level < long(row["StudioStaffLvs"].size());
            // The effects stand in a list of their own and name the level they belong to, so the
            // list is searched once for each level.
            for (const auto& effect : row["StaffAffects"]) {
                if (Number(effect, "Level") != level) continue;
                const auto type = Word(effect, "AffectType");
                const auto value = Number(effect["AffectValue"][0]);
                effects.insert(type);
                // A lower value is quicker here, so it may fall or stay: 60, then 50 passes, and a
                // following 55 is refused. The first value of a kind has nothing to be compared
                // with.
                Expect(!type.starts_with("AutoDeal") || !faster.contains(type) || value <= faster[type],
                       place, id + " gets slower");
                // Has to come before the new value is stored. For a kind not seen before the index
                // gives 0, so a new effect other than 0 counts as a change.
                isBetter |= value != faster[type];
                faster[type] = value;
                Expect(type != "BrokerAddActionCount" || value >= 3, place, "3 moves come without a broker");
            }
            Expect(isBetter, place, id + ": the last level improves nothing");
            // Counts different kinds, as the names were gathered in a set: two for the room
            // manager, none for the job that earns books, one for the others. It holds for each
            // level, so an effect that goes on unchanged has to be listed again.
            const size_t expected = job == "Business" ? 0 : job == "RoomManager" ? 2 : 1;
            Expect(effects.size() == expected, place, id + ": each level needs its effects");
        }
        all += level;
        for (const auto& condition : row["Unlock"]) {
            Expect(condition["Type"] == "NeedFans", place, "a locked desk only notices fans");
            // Other ways than the desk lead to the one who is to work there.
            Expect(std::ranges::any_of(row["StaffLvConds"],
                                       [&](const Json& first) {
                                           // Type and value must both be the same as at the desk,
                                           // not merely similar, so a change to one of the two
                                           // tables needs the same change in the other.
                                           return Number(first, "Level") == 1 &&
                                                  first["ConditionType"] == condition["Type"] &&
                                                  first["ConditionValue"] == condition["Value"];
                                       }),
                   place, "the first level asks for what opens the desk");
        }
        if (job == "RoomManager") {
            // The guide does three steps in a row, and each must be possible with what the one
            // before leaves: hiring for coins without a wait, training of 60 to 120, and a second
            // level whose price in books is no more than the first training earns.
            const auto& levels = row["StudioStaffLvs"];
            Expect(levels[0]["GoodsID"] == "goods_coin" && Number(levels[0], "UpLevelCD") == 0 &&
                       Number(levels[0], "TrainTime") >= 60 && Number(levels[0], "TrainTime") <= 120 &&
                       Number(levels[1], "Price") <= Number(levels[0], "TrainAward") &&
                       levels[1]["GoodsID"] == "goods_ExpBook",
                   place, "the studio guide hires, trains and raises the room manager at once");
            for (const char* list : {"StaffConsumes", "StaffLvConds"})
                for (const auto& extra : row[list])
                    Expect(Number(extra, "Level") > 2, place, "the guide raises the room manager to level 2");
        }
    }
    Expect(jobs.size() == 4, book.Rows("StudioStaffCfgs").back().place, "four jobs");
    // The range starts at 0, before anyone is hired, and its upper numbers don't belong to it. If
    // the staff have 40 levels together, the last row has to end at 41 or more.
    Contiguous("SmallGameTaskAwardCfg", "StaffLevelRange", false, 0, all);
    Expect(book.Rows("SmallGameTaskCfg").size() >= 9, {"SmallGameTaskCfg.json", 1},
           "the card game deals 9 pairs");
    for (const auto& [row, place] : book.Rows("SmallGameTaskAwardCfg"))
        Expect(std::any_of(row["TaskBox"].begin(), row["TaskBox"].end(),
                           [](const Json& item) {
                               return Number(item, "BoxType") == 1 &&
                                      Word(item, "GoodsID").starts_with("Materia_Staff");
                           }),
               place, "the first box must hold what staff need");
}

void Checks::Social() {
    std::set<std::string> games;
    for (const auto& [row, place] : book.Rows("FansCfgs")) {
        Expect(games.insert(row["GameID"]).second, place, "one great fan for each game");
        Expect(!row["Unlocks"].empty() && row["Unlocks"].size() <= 2 && row["Affects"].size() == 1, place,
               "one or two conditions and one effect are shown");
    }
    // No game was allowed twice above, so equal numbers mean that each game has its fan.
    Expect(games.size() == book.Rows("LiveGameCfgs").size(), book.Rows("FansCfgs").back().place,
           "each game needs its great fan");

    std::set<std::string> types;
    for (const auto& [row, place] : book.Rows("FriendCfgs")) {
        types.insert(row["AffectType"]);
        Expect(Real(row, "AffectValue") < 100, place, "a live with this friend would end as it starts");
        NoRepeatedGoods(row["BuyConsumes"], Word(row, "ID"), place);
        for (const auto& level : row["ChatList"]) {
            // Follow every road from the first line: it must end well somewhere and badly somewhere.
            std::set<std::string> seen, ends;
            std::vector<std::string> open = {Word(level, "StartChatID")};
            while (!open.empty()) {
                const auto id = open.back();
                open.pop_back();
                const auto* node = book.Find("FriendChatCfgs", id);
                // A road that leads back to a line already seen stops here, which is what lets the
                // walk finish when a chat goes round in a circle. An id without a row is passed
                // over and adds no ending.
                if (!node || !seen.insert(id).second) continue;
                const auto result = Word(*node, "ChatResult"), next = Word(*node, "NextChatID");
                const auto& answers = (*node)["Answer"];
                if (!result.empty()) ends.insert(result);
                if (!next.empty()) open.push_back(next);
                // An answer may carry something before a colon, and the id of the next line
                // follows it. Without a colon find gives npos, and npos + 1 wraps round to 0, so
                // the whole string is taken as the id.
                for (const std::string answer : answers) open.push_back(answer.substr(answer.find(':') + 1));
                const auto at = PlaceOf("FriendChatCfgs", id);
                Expect(!result.empty() || !next.empty() || !answers.empty(), at, id + " leads nowhere");
                // A line either goes on by itself or waits for an answer. Having neither is
                // allowed only where it holds a result.
                Expect(next.empty() || answers.empty(), at, id + " both waits and goes on");
                Expect(Word(*node, "ImageName").empty() || answers.size() >= 2, at,
                       id + ": a picture needs an answer that takes no ad");
            }
            // Asks for exactly these two results. A chat that can only end one way is refused, and
            // so is one with a third kind of result.
            Expect(ends == std::set<std::string>{"1", "2"}, place,
                   Word(level, "StartChatID") + " can't be both won and lost");
        }
        Expect(row["ChatList"].size() >= 3, place, "3 chats with each friend, please");
    }
    Expect(types.size() == 4, book.Rows("FriendCfgs").back().place, "a friend for each type of game");
    const auto& first = book.Rows("FriendCfgs")[0];
    Expect(first.data["Unlock"].empty() && first.data["ChatList"][0]["Unlock"].empty(), first.place,
           "the guide befriends the first friend");
}

void Checks::Competition() {
    std::set<std::string> brackets;
    bool isFirst = true;
    for (const auto& [row, place] : book.Rows("LivePlatformCfgs")) {
        // The ranks of a platform run from 1 without a gap, and both ends belong to a bracket:
        // after 1–10 the next one starts at 11. When the loop is done, next - 1 is the last rank.
        long next = 1;
        for (const auto& bracket : row["Anchor"]) {
            const auto id = Word(bracket, "ID");
            // The set lives outside the loop over the platforms, so an id must be new among the
            // brackets of all of them.
            Expect(brackets.insert(id).second, place,
                   id + " exists twice: it is looked up over all platforms");
            Expect(Number(bracket, "RankMin") == next && Number(bracket, "RankMax") >= next, place,
                   id + ": ranks are missing");
            Expect(Number(bracket, "RankOffset") < 0, place, id + ": rivals must step towards the top");
            next = Number(bracket, "RankMax") + 1;
            long prizes = 0;
            for (const auto& award : bracket["PKAward"])
                prizes += Word(award, "GoodsID").starts_with("gameprop_prop");
            Expect(prizes > 0, place, id + ": no prize that raises a game");
        }
        const auto& anchors = row["Anchor"];
        Expect(Number(anchors[0], "RankMax") == 10 && Number(anchors[0], "RankOffset") == -1, place,
               "the first ten stand one by one");
        // True for the first platform only, as the guide of the first PK takes place there.
        if (std::exchange(isFirst, false)) {
            // The rivals first met, from the last rank upwards.
            long rank = next - 1;
            for (int rival = 0; rival < 5; ++rival) {
                // Each round finds the bracket that holds the rank and then adds its offset, which
                // is negative. From rank 100 with an offset of -20 the next rival stands at 80,
                // and the bracket found there gives the following step.
                const auto bracket = std::find_if(anchors.begin(), anchors.end(), [&](const Json& candidate) {
                    return Number(candidate, "RankMin") <= rank && rank <= Number(candidate, "RankMax");
                });
                if (bracket == anchors.end()) break;
                Expect(Number(*bracket, "Round") == 3, place, "the first four rivals play three rounds");
                // Counts the awards marked as certain. Both the winner's and the loser's number of
                // certain awards must be at least as high, since with 3 marked and room for 2 the
                // prop could be the one left out.
                long must = 0;
                bool holdsProp = false;
                for (const auto& award : (*bracket)["PKAward"]) {
                    if (Number(award, "IsMustGet") != 1) continue;
                    ++must;
                    holdsProp |= award["GoodsID"] == "gameprop_prop1" && Number(award, "WinAmount") > 0 &&
                                 Number(award, "LoseAmount") > 0;
                }
                Expect(holdsProp && Number(row, "WinMustAwardCount") >= must &&
                           Number(row, "LoseMustAwardCount") >= must,
                       place, "after the first PK, won or lost, the guide uses a gameprop_prop1");
                rank += Number(*bracket, "RankOffset");
            }
        }
    }

    long highest = 0;
    for (const auto& row : book.Rows("CharacterCfgs")) highest = std::max(highest, Number(row.data, "Level"));
    Contiguous("SoloCharacterCfgs", "LeveRange", true, 1, highest);
    // Contiguous only asks that the ranges reach the highest level. This asks that they stop there
    // as well, so no rival is stronger than a player can become.
    Expect(Number(book.Rows("SoloCharacterCfgs").back().data["LeveRange"][1]) == highest,
           book.Rows("SoloCharacterCfgs").back().place, "rivals end with the attributes");
    for (const auto& [row, place] : book.Rows("SoloCharacterCfgs"))
        for (const auto& award : row["SoloAwardInfo"])
            Expect(Number(award, "MaxLimit") > Number(award, "MinLimit"), place,
                   "the bound of an award must be above its start");
    const auto& solo = book.Rows("SoloSettingCfgs")[0];
    Expect(Number(solo.data, "SoloEnemyDefaultLevel") == 1 && Number(solo.data, "EnemyTapCount") >= 30,
           solo.place, "the guided duel needs a rival of level 1 and 30 taps");
    std::map<std::string, int> talks;
    for (const auto& row : book.Rows("SoloTalkCfgs")) ++talks[row.data["Type"]];
    for (const char* type : {"Start", "Win", "Lose"})
        Expect(talks[type] >= 2, {"SoloTalkCfgs.json", 1}, std::string("rivals need more to say: ") + type);
}

void Checks::DailyMissions() {
    // How many fans a condition takes; none for one that asks for something else.
    const auto fansFor = [&](std::string type, Json values) -> std::optional<long> {
        if (const Json* system =
                type == "NeedSystemUnlock" ? book.Find("SystemUnlockCfgs", values[0]) : nullptr)
            type = (*system)["Type"], values = (*system)["Value"];
        if (type.empty()) return 0;
        return type == "NeedFans" ? std::optional(Number(values[0])) : std::nullopt;
    };
    struct Stretch {
        std::string type;
        long from, to;
    };
    std::vector<Stretch> stretches;
    long others = 0;
    Place all{"DailyMissionCfgs.json", 1};
    for (const auto& [row, place] : book.Rows("DailyMissionCfgs")) {
        Expect(Number(row, "Value1") >= 1, place, "a mission without a target");
        // Without a condition to end it a mission stays for good, which is written as the largest
        // long so that the comparison with the number of fans needs no special case.
        const bool isEndless = Word(row, "InvalidConditionType").empty();
        const auto from = fansFor(Word(row, "UnlockConditionType"), row["UnlockConditionValue"]),
                   to = isEndless ? std::numeric_limits<long>::max()
                                  : fansFor(Word(row, "InvalidConditionType"), row["InvalidConditionValue"]);
        // This mission is not put among the stretches. It asks for a number of other missions, and
        // that number is what each day has to offer.
        if (row["ActionType"] == "CompleteDailyMission") {
            others = Number(row, "Value1");
            all = place;
            Expect(from == 0 && isEndless, place, "the mission over all missions is there every day");
        } else if (from && to) {
            stretches.push_back({row["TypeID"], *from, *to});
        }
    }
    // The choice changes where a mission begins or ends.
    std::set<long> stages = {0};
    for (const auto& stretch : stretches) stages.insert({stretch.from, stretch.to});
    stages.erase(std::numeric_limits<long>::max());
    for (const long fans : stages) {
        std::map<std::string, int> open;
        // A mission is open from its first number up to, but without, its last one. If one runs
        // from 0 to 500 and another from 500, then at 500 fans the first counts 0 and the second
        // 1.
        for (const auto& stretch : stretches) open[stretch.type] += stretch.from <= fans && fans < stretch.to;
        const std::string when = " with " + std::to_string(fans) + " fans";
        long drawn = 0;
        for (const auto& [row, place] : book.Rows("DailyMissionTypeCfgs")) {
            const auto must = Number(row, "MustAppearCount");
            Expect(open[row["ID"]] >= must, place, "too few missions of this type" + when);
            // A type with a fixed number gives that many, and another type gives one when it has
            // an open mission at all. Types with 2 fixed, none fixed but three open, and none
            // fixed and none open make 2 + 1 + 0 = 3.
            drawn += must > 0 ? must : open[row["ID"]] > 0;
        }
        // If no mission over all missions was found, others is still 0, and the first half reports
        // it at the head of the file.
        Expect(others > 0 && drawn >= others, all, "too few types of missions for a day" + when);
    }
}

void Checks::Goals() {
    DailyMissions();
    int chain = 0;
    for (const auto& [row, place] : book.Rows("AchievementCfgs")) {
        // Read as a 64-bit number, because long has 32 bits on some platforms and a target beyond
        // 2147483647, the largest 32-bit integer, has to be reported here and not fail while it is
        // read.
        const auto target = std::stoll(row["Value1"].get<std::string>());
        Expect(target >= 1 && target <= 2147483647, place, "a target out of reach");
        chain += row["ActionType"] == "CompleteAchievement";
    }
    Expect(chain >= 3 && book.Rows("AchievementCfgs").size() >= 30, {"AchievementCfgs.json", 1},
           "too few achievements");
    const auto* talker = book.Find("AchievementCfgs", "Achievement_1025");
    Expect(talker && (*talker)["ActionType"] == "TotalLiveInteractTimes", {"AchievementCfgs.json", 1},
           "Achievement_1025 counts small games in a live");

    long order = 0;
    std::string last;
    for (const auto& [row, place] : book.Rows("TutorialMissionCfgs")) {
        Expect(Number(row, "Order") == ++order, place, "the missions of the start count 1, 2, 3 …");
        // Only neighbours are compared, so two such missions may both stand in the list with
        // another one between them.
        Expect(!(row["ActionType"] == "LiveInteractTimes" && last == "LiveInteractTimes"), place,
               "one small game would count for both missions");
        last = Word(row, "ActionType");
        for (const auto& award : row["Awards"])
            Expect(award["GoodsID"] != "goods_power", place, "stamina is refused when it is full");
    }
    Expect(order >= 15, {"TutorialMissionCfgs.json", 1}, "15 missions of the start, please");
}

void Checks::Outings() {
    std::map<long, std::vector<const Json*>> byStar;
    // The first row is the vehicle the player starts with, and its reach limits the first outing.
    const auto mileage = Number(book.Rows("GoOutTrafficCfgs")[0].data, "Mileage");
    for (const auto& [row, place] : book.Rows("GoOutActivityCfgs")) {
        const auto star = Number(row, "StarLevel");
        Expect(star >= 1 && star <= 3, place, "outings have 1 to 3 stars");
        // Applies to the first row with one star, in the order of the table. Later outings of one
        // star may have conditions and lie farther away.
        if (byStar[star].empty() && star == 1)
            Expect(row["Unlock"].empty() && Number(row, "Mileage") <= mileage, place,
                   "the first outing is open to the first vehicle");
        byStar[star].push_back(&row);
    }
    Expect(byStar.size() == 3, {"GoOutActivityCfgs.json", 1}, "outings of 1, 2 and 3 stars, please");
    long level = 0;
    for (const auto& [row, place] : book.Rows("GoOutTrafficCfgs")) {
        Expect(Number(row, "Level") == ++level, place, "a vehicle is missing");
        NoRepeatedGoods(row["TraffLvConsum"], Word(row, "ID"), place);
    }
    // The steps join with both ends included: after 1–50 the next row starts at 51. The last row
    // has to end at 999 or more.
    long step = 1;
    for (const auto& [row, place] : book.Rows("GoOutPointSpeedCfgs")) {
        Expect(Number(row, "StepMin") == step, place, "the pointer would stand still");
        step = Number(row, "StepMax") + 1;
    }
    Expect(step > 999, {"GoOutPointSpeedCfgs.json", 1}, "the pointer must move on every throw");

    for (const auto& [row, place] : book.Rows("ActivityMapCfg")) {
        const auto id = Word(row, "ID");
        book.needs.push_back({"template", "view_activitygame", "Activity_" + id, place});
        std::set<std::string> kinds, outcomes;
        const Json* lastBox = nullptr;
        for (const auto& square : row["Events"]) {
            const auto type = Word(square, "Type");
            kinds.insert(type);
            Expect(Number(square["Range"][0]) >= 2, place, id + ": nothing is found on the start square");
            // Keeps the box whose range ends farthest along the map, wherever it stands in the
            // list. Of two that end on the same square the earlier row stays.
            if (type.starts_with("EventBox") &&
                (!lastBox || Number(square["Range"][1]) > Number((*lastBox)["Range"][1])))
                lastBox = &square;
        }
        for (const auto& outcome : row["RandomEvents"]) outcomes.insert(Word(outcome, "EventType"));
        for (const char* kind : {"EventAward", "EventBox1", "EventBox2", "EventBox3", "EventForward",
                                 "EventBackStep", "EventRandom"})
            Expect(kinds.contains(kind), place, id + " has no " + kind);
        Expect(outcomes.size() == 5, place, id + ": five kinds of chance, please");
        bool costume = false, vehicle = false;
        // A map without a box gives an empty list, so both flags stay false and the rule after the
        // loop reports it.
        for (const auto& award : lastBox ? (*lastBox)["Awards"] : Json::array()) {
            const auto goods = Word(award, "GoodsID");
            // Goods for attributes begin with the same letters as those for costumes and have to
            // be taken out again.
            costume |= goods.starts_with("Materia_Char") && !goods.starts_with("Materia_CharProperty");
            vehicle |= goods.starts_with("Materia_Vehicle");
            Expect(!goods.starts_with("Materia_CharProperty"), place,
                   id + ": the last box is for costumes and vehicles");
        }
        Expect(costume && vehicle, place, id + ": the last box holds goods for costumes and for vehicles");
    }

    long sum = 0;
    std::map<std::string, long> levels;
    // The highest level of each attribute, added up below: the largest sum of levels a player can
    // have, and so the number the ranges of the dig have to cover.
    for (const auto& row : book.Rows("CharacterCfgs"))
        levels[row.data["Type"]] = std::max(levels[row.data["Type"]], Number(row.data, "Level"));
    for (const auto& [type, highest] : levels) sum += highest;
    // The table's own first number is passed as the start, so this call tests the joins and the
    // end. Where the ranges may begin is the business of the next rule.
    Contiguous("GetPotencyCfgs", "RoleAttrRange", false,
               Number(book.Rows("GetPotencyCfgs")[0].data["RoleAttrRange"][0]), sum);
    Expect(Number(book.Rows("GetPotencyCfgs")[0].data["RoleAttrRange"][0]) <= 4, {"GetPotencyCfgs.json", 1},
           "a new streamer has 4 levels");
}

void Checks::Guides() {
    // A fixed number, so adding or taking away a step of the guides means changing it here and in
    // the message.
    Expect(book.Rows("GuideCfgs").size() == 148, {"Guides.txt", 1},
           "148 steps of the guides, not " + std::to_string(book.Rows("GuideCfgs").size()));
    // These steps may not have LanIDs, while the rule below wants some text in each step. Together
    // they mean that the three need a LanWhiteTextID.
    for (const char* id : {"cguide_1707", "cguide_1810", "cguide_2002"}) {
        const auto* row = book.Find("GuideCfgs", id);
        Expect(row && (*row)["LanIDs"].empty(), PlaceOf("GuideCfgs", id),
               std::string(id) + " is shown again and again: no talk there");
    }
    for (const auto& [row, place] : book.Rows("GuideCfgs"))
        Expect(!row["LanIDs"].empty() || !row["LanWhiteTextID"].empty(), place, "a step without a word");
}

}  // namespace Tables
