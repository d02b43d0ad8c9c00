/*
 * Draws a random line among the rows whose Type is the name of the given ESoloTalkType.
 */
#include "Scripts/Tables/People/SoloTalkCfgs.h"

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(SoloTalkCfgs)

std::string SoloTalkCfgs::RandomGetATargetTypeTalk(ESoloTalkType type) const {
    auto* line = ExtendMethods::_GetRandElement(
        ExtendMethods::_Where(DesList(), [name = ToText(type)](auto* row) { return row->Type == name; }));
    // The key goes out untranslated, so turning it into text is left to the caller.
    return line ? line->ContentID : "";
}

}  // namespace Game
