/*
 * Works out the next step of someone of the staff from the tables and the player's records, then
 * checks, pays for and records it. The constructor takes a snapshot of level, row, conditions and
 * costs, which the other methods read, while the bag is asked anew at each check. A caller tests
 * the step for truth first, asks Refusal or CanFillUp, pays with Pay or PayWithAd, and calls Take
 * last, since Take itself checks and charges nothing. Changes builds the lines to show and alters
 * no record.
 */
#include "Scripts/Studio/Staff/StaffStep.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/GamePurchase.h"
#include "Scripts/Studio/Staff/StaffWork.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {

using EngineExtensions::ToLong;
using ExtendMethods::_ToLanguage;

namespace {

InBagItemUserData& Bag() {
    return *GameDataMgr::_InBagItemUserData;
}

std::string NotEnough(const std::string& goodsId) {
    auto& goods = *GameDataMgr::InBagItemCfgs;
    return Format(_ToLanguage("Staff_Tip_1002"), _ToLanguage(goods.GetItemNameID(goodsId)),
                  goods.GetItemIconRes(goodsId));
}

std::string TimeText(const StudioStaffLvs& level) {
    return TimerMgr::FormatTime(int32_t(level.TrainTime));
}

}  // namespace

// An unknown id returns early and leaves `next` null, which makes the step false. The methods use
// `staff` and `next` without a check, so they need a step that is true.
StaffStep::StaffStep(const std::string& staffId) : staff(GameDataMgr::StudioStaffCfgs->GetDataById(staffId)) {
    if (!staff) return;
    auto& table = *GameDataMgr::StudioStaffCfgs;
    level = GameDataMgr::_StudioUserData->GetStaffLevel(staffId);
    maxLevel = table.GetStaffMaxLevel(staffId);
    // Capped so that the top level still finds a row: level 3 of 5 gives 4, level 5 of 5 gives 5.
    const int64_t reached = std::min(level + 1, maxLevel);
    next = staff->GetLevelData(reached);
    // At the top both lists stay empty; filled, they would ask again for what the top level had
    // cost.
    if (IsAtTop()) return;
    conditions = table.GetTargetIDLevelCondition(staffId, reached);
    costs = table.GetTargetLevelConsume(staffId, reached);
}

bool StaffStep::IsStage() const {
    return !IsAtTop() && next->IsStage == 1;
}

// The rest is over in the very second of NextUpLevelTime, as the comparison is strict. Someone
// without a record isn't resting, nor is someone at the top.
bool StaffStep::IsResting() const {
    auto* record = GameDataMgr::_StudioUserData->GetStaffUserDataById(staff->ID);
    return record && !IsAtTop() && TimeHelper::GetServerTime() < record->NextUpLevelTime;
}

// ---- what it asks for

std::string StaffStep::Refusal() const {
    // Conditions come before goods, and goods before the price, so the player hears of one
    // obstacle at a time. Missing fans have a message of their own.
    if (auto* missing = ConditionHelper::GetNotMeetCondition(conditions))
        return FromText<EConditionType>(missing->GetConditionType()) == EConditionType::NeedFans
                   ? "Store_Tip_1005"
                   : ConditionHelper::ConvertToString(*missing, true);
    std::string goods;
    if (!Bag().CheckConsum(costs, &goods)) return NotEnough(goods);
    // The price is looked at last. Coins and books return bare language keys, other goods a
    // finished sentence with name and icon.
    if (Bag().CheckConsum(next->GoodsID, next->Price)) return "";
    if (next->GoodsID == GoodsID::ID_Coin) return "Store_Tip_1004";
    if (next->GoodsID == GoodsID::ID_ExpBook) return "Staff_Tip_1003";
    return NotEnough(next->GoodsID);
}

// True only when the price is the one thing missing: an ad replaces neither conditions nor the
// other costs. With the price at hand it is false too, so the plain payment is used.
bool StaffStep::CanFillUp() const {
    return ConditionHelper::IsMeetConditions(conditions) && Bag().CheckConsum(costs) &&
           !Bag().CheckConsum(next->GoodsID, next->Price) &&
           GamePurchase::CanAdPayRest(next->GoodsID, next->Price, next->VideoFixCoin);
}

// The costs go first. If they can't be taken, the price isn't touched; a price of zero or less
// counts as paid.
bool StaffStep::Pay() const {
    return Bag().ReleaseItem(costs) && (next->Price <= 0 || Bag().ReleaseItem(next->GoodsID, next->Price));
}

