#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// What a result brings or takes.
struct RandomEventResultAward {
    std::string FID, ID;
    /// An EAwardOrPunishmentType and its values.
    std::string AwardOrPunishmentInfoType;
    std::vector<std::string> Value;
    /// 1: an ad can multiply it.
    int64_t CanDouble = 0;

    DESCRIBE(RandomEventResultAward, Plain, FID, ID, AwardOrPunishmentInfoType, Value, CanDouble)
};

/// How a choice can end.
struct RandomEventOptionsResult {
    std::string FID, ID;
    int64_t Weight = 0;
    std::string DesID;
    /// What an ad does for it: 1 takes the punishments back, 2 pays the awards four times.
    int64_t ExtraResultFunc = 0;
    /// The dialogue before it; empty for none.
    std::string TalkID;
    std::vector<RandomEventResultAward> ResultAward;

    int32_t GetWeight() const { return int32_t(Weight); }
    DESCRIBE(RandomEventOptionsResult, Plain, FID, ID, Weight, DesID, ExtraResultFunc, TalkID, ResultAward)
};

/// A choice that an event leaves to the player.
struct RandomEventOptions {
    std::string FID, ID, Msg;
    std::vector<RandomEventOptionsResult> Result;

    /// Null when it has none.
    const RandomEventOptionsResult* RandomByWeightGetAResult() const;
    DESCRIBE(RandomEventOptions, Plain, FID, ID, Msg, Result)
};

/// Something that interrupts the streamer's day.
struct RandomEventCfgsItem {
    std::string ID;
    /// NoBodyEvent: something at the door. BodyEvent: a visitor. SpecialEvent: a task that runs for a while.
    std::string Type;
    std::string RoleID;
    int64_t Weight = 0;
    /// The seconds of a special one.
    int64_t KeepTime = 0;
    std::string NameID, DesID;
    int64_t DailyLimit = 0;
    std::string ChatID;
    std::vector<RandomEventOptions> Options;
    /// When it no longer comes, and when it may.
    std::vector<Condition> Invalid, Unlock;

    int32_t GetWeight() const { return int32_t(Weight); }
    /// Null for an unknown one.
    const RandomEventOptions* GetOptionById(const std::string& cfgOptionId) const;
    /// One of the events that come before all others at the door, each once.
    bool IsFirstTimesEvent() const { return IsFirstTimesEvent(ID); }
    static bool IsFirstTimesEvent(const std::string& id) { return id.starts_with("First5TimesEvent"); }

    DESCRIBE(RandomEventCfgsItem, Plain, ID, Type, RoleID, Weight, KeepTime, NameID, DesID, DailyLimit,
             ChatID, Options, Invalid, Unlock)
};

/// The random events, and which of them comes next. Null when none can come.
class RandomEventCfgs : public BaseCfgs<RandomEventCfgsItem> {
public:
    using Events = std::vector<const RandomEventCfgsItem*>;

    /// By their types.
    std::unordered_map<std::string, Events> randomEventCfgD;

    const RandomEventCfgsItem* GetDataById(const std::string& id) const { return GetConfig(id); }

    /// How the event's first choice ends, for events that have only one way.
    const RandomEventOptionsResult* FirstResult(const std::string& id) const;

    /// One that may come today; the last one only when it is the only one.
    const RandomEventCfgsItem* RandomByWeightGetACfg(const std::string& type,
                                                     const std::string& lastId) const;
    /// While events are left that come before all others, it is one of them or none.
    const RandomEventCfgsItem* RandomByWeightGetANoBodyRandomEventCfg() const;
    const RandomEventCfgsItem* RandomByWeightGetABodyRandomEventCfg() const;
    const RandomEventCfgsItem* RandomByWeightGetASpecialRandomEventCfg() const;
    const RandomEventOptionsResult* RandomByWeightGetAResult(const std::string& cfgId,
                                                             const std::string& cfgOptionId) const;

private:
    void DoAfterConfigLoaded() override { randomEventCfgD.clear(); }
    void DispatchItem(RandomEventCfgsItem& row) override { randomEventCfgD[row.Type].push_back(&row); }
};

}  // namespace Game
