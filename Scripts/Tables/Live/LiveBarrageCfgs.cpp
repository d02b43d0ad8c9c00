/*
 * Sorts the comments into normal and bad ones once the table has loaded, then draws from these
 * lists at random. A draw for a game first narrows the list with OfGame, and the text versions
 * draw one row and translate its ContentID.
 */
#include "Scripts/Tables/Live/LiveBarrageCfgs.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(LiveBarrageCfgs)
namespace {

std::string TextOfAny(const LiveBarrageCfgs::Items& items) {
    return items.empty() ? "" : ExtendMethods::_ToLanguage(items.front()->ContentID);
}

}  // namespace

void LiveBarrageCfgs::DoAfterConfigLoaded() {
    // The lists are built anew, so loading again neither doubles rows nor keeps pointers to
    // earlier ones. A row of another Type lands in neither list.
    normalItems.clear();
    badItems.clear();
    for (auto* row : DesList()) {
        if (row->Type == "Normal") normalItems.push_back(row);
        if (row->Type == "Bad") badItems.push_back(row);
    }
}

LiveBarrageCfgs::Items LiveBarrageCfgs::OfGame(const Items& items, const std::string& gameId) {
    Items own, general;
    for (auto* item : items) {
        // Tested first, so an empty gameId gets only the general comments.
        if (item->LiveGameID.empty())
            general.push_back(item);
        else if (item->LiveGameID == gameId)
            own.push_back(item);
    }
    own.insert(own.end(), general.begin(), general.end());
    return own;
}

std::string LiveBarrageCfgs::RandomGetNormalBarrage(const std::string& gameId) const {
    return TextOfAny(ExtendMethods::_GetRandElement(OfGame(normalItems, gameId), 1));
}

std::string LiveBarrageCfgs::RandomGetBadBarrage(const std::string& gameId) const {
    return TextOfAny(RandomGetBadBarrageCfg(gameId, 1));
}

LiveBarrageCfgs::Items LiveBarrageCfgs::RandomGetBadBarrageCfg(const std::string& gameId,
                                                               int32_t number) const {
    return ExtendMethods::_GetRandElement(OfGame(badItems, gameId), number);
}

LiveBarrageCfgs::Items LiveBarrageCfgs::RandomGetBadBarrageCfg(int32_t number) const {
    // Without a game nothing is filtered, so comments about any game can come up.
    return ExtendMethods::_GetRandElement(badItems, number);
}

}  // namespace Game
