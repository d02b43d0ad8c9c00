#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// What lies buried when the player digs for potential.
struct GetPotencyCfgsItem {
    std::string ID;
    /// For streamers whose attributes have that many levels together; the second number is excluded.
    std::vector<std::string> RoleAttrRange;
    /// The tiles of each layer that take a third tap.
    int64_t ShowThrClickNum = 0;
    /// Goods that cover 4, 3, 2 and 1 tiles, each "how many#what each is worth".
    std::string Style4, Style3, Style2, Style1;

    DESCRIBE(GetPotencyCfgsItem, Plain, ID, RoleAttrRange, ShowThrClickNum, Style4, Style3, Style2, Style1)
};

class GetPotencyCfgs : public BaseCfgs<GetPotencyCfgsItem> {
public:
    /// For the streamer as they are now. Where no range has them it is the last or the first, with an error;
    /// null only when the table is empty.
    const GetPotencyCfgsItem* GetNowCfgItem() const;
};

}  // namespace Game
