/*
 * Turns a rule, a kind plus its values, into concrete goods and books them into the player's bag.
 * FindKind maps the kind to a direction and a resolver; the resolver reads the player's loaded
 * records and the config tables and returns plain amounts. GetAwardOrPunishmentInfo dresses these
 * as infos that carry the amount as text and the rule they came from. ExcuteAwardOrPunishment and
 * ShowGetAwardMsg work from those infos alone and look up just the direction again, so nothing is
 * drawn or worked out a second time after the infos exist.
 */
#include "Scripts/Rules/AwardOrPunishmentHelper.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/AwardHelper.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Loaded.h"
#include "Scripts/Rules/RuleText.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/GoOutActivityCfgs.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/GetPotencyCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/Live/SmallGameTaskAwardCfg.h"
#include "Scripts/Tables/People/SoloCharacterCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {
namespace {

using ExtendMethods::_GetRandElement;

// Carries no direction: whether the goods are given or taken is decided by Kind::affectType, not
// by a sign here.
struct Amount {
    std::string id;
    int64_t amount = 0;
};
using Amounts = std::vector<Amount>;

/// An amount of one kind of goods, if there is any.
Amounts Some(const char* id, int64_t amount) {
    // An amount of zero or less yields an empty list, so such a rule ends up without any info at
    // all.
    return amount > 0 ? Amounts{{id, amount}} : Amounts();
}

template <class Number>
int64_t RoundUp(Number value) {
    // With a positive share of a positive amount the player gets at least 1: 0.1 of 3 is 0.3 and
    // becomes 1.
    return int64_t(std::ceil(value));
}

/// First from above, then from below.
int64_t Limit(int64_t amount, int64_t least, int64_t most) {
    // If the two bounds cross, the lower one wins: 5 between 10 and 8 is first cut to 5, then
    // lifted to 10.
    return std::max(std::min(amount, most), least);
}

/// The rows of a kind of goods, by how its IDs begin.
template <class Row>
std::vector<const Row*> GoodsOf(const std::vector<Row>& rows, std::string_view prefix) {
    // The result points into `rows`, so the container has to stay alive and unchanged for as long
    // as the pointers are used.
    std::vector<const Row*> found;
    for (auto& row : rows)
        if (row.GoodsID.starts_with(prefix)) found.push_back(&row);
    return found;
}

/// So many of the rows, drawn, each with a share of its amount.
template <class Row>
Amounts Draw(const std::vector<const Row*>& rows, int32_t count, float share, int64_t Row::*amount) {
    Amounts drawn;
    // Shares are rounded up one row at a time: half of 5 gives 3. A drawn row that comes to
    // nothing is dropped by Some and not replaced, so the list can be shorter than `count`.
    for (auto* row : _GetRandElement(rows, count))
        for (auto& each : Some(row->GoodsID.c_str(), RoundUp(share * float(row->*amount))))
            drawn.push_back(each);
    return drawn;
}

// ---- coins, fans and exp books

Amounts IdleIncome(const RuleValues& values) {
    // Serves both the award and the punishment, so the amount stays positive either way. It is
    // rounded down, unlike the shares that go through RoundUp: half of 5 is 2 here.
    int64_t income = Loaded(GameDataMgr::_LiveRoomUserData).perMinAward;
    return Some(GoodsID::ID_Coin, int64_t(std::floor(values.Share(0) * float(income))));
}
// The limits apply after rounding down. Since the lower one is applied last, a positive minimum is
// paid even while the income is still 0.
Amounts LimitedIdleIncome(const RuleValues& values) {
    int64_t income = Loaded(GameDataMgr::_LiveRoomUserData).perMinAward;
    int64_t amount = int64_t(std::floor(values.Share(0) * float(income)));
    return Some(GoodsID::ID_Coin, Limit(amount, values.Number(1), values.Number(2)));
}

Amounts ShareOfFans(const RuleValues& values) {
    int64_t fans = Loaded(GameDataMgr::_InBagItemUserData).GetAmountById(GoodsID::ID_Fans);
    // Not the same as Limit when the bounds cross: with least 10 and most 8, 12 fans become 8
    // here, while Limit would make them 10. With ordered bounds both agree.
    int64_t amount = RoundUp(values.Share(0) * float(fans)), least = values.Number(1);
    return Some(GoodsID::ID_Fans, amount < least ? least : std::min(amount, values.Number(2)));
}

/// From a shift of whoever of the staff earns the least.
Amounts SmallestShift(const RuleValues& values) {
    auto& table = *GameDataMgr::StudioStaffCfgs;
    // Zero means that no row was found yet, so the first TrainAward is taken as it is. Rewards of
    // 40, 25 and 30 lead to 25.
    int64_t smallest = 0;
    for (auto* staff : table.GetAllData()) {
        int64_t level = Loaded(GameDataMgr::_StudioUserData).GetStaffLevel(staff->ID);
        auto* row = table.GetTargetIDLevelData(staff->ID, level);
        // Staff without a row at their present level are passed over. If that is everyone,
        // `smallest` stays 0 and Some returns no goods.
        if (row) smallest = smallest == 0 ? row->TrainAward : std::min(smallest, row->TrainAward);
    }
    return Some(GoodsID::ID_ExpBook, RoundUp(values.Share(0) * float(smallest)));
}

// Reckoned in double, which holds whole numbers exactly up to 2^53; a float does so only up to
// 2^24. Both kinds that pay for a whole shift share this figure.
int64_t ShiftOfAll(const RuleValues& values) {
    int64_t books = Loaded(GameDataMgr::_StudioUserData).GetNowStudioTotalPerProduceExpBook();
    return RoundUp(values.ExactShare(0) * double(books));
}
Amounts WholeShift(const RuleValues& values) {
    return Some(GoodsID::ID_ExpBook, ShiftOfAll(values));
}
// The limits are applied to the share already rounded up, so they bound the number of books that
// is really paid.
Amounts LimitedWholeShift(const RuleValues& values) {
    return Some(GoodsID::ID_ExpBook, Limit(ShiftOfAll(values), values.Number(1), values.Number(2)));
}

Amounts TheseGoods(const RuleValues& values) {
    // The raw pointer is fine here because Some copies the ID into the Amount before returning.
    return Some(values[0].c_str(), values.Number(1));
}

/// A share of all that lies buried. There is always an answer, also when that is nothing.
Amounts BuriedPotential(const RuleValues& values) {
    int64_t buried = 0;
    if (auto* row = GameDataMgr::GetPotencyCfgs->GetNowCfgItem())
        for (auto& style : {row->Style4, row->Style3, row->Style2, row->Style1}) {
            // Each style text must hold exactly one '#' between two numbers, which are multiplied:
            // "30#4" adds 120. Texts with none or several are skipped.
            size_t hash = style.find('#');
            if (hash == style.npos || style.find('#', hash + 1) != style.npos) continue;
            buried += EngineExtensions::ToLong(style.substr(0, hash)) *
                      EngineExtensions::ToLong(style.substr(hash + 1));
        }
    // Bypasses Some, so an info with amount 0 can come out of here. ShowGetAwardMsg leaves such an
    // entry out of its message.
    return {{GoodsID::ID_Potential, RoundUp(values.Share(0) * float(buried))}};
}

// ---- materials

Amounts StaffMaterials(const RuleValues& values) {
    int64_t levels = Loaded(GameDataMgr::_StudioUserData).GetStaffAllLevel();
    // The row depends on the levels of the staff taken together, so the choice of materials shifts
    // as any of them is trained.
    auto* row = GameDataMgr::SmallGameTaskAwardCfg->GetDataByStaffTotalLv(levels);
    if (!row) return {};
    auto things = GoodsOf(row->TaskBox, "Materia_Staff");
    // Filtering comes before the draw, so locked things don't use up picks. BoxType is tested
    // first: IsMeetCondition also informs the registered listeners, and things of another type
    // shouldn't reach it.
    std::erase_if(things, [](auto* thing) {
        return thing->BoxType != 1 || !ConditionHelper::IsMeetCondition(DefaultConditioin(
                                          thing->UnlockConditionType, thing->UnlockConditionValue));
    });
    Amounts drawn;
    for (auto* thing : _GetRandElement(things, values.Int(0))) {
        int64_t amount = EngineExtensions::ToLong(thing->Amount);
        if (amount > 0) drawn.push_back({thing->GoodsID, RoundUp(values.ExactShare(1) * double(amount))});
    }
    return drawn;
}

/// What can lie in the best box that the player can get to; null without any.
const std::vector<GoodsItem>* BestBox() {
    // Both lookups can come back empty, and the resolvers that use this then give no goods.
    auto* activity = AwardOrPunishmentHelper::GetLastCanPlayActivity();
    auto* box = activity ? AwardOrPunishmentHelper::GetLastEventBox(*activity) : nullptr;
    return box ? &box->Awards : nullptr;
}

Amounts CostumeMaterials(const RuleValues& values) {
    auto* box = BestBox();
    if (!box) return {};
    return Draw(GoodsOf(*box, "Materia_Char"), values.Int(0), values.Share(1), &GoodsItem::GoodsCount);
}

/// For the parts of which the player has the fewest among those that the next vehicle takes.
Amounts VehicleMaterials(const RuleValues& values) {
    auto* box = BestBox();
    auto* next = box ? NextVehicleRow() : nullptr;
    if (!next) return {};
    // This drawn row only settles how much is given. Which goods they are comes from the next
    // vehicle's own needs below.
    auto* drawn = _GetRandElement(GoodsOf(*box, "Materia_Vehicle"));
    int64_t amount = RoundUp(values.Share(1) * float(drawn ? drawn->GoodsCount : 0));
    if (amount <= 0) return {};

    auto parts = GoodsOf(next->TraffLvConsum, "Materia_Vehicle");
    auto held = [](auto* part) {
        return Loaded(GameDataMgr::_InBagItemUserData).GetAmountById(part->GoodsID);
    };
    // Scarcest parts first; the stable sort keeps the table's order among equals. Holding 7, 2 and
    // 2 of three parts and asking for two picks the second and the third.
    std::stable_sort(parts.begin(), parts.end(), [&](auto* a, auto* b) { return held(a) < held(b); });
    Amounts amounts;
    // Every chosen part gets the same full amount; it isn't split among them. If the vehicle needs
    // fewer parts than asked for, all of them are taken.
    for (auto* part : parts)
        if (int64_t(amounts.size()) < values.Number(0)) amounts.push_back({part->GoodsID, amount});
    return amounts;
}

Amounts ProficiencyProps(const RuleValues& values) {
    auto& contracts = Loaded(GameDataMgr::_LivePlatformUserData);
    auto* platform = contracts.GetCurSignPlatformCfg();
    auto* place = contracts.GetCurSignPlatformUserData();
    // Needs a signed platform both in the table and in the player's records, because the rank from
    // the one selects the row in the other. Without either there are no goods.
    auto* anchor = platform && place ? platform->GetAnchorCfgByRank(place->PlatformRank) : nullptr;
    if (!anchor) return {};
    return Draw(GoodsOf(anchor->PKAward, "gameprop_prop"), values.Int(0), values.Share(1),
                &LivePKGoods::WinAmount);
}

/// From what a won duel always brings.
Amounts DuelMaterials(const RuleValues& values) {
    auto& table = *GameDataMgr::SoloCharacterCfgs;
    auto* opponent =
        table.GetDataByEnemyLevel(Loaded(GameDataMgr::_DailyUserData)._DailySoloUserDataArgs.curLevel);
    if (!opponent) return {};
    // The opponent's own draw comes first and the materials are picked from its result. If it
    // brought no matching material, the rule gives nothing.
    auto won = ExtendMethods::_GetRandElementByWeightAndRemove(table.GetSoloAward(opponent, true, true),
                                                               int32_t(opponent->WinMustAwardCount));
    std::vector<const SoloAwardInfo*> materials;
    for (auto* award : won)
        if (award->GoodsID.starts_with("Materia_CharProperty")) materials.push_back(award);
    Amounts drawn;
    for (auto* award : _GetRandElement(materials, values.Int(0))) {
        // The amount is rolled between the award's limits first and the share taken of the roll: a
        // roll of 5 at 0.5 gives 3.
        int64_t amount = EngineExtensions::ToRandomValue({award->MinLimit, award->MaxLimit});
        drawn.push_back({award->GoodsID, RoundUp(values.Share(1) * float(amount))});
    }
    return drawn;
}

// ---- the kinds

using enum EAwardOrPunishmentAffectType;

// Pairs the direction with the function that works out the amounts. One resolver can serve both
// directions, as IdleIncome and ShareOfFans do.
struct Kind {
    EAwardOrPunishmentAffectType affectType;
    Amounts (*resolve)(const RuleValues&);
};

/// Null for a text that is no kind, and, with an error, for a number that is none.
const Kind* FindKind(const DefaultAwardOrPunishment& rule) {
    using enum EAwardOrPunishmentType;
    // Built once and kept, so the pointers handed out stay valid. A new enumerator needs a row
    // here, or its rules log an error and do nothing.
    static const std::map<EAwardOrPunishmentType, Kind> kinds = {
        {AddPerMinPlaceAwardAMin, {Award, IdleIncome}},
        {ReleasePerMinPlaceAwardAMin, {Punishment, IdleIncome}},
        {AddFansByNowAmount, {Award, ShareOfFans}},
        {ReleaseFansByNowAmount, {Punishment, ShareOfFans}},
        {AddExpBookByStaffMinOutPut, {Award, SmallestShift}},
        {AddStaffUpStagePropByTaskGame, {Award, StaffMaterials}},
        {AddCostumePropByGoOutGame, {Award, CostumeMaterials}},
        {AddProficiencyPropByPKGame, {Award, ProficiencyProps}},
        {AddInBagItemGoods, {Award, TheseGoods}},
        {AddAllStaffOutputExpBook, {Award, WholeShift}},
        {AddPotentialByDigAll, {Award, BuriedPotential}},
        {AddCharPropertyBySoloWin, {Award, DuelMaterials}},
        {AddLimitedPlaceAward, {Award, LimitedIdleIncome}},
        {AddVehicleMaterialsByGoOutGame, {Award, VehicleMaterials}},
        {AddAllStaffOutputExpBookLimited, {Award, LimitedWholeShift}},
    };
    auto type = ParseKind<EAwardOrPunishmentType>(rule.awardOrPunishmentType);
    if (!type) return nullptr;
    auto found = kinds.find(*type);
    if (found != kinds.end()) return &found->second;
    Log::e(Format("还未处理该类型的奖惩:{0}", *type));
    return nullptr;
}

}  // namespace

