/*
 * Creates the background observers and winds them down. Init puts a new object behind each
 * pointer, and Clear calls Clear on each observer but keeps the pointers, so code that still
 * reaches through them finds an object.
 */
#include "Scripts/Rules/Observers/GameObserverMgr.h"

#include "Scripts/Rules/Observers/AchievementObserver.h"
#include "Scripts/Rules/Observers/AutoLiveObServer.h"
#include "Scripts/Rules/Observers/DailyMissionObserver.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Rules/Observers/LocalNotificationObserver.h"
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"
#include "Scripts/Rules/Observers/StudioTrainObServer.h"
#include "Scripts/Rules/Observers/TutorialMissionObservers.h"

namespace Game {

void GameObserverMgr::Init() {
    liveGame = std::make_shared<LiveGameDeliverObServer>();
    livePower = std::make_shared<LivePowerObServer>();
    liveEquip = std::make_shared<LiveEquipDeliverObServer>();
    studioStaff = std::make_shared<StudioTrainObServer>();
    noPersonRandomEvent = std::make_shared<NoPersonRandomEventObServer>();
    patchTaskTime = std::make_shared<PatchTaskTimeObServer>();
    DailyMission = std::make_shared<DailyMissionObserver>();
    Achievement = std::make_shared<AchievementObserver>();
    TutorialMission = std::make_shared<TutorialMissionObservers>();
    LocalNotification = std::make_shared<LocalNotificationObserver>();
    // The member bears the name of its class and hides it here, so the type needs the namespace in
    // front.
    AutoLiveObServer = std::make_shared<Game::AutoLiveObServer>();
}

void GameObserverMgr::Clear() {
    // The pointers have different types, so the list names BaseObserver as their common base; the
    // conversion needs the full class definitions included above. Before the first Init they are
    // all null, hence the check.
    for (BaseObserver* observer : std::initializer_list<BaseObserver*>{
             liveGame.get(), livePower.get(), liveEquip.get(), studioStaff.get(), noPersonRandomEvent.get(),
             patchTaskTime.get(), DailyMission.get(), Achievement.get(), TutorialMission.get(),
             LocalNotification.get(), AutoLiveObServer.get()})
        if (observer) observer->Clear();
}

}  // namespace Game
