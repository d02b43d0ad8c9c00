#pragma once
#include "Scripts/Framework/Singleton.h"

namespace Game {

struct LocalNotificationCfgsItem;

/// Reminders on the phone: who asks for one asks here. This build sends none, so all that would plan, show or
/// allow them is empty; the award for allowing them is kept all the same.
class MLocalNotificationMgr : public Singleton<MLocalNotificationMgr> {
public:
    static constexpr const char* KEY_BONUS = "LocalNotification_Bonus";

    /// Tells analytics who comes into the game by a reminder. Once.
    void Init();

    /// Plans a reminder, a row of LocalNotificationCfgs, in so many seconds.
    static void Add(const std::string& /*configID*/, int32_t /*seconds*/) {}
    static void Add(const LocalNotificationCfgsItem& /*config*/, int32_t /*seconds*/) {}
    static void RemoveAll() {}

    static bool GetIsOpenNotification() { return true; }
    static void TurnToNotificationSetting() {}
    static void CheckAutoPopAtFirst() {}
    static void OpenNotificationPop() {}
    static void SendFakerNotifi() {}
    static void RmFakerNotifi() {}
    static void SetAllRedPoint(bool /*isOn*/) {}

    /// Whether the player has had the award for allowing reminders.
    static bool awardsClaimed() { return GetLocalData(KEY_BONUS); }
    static void SetAwardsClaimed(bool isClaimed) { SetLocalData(KEY_BONUS, isClaimed); }
    static bool GetLocalData(const std::string& key);
    static void SetLocalData(const std::string& key, bool isOn);

private:
    static inline bool isInit = false;
};

}  // namespace Game
