#pragma once
#include "Scripts/Rules/Observers/BaseObserver.h"

namespace Game {

/// Plans reminders when the player leaves the game, for all that will be ready then, and takes them back when
/// the player returns.
class LocalNotificationObserver : public BaseObserver {
public:
    /// A row of LocalNotificationCfgs, and in how many seconds it is due.
    struct Reminder {
        std::string id;
        int32_t seconds = 0;
    };

    LocalNotificationObserver();
    void Clear() override;

    /// What there is to remind of, for someone who leaves now.
    static std::vector<Reminder> Reminders();
    /// Seconds until that time of the day, so many days from today by the calendar of the device. -1, with an
    /// error, for a time that no day has.
    static int64_t GetOrderTime(int32_t offsetDay, int32_t orderHour, int32_t orderMin);

private:
    void OnComeBackInGame_NoArgs();
    void OnLeaveGame_NoArgs();
};

}  // namespace Game
