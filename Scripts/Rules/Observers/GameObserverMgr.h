#pragma once
#include <memory>

#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"

namespace Game {

// Touching an observer rebuilds only who includes it.
class LiveGameDeliverObServer;
class LivePowerObServer;
class LiveEquipDeliverObServer;
class StudioTrainObServer;
class NoPersonRandomEventObServer;
class PatchTaskTimeObServer;
class DailyMissionObserver;
class AchievementObserver;
class TutorialMissionObservers;
class LocalNotificationObserver;
class AutoLiveObServer;

/// What watches the player and the clock in the background. There are none until the game starts:
///
///     if (!GameObserverMgr::Instance().livePower->ReleasePower(price)) return;
class GameObserverMgr : public Singleton<GameObserverMgr>, public IMgr {
public:
    std::shared_ptr<LiveGameDeliverObServer> liveGame;
    std::shared_ptr<LivePowerObServer> livePower;
    std::shared_ptr<LiveEquipDeliverObServer> liveEquip;
    std::shared_ptr<StudioTrainObServer> studioStaff;
    std::shared_ptr<NoPersonRandomEventObServer> noPersonRandomEvent;
    std::shared_ptr<PatchTaskTimeObServer> patchTaskTime;
    std::shared_ptr<DailyMissionObserver> DailyMission;
    std::shared_ptr<AchievementObserver> Achievement;
    std::shared_ptr<TutorialMissionObservers> TutorialMission;
    std::shared_ptr<LocalNotificationObserver> LocalNotification;
    std::shared_ptr<Game::AutoLiveObServer> AutoLiveObServer;

    /// Makes them all anew. Each settles at once what happened while the game was closed.
    void Init() override;
    /// They stay until the next Init, for windows that still close and ask.
    void Clear() override;
};

}  // namespace Game
