#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// What a step of a tutorial says, as language keys.
struct GuideCfgsItem {
    std::string ID, Note;
    /// The lines of the guide, one after the other.
    std::vector<std::string> LanIDs;
    /// The hint beside the pointing hand.
    std::vector<std::string> LanWhiteTextID;
    std::vector<std::string> Values;

    DESCRIBE(GuideCfgsItem, Plain, ID, Note, LanIDs, LanWhiteTextID, Values)
};
class GuideCfgs : public BaseCfgs<GuideCfgsItem> {};

}  // namespace Game
