#pragma once
#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// How far the player has come in one tutorial.
struct GuideCompleteData {
    std::string GuideType, LastGuideStepId;
    bool IsComplete = false;

    DESCRIBE(GuideCompleteData, Plain, GuideType, LastGuideStepId, IsComplete)
};

/// The tutorials. While the game runs, their manager knows better than this record, which asks it at each
/// save.
class GuideUserData : public BaseUserData<GuideUserData> {
public:
    std::vector<GuideCompleteData> _GuideCompleteDatas;

    /// The manager's answer; none before it has started.
    static inline std::function<std::vector<GuideCompleteData>()> GetDataList;

    void SaveData() override {
        if (GetDataList) _GuideCompleteDatas = GetDataList();
        BaseUserData::SaveData();
    }

private:
    DESCRIBE(GuideUserData, UserDataRecord, _GuideCompleteDatas)
};

}  // namespace Game
