#pragma once
#include <string>
#include <vector>

#include "Scripts/Game.h"

namespace Game {

/// What something brings or takes, as a rule: its kind, an EAwardOrPunishmentType, and the kind's values.
struct DefaultAwardOrPunishment {
    std::string awardOrPunishmentType;
    std::vector<std::string> awardOrPunishmentValue;
    /// Whether an ad may multiply it.
    bool canDouble = false;

    DESCRIBE(DefaultAwardOrPunishment, Plain, awardOrPunishmentType, awardOrPunishmentValue, canDouble)
};

/// The goods that such a rule came to.
struct AwardOrPunishmentInfo {
    std::string id, resName, abName;
    /// In digits.
    std::string amount;
    DefaultAwardOrPunishment awardOrPunishment;

    DESCRIBE(AwardOrPunishmentInfo, Plain, id, resName, abName, amount, awardOrPunishment)
};

}  // namespace Game