// Takes the costs in full, but of the price only the part that AmountBesideAd leaves to the
// player.
void StaffStep::PayWithAd() const {
    Bag().ReleaseItem(costs);
    Bag().ReleaseItem(next->GoodsID, GamePurchase::AmountBesideAd(next->GoodsID, next->Price));
}

// The record is written before the broadcast, so a listener that reads it finds the new level.
// This object keeps its old level; the step after needs a new StaffStep.
void StaffStep::Take() const {
    GameDataMgr::_StudioUserData->SetStaffLevelData(staff->ID, next->UpLevelCD, next->Level);
    MEventCentre::Broadcast(MEventType::OnStaffLevelUp, OnStaffLevelUpArgs{staff->ID, next->Level});
}

// ---- what it changes

std::vector<PropertyChangeInfo> StaffStep::Changes() const {
    auto& table = *GameDataMgr::StudioStaffCfgs;
    std::vector<PropertyChangeInfo> lines;
    // For someone new or at the top there is nothing to compare with, so `now` is the same row as
    // `next` and each line fills one side only. Otherwise it is the row of the present level.
    auto* now = IsRecruit() || IsAtTop() ? next : staff->GetLevelData(level);
    if (!now) return lines;
    if (now == next) {
        for (auto* affect : table.GetTargetIDLevelAffect(staff->ID, now->Level))
            lines.push_back({"", AffectHelper::ConvertToString(*affect, true)});
        lines.push_back({ShiftTimeText(*now), ""});
        lines.push_back({ShiftAwardText(*now), ""});
        return lines;
    }
    auto later = table.GetTargetIDLevelAffect(staff->ID, next->Level);
    // Affects are paired by type, not by place in the list. A type needs an entry at both levels
    // to get a line here.
    for (auto* affect : table.GetTargetIDLevelAffect(staff->ID, now->Level)) {
        auto after = std::find_if(later.begin(), later.end(), [&](auto* other) {
            return other->GetAffectType() == affect->GetAffectType();
        });
        if (after != later.end())
            lines.push_back({AffectHelper::ConvertToString(*affect, true), ValueAfter(*affect, **after)});
    }
    const std::string book = GameDataMgr::InBagItemCfgs->GetItemIconRes(GoodsID::ID_ExpBook);
    lines.push_back({Format(_ToLanguage("Staff_UI_1017"), TimeText(*now)), TimeText(*next)});
    // With an award of 20 now and 25 next, the left side names 20 and the right side 25, both
    // beside the icon of the book.
    lines.push_back({Format(_ToLanguage("Staff_UI_1018"), book, now->TrainAward),
                     Format(_ToLanguage("Common_Resource_1001"), book, next->TrainAward)});
    return lines;
}

// Gives the right side of a line. For jobs other than Broker and Publicity a unit follows the
// value; a broker's action count goes on to BrokerValueAfter.
std::string StaffStep::ValueAfter(const IAffect& now, const IAffect& after) const {
    const std::string value = after.GetMainAffectValue().value_or("");
    auto job = FromText<EStudioEquipType>(staff->JobType);
    if (job != EStudioEquipType::Broker && job != EStudioEquipType::Publicity)
        return value + _ToLanguage("Date_UI_1004");
    return FromText<EAffectType>(now.GetAffectType()) == EAffectType::BrokerAddActionCount
               ? BrokerValueAfter(now, after)
               : value;
}

// Not every level adds a move: the line says how many are left to the next one that does.
std::string StaffStep::BrokerValueAfter(const IAffect& now, const IAffect& after) const {
    auto moves = [](const IAffect& affect) { return ToLong(affect.GetMainAffectValue().value_or("")); };
    // Searches all levels for the smallest count above the present one. At level 3 with 2 moves,
    // and rows of 2 at level 4, 3 at level 6 and 4 at level 9, it picks level 6: the line shows 3
    // moves and a hint of 3 levels.
    const StaffAffects* better = nullptr;
    for (auto& affect : staff->StaffAffects)
        if (affect.AffectType == now.GetAffectType() && moves(affect) > moves(now) &&
            (!better || moves(affect) < moves(*better)))
            better = &affect;
    // Without a better row this is 0, which selects the other hint, and the line shows the value
    // of the next level.
    const int64_t levels = better ? better->Level - level : 0;
    const std::string hint =
        levels > 0 ? Format(_ToLanguage("Staff_UI_1019"), levels) : _ToLanguage("Staff_UI_1020");
    return Format("{0}<color=#FFFFFF>({1})</color>", moves(better ? *better : after), hint);
}

}  // namespace Game