bool AwardOrPunishmentHelper::IsAwardOrPunishmentNull(const DefaultAwardOrPunishment& rule) {
    auto& type = rule.awardOrPunishmentType;
    if (!IsNoKind(type)) return false;
    // Only a written-out kind is logged; an empty text is passed over silently.
    if (!type.empty()) Log::i("默认无奖励" + type);
    return true;
}

EAwardOrPunishmentAffectType AwardOrPunishmentHelper::GetAwardOrPunishmentAffectType(
    const DefaultAwardOrPunishment& rule) {
    // The null test comes first, so a rule without a kind isn't looked up. An unknown kind gives
    // None as well.
    auto* kind = IsAwardOrPunishmentNull(rule) ? nullptr : FindKind(rule);
    return kind ? kind->affectType : None;
}

AwardOrPunishmentHelper::Infos AwardOrPunishmentHelper::GetAwardOrPunishmentInfo(
    const DefaultAwardOrPunishment& rule) {
    auto* kind = IsAwardOrPunishmentNull(rule) ? nullptr : FindKind(rule);
    if (!kind) return {};
    Amounts amounts;
    // `amounts` is assigned only once the resolver has returned, so one that breaks off midway
    // leaves it empty and no partial list turns into goods.
    Engine::Guard(rule.awardOrPunishmentType,
                  [&] { amounts = kind->resolve(RuleValues(rule.awardOrPunishmentValue)); });
    Infos infos;
    for (auto& [id, amount] : amounts) {
        auto icon = GameDataMgr::InBagItemCfgs->GetItemIconRes(id);
        // The rule travels with each of its goods, because ExcuteAwardOrPunishment and
        // ShowGetAwardMsg read the direction from it later.
        infos.push_back({id, icon, "ui", std::to_string(amount), rule});
    }
    return infos;
}

