/*
 * Draws a random line among the rows of one type and translates it; the start and game card talks
 * come here with fixed types.
 */
#include "Scripts/Tables/People/PKTalkCfgs.h"

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(PKTalkCfgs)

std::string PKTalkCfgs::RandomGetAFuncCardCardTalk(const std::string& funcCardType) const {
    auto* line = ExtendMethods::_GetRandElement(
        ExtendMethods::_Where(DesList(), [&](auto* row) { return row->Type == funcCardType; }));
    // Without a row of that type there is no line to translate.
    return line ? ExtendMethods::_ToLanguage(line->MsgID) : "";
}

}  // namespace Game
