/*
 * Answers questions about one platform's ranking: its worst rank, the stretch that holds a rank,
 * and the goods its battles can bring.
 */
#include "Scripts/Tables/Live/LivePlatformCfgs.h"

#include <algorithm>

#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(LivePlatformCfgs)

int64_t LivePlatformCfgsItem::GetNowPlatformMaxRank() const {
    // Stays 0 for a platform without stretches.
    int64_t worst = 0;
    for (auto& stretch : Anchor) worst = std::max(worst, stretch.RankMax);
    return worst;
}

// Both ends belong to a stretch; where two share a rank, the earlier in Anchor wins.
const AnchorItem* LivePlatformCfgsItem::GetAnchorCfgByRank(int64_t rank) const {
    for (auto& stretch : Anchor)
        if (stretch.RankMin <= rank && rank <= stretch.RankMax) return &stretch;
    return nullptr;
}

std::vector<std::string> LivePlatformCfgsItem::GetPlatformCanGetAward() const {
    std::vector<std::string> goods;
    for (auto& stretch : Anchor)
        for (auto& award : stretch.PKAward)
            if (std::find(goods.begin(), goods.end(), award.GoodsID) == goods.end())
                goods.push_back(award.GoodsID);
    return goods;
}

}  // namespace Game
