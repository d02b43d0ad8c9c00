/*
 * Hands clicks on notifications to the neighbour that reports them, and keeps yes-or-no marks by
 * key in the temporary user data.
 */
#include "Scripts/Rules/MLocalNotificationMgr.h"

#include "Scripts/Framework/LocalNotification.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/AnalyticsNeighbours.h"
#include "Scripts/Rules/Loaded.h"

namespace Game {

void MLocalNotificationMgr::Init() {
    if (std::exchange(isInit, true)) return;
    LocalNotification::OnNotificationClick = [](int32_t id) {
        Log::i("玩家通过点击通知进入游戏");
        Neighbours::OnClickNotification(id);
    };
}

bool MLocalNotificationMgr::GetLocalData(const std::string& key) {
    return !Loaded(GameDataMgr::_TempUserData).Get(key, "").empty();
}

void MLocalNotificationMgr::SetLocalData(const std::string& key, bool isOn) {
    // Off is kept as empty text, which GetLocalData reads the same way as a key that was never
    // set.
    Loaded(GameDataMgr::_TempUserData).Set(key, isOn ? "1" : "");
}

}  // namespace Game
