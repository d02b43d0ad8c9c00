#pragma once
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

struct LiveFansQAOptions {
    std::string FID, OptionDesID;
    /// 1: the right answer.
    int64_t IsCorrect = 0;
    DESCRIBE(LiveFansQAOptions, Plain, FID, OptionDesID, IsCorrect)
};

/// A question of the fans with its answers.
struct LiveFansQACfgsItem {
    std::string ID, NameID;
    std::vector<LiveFansQAOptions> Options;
    DESCRIBE(LiveFansQACfgsItem, Plain, ID, NameID, Options)
};

class LiveFansQACfgs : public BaseCfgs<LiveFansQACfgsItem> {
public:
    /// Up to so many different questions.
    std::vector<const LiveFansQACfgsItem*> RandomGetACfg(int32_t num) const {
        return ExtendMethods::_GetRandElement(DesList(), num);
    }
};

}  // namespace Game
