#pragma once
#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// How far the player has come with an achievement.
struct AchievementUserDataArgs {
    std::string ID;
    int64_t ProgressValue = 0;
    bool HasClaimAward = false;
    /// An ad has revealed what a secret one is about.
    bool IsAdShowDes = false;
    /// Reached once, reached for good.
    bool HasMeetCondition = false;

    bool CheckProgress();
    void SetIsAdShowDes(bool isAdShowDes);
    /// Gives the awards. When there is nothing to give the player is told why.
    bool ClaimAwards();

    DESCRIBE(AchievementUserDataArgs, Plain, ID, ProgressValue, HasClaimAward, IsAdShowDes, HasMeetCondition)
};

/// The player's achievements.
class AchievementUserData : public BaseUserData<AchievementUserData> {
public:
    OrderedMap<std::string, AchievementUserDataArgs> _AchievementDatasD;

    /// The progress of an achievement, made when needed; null when there is no such achievement.
    AchievementUserDataArgs* Find(const std::string& achvID);
    AchievementUserDataArgs& GetNewItem(const std::string& achvID);
    std::vector<AchievementUserDataArgs*> GetList();

    DESCRIBE(AchievementUserData, UserDataRecord, _AchievementDatasD)
};

}  // namespace Game
