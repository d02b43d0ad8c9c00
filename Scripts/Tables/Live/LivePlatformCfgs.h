#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

using LivePlatformCondition = Condition;

/// Something that a PK battle may bring.
struct LivePKGoods {
    std::string FID, GoodsID;
    /// 1: it is drawn apart from the others.
    int64_t IsMustGet = 0;
    int64_t Weight = 0;
    int64_t WinAmount = 0, LoseAmount = 0;

    int32_t GetWeight() const { return int32_t(Weight); }
    DESCRIBE(LivePKGoods, Plain, FID, GoodsID, IsMustGet, Weight, WinAmount, LoseAmount)
};

/// A stretch of a platform's ranking, and the anchors there. Rank 1 is the best.
struct AnchorItem {
    std::string FID, ID;
    int64_t RankMin = 0, RankMax = 0;
    /// From one rival to the next better one; below 0.
    int64_t RankOffset = 0;
    /// A rival's strength: drawn between the two, and so much more for each step above the worst rank.
    std::vector<std::string> ProficiencyRange;
    int64_t ProficiencyAddValue = 0;
    /// Rounds of a battle.
    int64_t Round = 0;
    /// Another stretch, whose ExtraCE makes the rivals of this one stronger.
    std::string SectionID;
    int64_t ExtraCE = 0;
    std::vector<LivePKGoods> PKAward;

    DESCRIBE(AnchorItem, Plain, FID, ID, RankMin, RankMax, RankOffset, ProficiencyRange, ProficiencyAddValue,
             Round, SectionID, ExtraCE, PKAward)
};

/// A streaming platform.
struct LivePlatformCfgsItem {
    std::string ID, NameID, IconRes;
    /// How many things are drawn after a won and a lost battle.
    int64_t WinPKAwardCount = 0, WinMustAwardCount = 0, LosePKAwardCount = 0, LoseMustAwardCount = 0;
    std::vector<AnchorItem> Anchor;
    /// What must hold for a contract, and before the platform shows what it has.
    std::vector<LivePlatformCondition> Signing, Unlock;

    /// The worst rank, where everyone begins.
    int64_t GetNowPlatformMaxRank() const;
    /// The first stretch that has the rank, or null.
    const AnchorItem* GetAnchorCfgByRank(int64_t rank) const;
    /// All goods that its battles can bring, each once.
    std::vector<std::string> GetPlatformCanGetAward() const;

    DESCRIBE(LivePlatformCfgsItem, Plain, ID, NameID, IconRes, WinPKAwardCount, WinMustAwardCount,
             LosePKAwardCount, LoseMustAwardCount, Anchor, Signing, Unlock)
};

class LivePlatformCfgs : public BaseCfgs<LivePlatformCfgsItem> {
public:
    const LivePlatformCfgsItem* GetDataByID(const std::string& id) const { return GetConfig(id); }
    const std::vector<const LivePlatformCfgsItem*>& GetAllCfgDatas() const { return DesList(); }
};

}  // namespace Game
