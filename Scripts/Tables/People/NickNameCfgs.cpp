/*
 * Builds a random name from two drawn rows.
 */
#include "Scripts/Tables/People/NickNameCfgs.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(NickNameCfgs)

std::string NickNameCfgs::RandomName() const {
    auto picked = ExtendMethods::_GetRandElement(DesList(), 2);
    // Both picks are read below, so a table with fewer than two rows has to end here.
    if (picked.size() < 2) return "";
    return ExtendMethods::_ToLanguage(picked[1]->LastName) + ExtendMethods::_ToLanguage(picked[0]->FirstName);
}

}  // namespace Game