bool AwardOrPunishmentHelper::ExcuteAwardOrPunishment(const Infos& infos, EAwardOrPunishmentAffectType which,
                                                      bool isUndo) {
    if (which == None) return true;
    bool isDone = true;
    auto& bag = Loaded(GameDataMgr::_InBagItemUserData);
    for (auto& info : infos) {
        // A list may mix awards and punishments. Each call handles one direction and passes over
        // the rest, so doing both takes two calls.
        if (GetAwardOrPunishmentAffectType(info.awardOrPunishment) != which) continue;
        int64_t amount = EngineExtensions::ToLong(info.amount);
        // Only a punishment that isn't being undone removes goods. For awards `isUndo` makes no
        // difference.
        const bool takes = which == Punishment && !isUndo;
        // `&=` doesn't short-circuit: after a refusal the remaining goods are still booked, and
        // what went through before stays. False therefore means that at least one failed, not that
        // nothing happened.
        isDone &= takes ? bag.ReleaseItem(info.id, amount) : bag.AddItem(info.id, amount);
    }
    return isDone;
}

void AwardOrPunishmentHelper::ShowGetAwardMsg(const Infos& infos) {
    std::string message;
    for (auto& info : infos) {
        // Works from the infos alone and doesn't know whether the bag accepted them.
        if (EngineExtensions::ToLong(info.amount) <= 0 ||
            GetAwardOrPunishmentAffectType(info.awardOrPunishment) != Award)
            continue;
        if (!message.empty()) message += " ";
        message += AwardHelper::ToMessage(info.id, info.amount);
    }
    if (!message.empty()) Neighbours::ShowMessage(message);
}

