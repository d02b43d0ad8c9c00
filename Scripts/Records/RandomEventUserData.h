#pragma once
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/AwardOrPunishment.h"

namespace Game {

/// The random events that wait for the player, at most one of each type, and when the next may come. An empty
/// id is no event; times are server seconds. Every change is saved.
class RandomEventUserData : public BaseUserData<RandomEventUserData> {
public:
    /// 0: not yet set.
    std::string noBodyEventID;
    int64_t nextNoBodyEventTime = 0;

    std::string bodyEventID;
    /// What the event brings, once the player has seen it.
    std::vector<AwardOrPunishmentInfo> bodyEventAwardOrPunishment;
    int64_t nextBodyEventTime = 0;

    std::string specialEventID;
    std::vector<AwardOrPunishmentInfo> specialEventAwardOrPunishment;
    /// The player has taken the task on, until then.
    bool isStartSpecialEvent = false;
    int64_t specialEndTime = 0;

    /// Those that came last, so that they don't come again at once.
    std::string lastNoBodyEventId, lastBodyEventId, lastSpecialBodyEventId;
    /// The events before all others that have come.
    std::vector<std::string> firstTimesEvent;

    /// Seconds until the next. The first look begins to count.
    int64_t GetNoBodyEventRemainTime() { return RemainTime(nextNoBodyEventTime); }
    int64_t GetBodyEventRemainTime() { return RemainTime(nextBodyEventTime); }
    void SetNoBodyEventNextTime(int64_t nextTime);
    void SetBodyEventNextTime(int64_t nextTime);

    /// An event has come, and one less of it can come today. An empty id: it is over.
    void SetNoBodyEventID(const std::string& noBodyEventID);
    void SetBodyEventID(const std::string& bodyEventID);
    void SetSpecialEventID(const std::string& specialEventID);
    /// The player takes the waiting task on.
    void StartSpecialEvent();
    /// The player takes what the task has brought.
    void EndSpecialEvent();

    /// The events before all others that are still to come.
    std::vector<std::string> GetFirstTimesEvent() const;
    bool IsFirstTimesEventDone(const std::string& id) const;

    DESCRIBE(RandomEventUserData, UserDataRecord, noBodyEventID, nextNoBodyEventTime, bodyEventID,
             bodyEventAwardOrPunishment, nextBodyEventTime, specialEventID, specialEventAwardOrPunishment,
             isStartSpecialEvent, specialEndTime, lastNoBodyEventId, lastBodyEventId, lastSpecialBodyEventId,
             firstTimesEvent)

private:
    int64_t RemainTime(int64_t& nextTime);
};

}  // namespace Game
