#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

struct NickNameCfgsItem {
    std::string ID, LastName, FirstName, FirstNameSex;
    DESCRIBE(NickNameCfgsItem, Plain, ID, LastName, FirstName, FirstNameSex)
};

/// Names for people whom the player meets, as they sound in a chat: each language has its own.
class NickNameCfgs : public BaseCfgs<NickNameCfgsItem> {
public:
    /// The family name of one row with the given name of another, in the player's language; empty when there
    /// are no two.
    std::string RandomName() const;
};

}  // namespace Game
