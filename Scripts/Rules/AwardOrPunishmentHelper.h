#pragma once
#include "Scripts/Tables/AwardOrPunishment.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

struct EventsItem;
struct GoOutActivityCfgsItem;

/// What events, missions and small games bring or take. How much depends on where the player stands.
enum class EAwardOrPunishmentType {
    AddPerMinPlaceAwardAMin,
    ReleasePerMinPlaceAwardAMin,
    AddFansByNowAmount,
    ReleaseFansByNowAmount,
    AddExpBookByStaffMinOutPut,
    AddStaffUpStagePropByTaskGame,
    AddCostumePropByGoOutGame,
    AddProficiencyPropByPKGame,
    AddInBagItemGoods,
    AddAllStaffOutputExpBook,
    AddPotentialByDigAll,
    AddCharPropertyBySoloWin,
    AddLimitedPlaceAward,
    AddVehicleMaterialsByGoOutGame,
    AddAllStaffOutputExpBookLimited
};
DESCRIBE_ENUM(EAwardOrPunishmentType, AddPerMinPlaceAwardAMin, ReleasePerMinPlaceAwardAMin,
              AddFansByNowAmount, ReleaseFansByNowAmount, AddExpBookByStaffMinOutPut,
              AddStaffUpStagePropByTaskGame, AddCostumePropByGoOutGame, AddProficiencyPropByPKGame,
              AddInBagItemGoods, AddAllStaffOutputExpBook, AddPotentialByDigAll, AddCharPropertyBySoloWin,
              AddLimitedPlaceAward, AddVehicleMaterialsByGoOutGame, AddAllStaffOutputExpBookLimited)

enum class EAwardOrPunishmentAffectType { None, Award, Punishment };
DESCRIBE_ENUM(EAwardOrPunishmentAffectType, None, Award, Punishment)

/// Turns such rules into goods, once, so that the player gets exactly what was shown:
///
///     auto infos = AwardOrPunishmentHelper::GetAwardOrPunishmentInfos(mission->Awards);
///     …show them…
///     AwardOrPunishmentHelper::ExcuteAwardOrPunishment(infos, EAwardOrPunishmentAffectType::Award);
class AwardOrPunishmentHelper {
public:
    using Infos = std::vector<AwardOrPunishmentInfo>;

    /// Whether it brings and takes nothing.
    static bool IsAwardOrPunishmentNull(const DefaultAwardOrPunishment& rule);
    static EAwardOrPunishmentAffectType GetAwardOrPunishmentAffectType(const DefaultAwardOrPunishment& rule);

    /// The goods of a rule as the player stands now. Some are drawn: ask once and keep the answer.
    static Infos GetAwardOrPunishmentInfo(const DefaultAwardOrPunishment& rule);
    /// The same for a list of rules or of rows that hold one.
    template <class List>
    static Infos GetAwardOrPunishmentInfos(const List& rules) {
        Infos all;
        for (auto& rule : rules)
            for (auto& info : GetAwardOrPunishmentInfo(AsRule(rule))) all.push_back(std::move(info));
        return all;
    }

    /// Gives the awards of a list, or takes its punishments; `isUndo` gives back what they took. False when
    /// the bag refused one of them: it has no room, or not enough to lose.
    static bool ExcuteAwardOrPunishment(const Infos& infos, EAwardOrPunishmentAffectType which,
                                        bool isUndo = false);
    /// Tells the player which awards of a list there were.
    static void ShowGetAwardMsg(const Infos& infos);

    /// The best outing that is open to the player and that the vehicle reaches; null without any.
    static const GoOutActivityCfgsItem* GetLastCanPlayActivity();
    /// The box that lies farthest on its board; null without any.
    static const EventsItem* GetLastEventBox(const GoOutActivityCfgsItem& activity);

private:
    template <class Row>
    static DefaultAwardOrPunishment AsRule(const Row& row) {
        if constexpr (requires { row.AwardType; })
            return {row.AwardType, row.Value};
        else if constexpr (requires { row.AwardOrPunishmentInfoType; })
            return {row.AwardOrPunishmentInfoType, row.Value, row.CanDouble == 1};
        else
            return row;
    }
};

}  // namespace Game
