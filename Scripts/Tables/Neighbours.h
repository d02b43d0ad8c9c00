#pragma once
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/RuleFields.h"

/// What tables ask of the services, the rules and the player's records. Without them all tables can be read.
namespace Game::Neighbours {

/// Whether the packed tables are newer than downloaded ones.
inline Neighbour<bool()> IsLocalNew{"IsLocalNew", "CheckNewConfig", [] { return true; }};

// ---- the rules

inline Neighbour<bool(const ICondition&)> IsMeetCondition{"IsMeetCondition", "ConditionHelper",
                                                          [](const ICondition&) { return true; }};
/// The same for a condition whose kind and values stand in a row; an empty kind asks for nothing.
inline bool IsMeet(const std::string& type, const std::vector<std::string>& values) {
    return type.empty() || IsMeetCondition(DefaultConditioin(type, values));
}
/// The first condition of a list that does not hold, or null.
inline const ICondition* FirstUnmet(const ListOf<ICondition>& conditions) {
    for (auto* condition : conditions)
        if (!IsMeetCondition(*condition)) return condition;
    return nullptr;
}

// ---- the player's records

inline Neighbour<std::string()> PlayerName{"PlayerName", "GameDataMgr"};
inline Neighbour<ESex()> PlayerSex{"PlayerSex", "GameDataMgr"};
/// What the streamer wears.
inline Neighbour<std::vector<std::string>()> PlayerCostumes{"PlayerCostumes", "GameDataMgr"};
/// All levels of the streamer's skills together, and those of the staff.
inline Neighbour<int64_t()> SkillLevels{"SkillLevels", "GameDataMgr"};
inline Neighbour<int64_t()> StaffLevels{"StaffLevels", "GameDataMgr"};
/// What the studio brings in: books of a shift, coins of a minute.
inline Neighbour<int64_t()> ExpBooksOfAShift{"ExpBooksOfAShift", "GameDataMgr"};
inline Neighbour<int64_t()> CoinsOfAMinute{"CoinsOfAMinute", "GameDataMgr"};
inline Neighbour<bool(const std::string& achievementId)> HasClaimed{"HasClaimed", "GameDataMgr"};

/// How far the player is with a game, and the styles that it has; none for one that was not bought.
struct GameProgress {
    int64_t proficiency = 0;
    int32_t styles = 0;
};
inline Neighbour<std::optional<GameProgress>(const std::string& gameId)> ProgressOfGame{"ProgressOfGame",
                                                                                        "GameDataMgr"};

/// Whether a random event may come today, as far as the player's records say; the one of its type that came
/// last; and those that come before all others.
inline Neighbour<bool(const std::string& eventId)> MayEventCome{"MayEventCome", "GameDataMgr"};
inline Neighbour<std::string(const std::string& type)> LastEvent{"LastEvent", "GameDataMgr"};
inline Neighbour<std::vector<std::string>()> FirstTimesEvents{"FirstTimesEvents", "GameDataMgr"};

}  // namespace Game::Neighbours
