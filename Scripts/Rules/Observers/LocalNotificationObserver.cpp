/*
 * Turns stamina, deliveries, the place award, random events and staff levels into a list of delays
 * in seconds, and plans a notification for each when the player leaves. The helpers compute a
 * delay or a due time, and AddAhead drops what isn't ahead, so 0 or a negative number means that
 * there is nothing to remind of. On return all notifications are removed, and the next leaving
 * works the list out anew. The stamina delay comes from the livePower observer and is left out
 * when there is none.
 */
#include "Scripts/Rules/Observers/LocalNotificationObserver.h"

#include <algorithm>
#include <cmath>

#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/DateTimeExtension.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Loaded.h"
#include "Scripts/Rules/MLocalNotificationMgr.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {
namespace {

using List = std::vector<LocalNotificationObserver::Reminder>;

/// Adds a reminder if that still lies ahead.
void AddAhead(List& reminders, const char* id, int64_t seconds) {
    // Reminder holds 32 bits, so a longer delay is cut to the largest value instead of wrapping to
    // a negative one: 3000000000 becomes 2147483647.
    if (seconds > 0) reminders.push_back({id, int32_t(std::min<int64_t>(seconds, INT32_MAX))});
}

int64_t SecondsTo(int64_t time) {
    return time - TimeHelper::GetServerTime();
}

int64_t SecondsToFullPower() {
    auto& power = GameObserverMgr::Instance().livePower;
    auto* row = GameDataMgr::InBagItemCfgs->GetConfig(GoodsID::ID_Power);
    int64_t missing =
        (row ? row->MaxNumber : 0) - Loaded(GameDataMgr::_InBagItemUserData).GetAmountById(GoodsID::ID_Power);
    // The running countdown covers the first missing point, so full intervals are added only for
    // the rest. With 4 missing, 120 seconds to the next and a powerCD of 300, that is 120 + 300 *
    // 3 = 1020.
    return power && missing > 0 ? power->GetRecoverPowerCD() + power->powerCD * (missing - 1) : 0;
}

int64_t SecondsToFullPlaceAward() {
    auto& room = Loaded(GameDataMgr::_LiveRoomUserData);
    bool isFull = false;
    int64_t missing = room.placeAwardLimit - room.CalculateNowPlaceAwardAmount(&isFull);
    // A rate of 0 or less would never fill the room and must not reach the division below.
    if (isFull || missing <= 0 || room.perMinAward <= 0) return 0;
    // perMinAward is an amount per minute, hence the 60. With 10 missing at 7 a minute, 600 / 7 is
    // about 85.7 and becomes 86; rounding up keeps the reminder from coming before the award is
    // full.
    return int64_t(std::ceil(double(missing) * 60 / double(room.perMinAward)));
}

// Takes the latest time, so a single reminder comes when the last level-up is through. Without
// staff it stays 0, which SecondsTo turns into a time long past and AddAhead drops.
int64_t LastStaffLevelUp() {
    int64_t last = 0;
    for (auto& staff : Loaded(GameDataMgr::_StudioUserData).StudioStaffUserDataArgs)
        last = std::max(last, staff.NextUpLevelTime);
    return last;
}

}  // namespace

LocalNotificationObserver::LocalNotificationObserver() {
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs,
                              &LocalNotificationObserver::OnComeBackInGame_NoArgs);
    MEventCentre::AddListener(this, MEventType::OnLeaveGame_NoArgs,
                              &LocalNotificationObserver::OnLeaveGame_NoArgs);
}

void LocalNotificationObserver::Clear() {
    MEventCentre::RemoveListener(this);
}

void LocalNotificationObserver::OnComeBackInGame_NoArgs() {
    MLocalNotificationMgr::RemoveAll();
}

void LocalNotificationObserver::OnLeaveGame_NoArgs() {
    // The delays count from this moment, so the list is made on leaving and not kept ready.
    for (auto& reminder : Reminders()) MLocalNotificationMgr::Add(reminder.id, reminder.seconds);
}

std::vector<LocalNotificationObserver::Reminder> LocalNotificationObserver::Reminders() {
    List reminders;
    if (LiveHelper::CheckIsInLive()) AddAhead(reminders, "notify1001", LiveHelper::GetLiveRemainTime());
    AddAhead(reminders, "notify1002", SecondsToFullPower());
    // Each piece gets its own entry, so the same id can occur several times with different delays.
    // The games below work likewise.
    for (auto* equip : Loaded(GameDataMgr::_LiveRoomEquipUserData)
                           .GetEquipDataByStatus({EStoreRoomEquipStatus::AreadyBuyNotHave}))
        AddAhead(reminders, "notify1003", SecondsTo(equip->EndTimeStamp));
    for (auto* game :
         Loaded(GameDataMgr::_LiveGameUserData)
             .GetGameDataByStatus({EStoreGameStatus::AreadyBuyNotHave, EStoreGameStatus::InUpLevel}))
        AddAhead(reminders, "notify1004", SecondsTo(game->EndTimeStamp));
    AddAhead(reminders, "notify1005", SecondsToFullPlaceAward());

    auto& events = Loaded(GameDataMgr::_RandomEventUserData);
    if (!events.specialEventID.empty()) AddAhead(reminders, "notify1006", SecondsTo(events.specialEndTime));
    AddAhead(reminders, "notify1007", SecondsTo(events.nextBodyEventTime));

    int32_t evening = 1008;
    // The five days take notify1008 to notify1012, and 1013 below follows on; another day in this
    // list would collide with it. The joined string lives only until the call ends, which is
    // enough because Reminder stores a std::string.
    for (int32_t days : {1, 3, 5, 7, 15})
        AddAhead(reminders, ("notify" + std::to_string(evening++)).c_str(), GetOrderTime(days, 20, 0));
    AddAhead(reminders, "notify1013", SecondsTo(LastStaffLevelUp()));
    return reminders;
}

int64_t LocalNotificationObserver::GetOrderTime(int32_t offsetDay, int32_t orderHour, int32_t orderMin) {
    if (orderHour < 0 || orderHour > 23 || orderMin < 0 || orderMin > 59) {
        Log::e(
            Format("GetOrderTime offsetDay={0} orderHour={1} orderMin={2}", offsetDay, orderHour, orderMin));
        return -1;
    }
    // The wall clock of the device serves as both calendar and starting point. Mixing in server
    // time here would shift the delay by the difference between the two clocks.
    int64_t now = int64_t(Engine::SystemClock::Wall());
    auto today = DateTimeExtension::ToDateTime(now, true);
    if (!today) return -1;
    // Days are added to the date before the hour is set, so the end of a month is handled: January
    // 31 plus 1 is February 1. From Monday 18:30, one day ahead at 20:00 gives 25.5 hours, or
    // 91800 seconds, if the clocks don't change in between.
    auto day = today->AddDays(offsetDay);
    auto due =
        DateTime::On(day.Year(), day.Month(), day.Day(), orderHour, orderMin, 0, DateTime::Kind::Local);
    return DateTimeExtension::ToTimestamp(due) - now;
}

}  // namespace Game
