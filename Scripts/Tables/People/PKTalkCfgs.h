#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A line that is said in a PK battle.
struct PKTalkCfgsItem {
    std::string ID, MsgID;
    /// StartTalk, GameCard, or the kind of a function card.
    std::string Type;

    DESCRIBE(PKTalkCfgsItem, Plain, ID, MsgID, Type)
};

/// What is said in PK battles, in the player's language. Empty when nothing is.
class PKTalkCfgs : public BaseCfgs<PKTalkCfgsItem> {
public:
    std::string RandomGetAStartTalk() const { return RandomGetAFuncCardCardTalk("StartTalk"); }
    std::string RandomGetAGameCardTalk() const { return RandomGetAFuncCardCardTalk("GameCard"); }
    std::string RandomGetAFuncCardCardTalk(const std::string& funcCardType) const;
};

}  // namespace Game
