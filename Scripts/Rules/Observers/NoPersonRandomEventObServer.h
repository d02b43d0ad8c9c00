#pragma once
#include <string>

#include "Scripts/Rules/Observers/BaseObserver.h"
#include "Scripts/Tables/AwardOrPunishment.h"

namespace Game {

struct RandomEventOptions;

/// Lets random events come to the door of the live room: things without a visitor, visitors, and special
/// tasks that run for a while. Each type goes its own way, and at most one of each waits for the player.
class NoPersonRandomEventObServer : public BaseObserver {
public:
    NoPersonRandomEventObServer();
    void Clear() override;

    /// Each looks what comes next, or tells what waits.
    void CheckAll();
    void CheckNoBodyRandomEventNeedCD();
    void CheckBodyRandomEventNeedCD();
    void CheckSpecialRandomEventNeedCD();

    /// Whether an event waits for the player, and which.
    bool CheckHaveNoBodyRandomEvent(std::string* eventId = nullptr) const;
    bool CheckHaveBodyRandomEvent(std::string* eventId = nullptr) const;
    /// The player has dealt with it: the next comes after a while.
    void ClearNoBodyEvent();
    void ClearBodyEvent();

    /// What the special task pays, and what the visitor offers for that choice. It is settled when somebody
    /// first looks, and kept.
    static const std::vector<AwardOrPunishmentInfo>& SpecialEventAwards();
    static const std::vector<AwardOrPunishmentInfo>& BodyEventAwards(const RandomEventOptions* choice);

private:
    void SpawnSpecialEvent();

    /// Seconds between two events. A special one comes after so many seconds of playing without a break.
    const int64_t eventInterval, bodyEventInterval, specialEventInterval;
    using Self = NoPersonRandomEventObServer;
    ObserverTimer noBody{
        TimerKeyEnum::NoPersonRandomEventObServer, 5, {this, &Self::CheckNoBodyRandomEventNeedCD}};
    ObserverTimer body{TimerKeyEnum::BodyRandomEventObServer, 5, {this, &Self::CheckBodyRandomEventNeedCD}};
    ObserverTimer special{TimerKeyEnum::SpecialRandomEventObServer,
                          float(specialEventInterval),
                          {this, &Self::SpawnSpecialEvent}};
    ObserverTimer specialEnd{
        TimerKeyEnum::SpecialRandomEventRepeatObServer, 1, {this, &Self::CheckSpecialRandomEventNeedCD}};
};

}  // namespace Game
