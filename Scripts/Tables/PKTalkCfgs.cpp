/*
 * Picks a random line among the rows of one card type and returns it in the player's language, or
 * an empty text when no row matches.
 */
#include "Scripts/Tables/PKTalkCfgs.h"

#include "Scripts/Framework/Conversions.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(PKTalkCfgs)

std::string PKTalkCfgs::RandomGetAFuncCardCardTalk(const std::string& funcCardType) const {
    auto* line = ExtendMethods::_GetRandElement(
        ExtendMethods::_Where(Rows(), [&](auto* row) { return row->Type == funcCardType; }));
    return line ? ExtendMethods::_ToLanguage(line->MsgID) : "";
}

}  // namespace Game
