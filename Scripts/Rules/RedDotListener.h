#pragma once
#include "Scripts/Framework/Events/EventArgs.h"
#include "Scripts/Rules/ReddotMgr.h"

namespace Game {

/// Lights and clears badges by what happens in the game.
class RedDotListener : public Object, public IRedDotListener {
public:
    void RegistListener() override;

private:
    void OnAchievementProgress(const OnAchievementProgressUpdateArgs& progress);
    void OnMissionProgress(const OnMissionProgressUpdateArgs& progress);
    void OnFriendStatusChange(const OnCommonStringArgs& friendId);
    void OnSignNewPlatform(const OnCommonStringArgs& platformId);
    void OnSystemUnlock(const OnCommonStringArgs& systemId);

    /// Light what the player could do now: add a friend, sign with a platform.
    static void CheckFirendUnLock();
    static void CheckPlatformUnlock();
    static Routine KeepCheckingPlatforms();
};

}  // namespace Game
