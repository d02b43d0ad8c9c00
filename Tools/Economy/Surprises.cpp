/*
 * Plays the part of a career that comes without the player's doing. TakeWaitingGifts turns elapsed
 * time into coins, and AnswerEvents starts at most one event of each kind in a call, drawn by
 * DrawEvent, and passes its awards to GetAward. GetAward scales an award by the career's present
 * state, with the helpers below it for goods picked from a table, vehicle parts, buried potential
 * and books of a shift. Limits and repeats are kept in shared members: giftStamp, nextEvent,
 * lastEvent, doneToday and onceEvents.
 */
#include <algorithm>

#include "Scripts/Rules/Live/LiveFormulas.h"
#include "Tools/Economy/Career.h"
#include "Tools/Economy/Cells.h"

// What comes by itself: gifts between the lives, notes and visitors at the door; and awards that depend on
// how far the player is.

namespace Economy {

namespace LiveFormulas = ::Game::LiveFormulas;

// Gives coins for the whole intervals since giftStamp: 2.7 intervals count as 2. The number of
// gifts is capped, and each one is drawn by weight from the rows of type NotLive.
void Career::TakeWaitingGifts() {
    const Json& settings = Setting("LiveGift");
    const int64_t due = (now - giftStamp) / Number(settings, "NotLiveGiftInterval");
    // Returning before the stamp moves lets a short wait go on adding up until a whole interval is
    // full. Without a game there is no level to take a multiple from, so the time is kept as well.
    if (due < 1 || games.empty()) return;
    // The stamp goes to now and not to the end of the last whole interval, so the fraction left
    // over is not carried into the next call.
    giftStamp = now;
    double multiple = 1;
    // The best multiple among the games counts for every gift, and never less than 1.
    for (const auto& [id, game] : games)
        multiple = std::max(multiple, Number(Level(id, game.level), "GiftMultiple"));
    // The two lists grow together: the index drawn from the weights is also the index of the
    // price.
    std::vector<int64_t> prices, weights;
    for (const auto& gift : book.Rows("LiveGiftCfgs"))
        if (Text(gift.data, "Type") == "NotLive") {
            prices.push_back(LiveFormulas::GiftPrice(Whole(gift.data, "Value"), multiple, 0));
            weights.push_back(Whole(gift.data, "Weight"));
        }
    // With 10 intervals due and a limit of 3 there are 3 gifts. The other 7 are gone, because the
    // stamp has already moved.
    for (int64_t left = std::min(due, Whole(settings, "NotLiveGiftLimit")); left > 0; --left)
        Get("goods_coin", double(prices[Draw(weights)]), "waiting");
}

// ---- notes and visitors

void Career::AnswerEvents() {
    // For each kind the order matters: the time and the daily count are checked before DrawEvent,
    // because a successful draw already marks the event as used. The next time is set before the
    // ad check, so a visitor who is turned away still uses up the turn.
    const Json& common = Setting("Common");
    struct Kind {
        const char *type, *interval;
    };
    for (const Kind& kind :
         {Kind{"NoBodyEvent", "NobodyEventInterval"}, Kind{"BodyEvent", "BodyEventInterval"},
          Kind{"SpecialEvent", "SpecialEventInterval"}}) {
        // The std::string makes this a comparison of text; two plain char pointers would compare
        // addresses.
        const bool isTask = kind.type == std::string("SpecialEvent");
        // A kind whose time has not come is passed over, and so is a task once the day's number of
        // tasks is reached. Neither case changes the stored time.
        if (nextEvent[kind.type] > now ||
            (isTask && doneToday["event tasks"] >= Whole(common, "SpecialEventDailyCount")))
            continue;
        const Json* event = DrawEvent(kind.type);
        // When nothing can be drawn, nextEvent stays as it is and the kind is tried again at the
        // next call.
        if (!event) continue;
        Pass(7);
        // Adding the bool raises the count by 1 for a task and leaves it alone for the other
        // kinds.
        doneToday["event tasks"] += isTask;
        // Nobody waits beside a task; its end counts as its beginning.
        nextEvent[kind.type] = now + Number(common, kind.interval) + Number(*event, "KeepTime");
        // Visitors pay for an ad. Those for stamina and a double income are worth more.
        const bool isVisitor = kind.type == std::string("BodyEvent");
        // Keeps enough ads back for both better uses. If those take 5 and 3, a visitor is paid for
        // only while at least 9 ads are left.
        if (isVisitor && adsLeft <= Whole(Setting("Energy"), "AdAddPowerTimes") +
                                        Whole(Setting("LiveGift"), "DoubleAwardTimes"))
            continue;
        if (isVisitor) WatchAd();
        const Json& options = (*event)["Options"];
        // A visitor gets the first option. Otherwise the 0.001 keeps the truncated number below
        // the size: with 3 options the upper end is 2.999, which becomes 2 and not 3.
        const size_t chosen = isVisitor ? 0 : size_t(Random(0, options.size() - 0.001));
        const Json& results = options[chosen]["Result"];
        std::vector<int64_t> weights;
        // A result whose weight is 0 or less counts as 1, so it can still be drawn.
        for (const auto& result : results) weights.push_back(std::max<int64_t>(1, Whole(result, "Weight")));
        for (const auto& award : List(results[Draw(weights)], "ResultAward"))
            GetAward(Text(award, "AwardOrPunishmentInfoType"), award.value("Value", Values()));
    }
}

// Returns a row that belongs to the book, or null if no row qualifies. Drawing has effects: the
// event is counted for the day, remembered as the last of its type and, for a first-times event,
// barred from coming again.
const Json* Career::DrawEvent(const std::string& type) {
    std::vector<const Json*> events, first;
    std::vector<int64_t> weights;
    for (const auto& row : book.Rows("RandomEventCfgs")) {
        const std::string id = Text(row.data, "ID");
        // A row has to be of the wanted type, unlocked, different from the last one of that type,
        // below its daily limit and not among the events that come once.
        if (Text(row.data, "Type") != type || !AllHold(row.data, "Unlock") || id == lastEvent[type] ||
            doneToday[id] >= Whole(row.data, "DailyLimit") || onceEvents.contains(id))
            continue;
        // Such a row goes into both lists, so events is empty only if nothing at all qualifies.
        if (id.starts_with("First5TimesEvent")) first.push_back(&row.data);
        events.push_back(&row.data);
        weights.push_back(Whole(row.data, "Weight"));
    }
    if (events.empty()) return nullptr;
    // First-times events go before the rest: the earliest in table order is taken without any draw
    // by weight.
    const Json* drawn = first.empty() ? events[Draw(weights)] : first.front();
    const std::string id = Text(*drawn, "ID");
    if (!first.empty()) onceEvents.insert(id);
    ++doneToday[id];
    lastEvent[type] = id;
    return drawn;
}

// ---- awards by the state of the game

void Career::GetAward(const std::string& kind, const Values& values) {
    // A value that is not given reads as 0, so the kinds that use fewer values need no checks of
    // their own.
    const auto value = [&](size_t i) { return i < values.size() ? std::atof(values[i].c_str()) : 0; };
    // The second value is the lower bound and the third the upper one. With 100 and 5000, an
    // amount of 20 becomes 100 and 8000 becomes 5000. With neither bound given the result is 0.
    const auto limited = [&](double amount) { return std::max(value(1), std::min(value(2), amount)); };
    const double income = value(0) * Effects("PlaceAward"), fans = value(0) * Has("goods_fans");
    if (kind == "AddPerMinPlaceAwardAMin") Get("goods_coin", income);
    // A loss stops at what is there: 500 to pay with 300 coins takes 300, so the coins don't fall
    // below zero.
    if (kind == "ReleasePerMinPlaceAwardAMin")
        Get("goods_coin", -std::min<double>(income, Has("goods_coin")));
    if (kind == "AddLimitedPlaceAward") Get("goods_coin", limited(income));
    if (kind == "AddFansByNowAmount") Get("goods_fans", limited(fans));
    // The bounds come first and the stock last, so a high lower bound can't take more fans than
    // there are.
    if (kind == "ReleaseFansByNowAmount")
        Get("goods_fans", -std::min<double>(limited(fans), Has("goods_fans")));
    if (kind == "AddInBagItemGoods") Get(values[0], value(1));
    if (kind == "AddAllStaffOutputExpBook") Get("goods_ExpBook", value(0) * BooksOfAShift());
    if (kind == "AddAllStaffOutputExpBookLimited") Get("goods_ExpBook", limited(value(0) * BooksOfAShift()));
    if (kind == "AddPotentialByDigAll") Get("goods_Potential", value(0) * BuriedPotential());
    // Takes the last entry in ranks and the bracket its rank falls into. Without a rank there is
    // nothing to look up, and the award is left out.
    if (kind == "AddProficiencyPropByPKGame" && !ranks.empty()) {
        const auto& [platform, rank] = *ranks.rbegin();
        GetSome(Bracket(Row("LivePlatformCfgs", platform), rank)["PKAward"], "gameprop_prop", "WinAmount",
                values);
    }
    if (kind == "AddStaffUpStagePropByTaskGame")
        GetSome(TrainingRow()["TaskBox"], "Materia_Staff", "Amount", values);
    if (kind == "AddCharPropertyBySoloWin")
        GetSome(RivalRow(rival)["SoloAwardInfo"], "Materia_CharProperty", "MaxLimit", values);
    if (kind == "AddCostumePropByGoOutGame") GetSome(BestBox(), "Materia_Char", "GoodsCount", values);
    if (kind == "AddVehicleMaterialsByGoOutGame") GetVehicleParts(values);
}

// Gives a random choice of the goods whose ID starts with the family. The first value says how
// many different entries, the second what share of each entry's amount.
void Career::GetSome(const Json& goods, const char* family, const char* amount, const Values& countAndShare) {
    std::vector<const Json*> left;
    for (const auto& one : goods)
        if (Text(one, "GoodsID").starts_with(family)) left.push_back(&one);
    // Shuffling and then cutting the list picks without repeats.
    std::ranges::shuffle(left, random);
    // The smaller size is taken because resize would otherwise fill the list up with null
    // pointers, which the loop below would follow.
    left.resize(std::min(left.size(), size_t(std::stoi(countAndShare[0]))));
    // Rounded up, so a small share still gives something: 0.3 of 5 is 1.5 and gives 2.
    for (const Json* one : left)
        Get(Text(*one, "GoodsID"), std::ceil(std::stod(countAndShare[1]) * Number(*one, amount)));
}

/// Those of which there are the fewest among what the next vehicle takes.
void Career::GetVehicleParts(const Values& countAndShare) {
    const Json* next = book.Find("GoOutTrafficCfgs", "Vehicle_" + std::to_string(vehicle + 1));
    // After the last vehicle in the table there is nothing to collect for.
    if (!next) return;
    std::vector<std::string> parts;
    for (const auto& cost : (*next)["TraffLvConsum"])
        if (Text(cost, "GoodsID").starts_with("Materia_Vehicle")) parts.push_back(Text(cost, "GoodsID"));
    // Sorted by the number owned, fewest first, so that the cut below keeps the scarcest parts.
    std::ranges::sort(parts, {}, [&](const std::string& part) { return Has(part); });
    parts.resize(std::min(parts.size(), size_t(std::stoi(countAndShare[0]))));
    // The box only tells the amount: its first vehicle material sets the count, and that share of
    // it goes to each chosen part. The return keeps further materials in the box from paying
    // again.
    for (const auto& goods : BestBox())
        if (Text(goods, "GoodsID").starts_with("Materia_Vehicle")) {
            for (const auto& part : parts)
                Get(part, std::ceil(std::stod(countAndShare[1]) * Number(goods, "GoodsCount")));
            return;
        }
}

// Finds the awards of the farthest box on the best trip the player may make. The first trip in the
// table stands without a check, so there is a choice even when none is unlocked; each later row
// that is unlocked and within the mileage replaces it, so the last such row wins.
const Json& Career::BestBox() const {
    const Json* best = nullptr;
    for (const auto& row : book.Rows("GoOutActivityCfgs"))
        if (!best || (AllHold(row.data, "Unlock") && Whole(row.data, "Mileage") <= Mileage()))
            best = &row.data;
    const Json* last = nullptr;
    // Among the squares with a box, the one whose range ends farthest is kept; on a tie the
    // earlier one stays.
    for (const auto& square : Row("ActivityMapCfg", Text(*best, "ActivityMapID"))["Events"])
        if (Text(square, "Type").starts_with("EventBox") &&
            (!last || At(square["Range"], 1) > At((*last)["Range"], 1)))
            last = &square;
    return (*last)["Awards"];
}

double Career::BuriedPotential() const {
    double buried = 0;
    // A row applies from the lower end of its range up to, but not including, the upper end, so
    // ranges that touch don't both count.
    for (const auto& row : book.Rows("GetPotencyCfgs"))
        if (SkillLevels() >= At(row.data["RoleAttrRange"], 0) &&
            SkillLevels() < At(row.data["RoleAttrRange"], 1))
            for (const char* style : {"Style1", "Style2", "Style3", "Style4"}) {
                const std::string goods = Text(row.data, style);
                // The text holds two numbers joined by '#'. The first atof stops at the sign and
                // the second begins after it, so "3#50" adds 150.
                buried += std::atof(goods.c_str()) * std::atof(goods.c_str() + goods.find('#') + 1);
            }
    return buried;
}

double Career::BooksOfAShift() const {
    double books = 0;
    // Levels count from 1 and the table from 0, so a worker at level 1 uses entry 0. Those at
    // level 0 are passed over, as there is no entry before the first.
    for (const auto& [id, worker] : staff)
        if (worker.level > 0)
            books += Number(Row("StudioStaffCfgs", id)["StudioStaffLvs"][worker.level - 1], "TrainAward");
    return books;
}

}  // namespace Economy
