#include "Scripts/Tables/People/NickNameCfgs.h"

#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(NickNameCfgs)

std::string NickNameCfgs::RandomName() const {
    auto picked = ExtendMethods::_GetRandElement(Rows(), 2);
    return picked.size() < 2 ? "" : picked[1]->LastName + picked[0]->FirstName;
}

}  // namespace Game