const GoOutActivityCfgsItem* AwardOrPunishmentHelper::GetLastCanPlayActivity() {
    auto* vehicle = VehicleRow();
    const GoOutActivityCfgsItem* best = nullptr;
    for (auto* activity : GameDataMgr::GoOutActivityCfgs->DesList()) {
        if (!ConditionHelper::IsMeetConditions(activity->Unlock)) continue;
        // Pairs compare by StarLevel first and StarLevelSorting only on a tie, so (3, 1) beats (2,
        // 9).
        auto rank = [](auto* each) { return std::pair(each->StarLevel, each->StarLevelSorting); };
        bool isInReach = vehicle && vehicle->Mileage >= activity->Mileage;
        // The first unlocked outing is taken without regard to Mileage, so there is an answer even
        // without a vehicle. After that only a reachable outing of higher rank replaces it.
        if (!best || (isInReach && rank(activity) > rank(best))) best = activity;
    }
    return best;
}

const EventsItem* AwardOrPunishmentHelper::GetLastEventBox(const GoOutActivityCfgsItem& activity) {
    const EventsItem* last = nullptr;
    // A box's place is the second number of its Range; with fewer than two numbers it counts as 0.
    auto end = [](const EventsItem& box) {
        return box.Range.size() < 2 ? 0 : EngineExtensions::ToLong(box.Range[1]);
    };
    for (auto& event : GameDataMgr::ActivityMapCfg->GetAllEvents(activity.ActivityMapID))
        if (event.Type.starts_with("EventBox") && (!last || end(event) > end(*last))) last = &event;
    return last;
}

}  // namespace Game
