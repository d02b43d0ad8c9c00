#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// A line of a solo duel's opponent. In the first ones {0} is the player and {1} the game.
struct SoloTalkCfgsItem {
    std::string ID;
    /// An ESoloTalkType.
    std::string Type;
    std::string ContentID;

    DESCRIBE(SoloTalkCfgsItem, Plain, ID, Type, ContentID)
};

class SoloTalkCfgs : public BaseCfgs<SoloTalkCfgsItem> {
public:
    /// The language key of a line of that type; empty when there is none.
    std::string RandomGetATargetTypeTalk(ESoloTalkType type) const;
};

}  // namespace Game
