#pragma once
#include <list>

#include "Scripts/Records/BaseUserData.h"

namespace Game {

struct DailyMissionCfgsItem;

/// Something that the game limits per day. At the first look after midnight its counters are filled again;
/// days that were missed count as one. Midnight is that of the player's time zone, by the trusted clock.
class BaseDailyUserDatas : public Object {
public:
    /// When the next day begins; 0 before the first.
    int64_t nextDayStamp = 0;

    /// The very first day.
    virtual void OnFirstInit() { OnPassDay(); }
    /// A new day: fills the counters.
    virtual void OnPassDay() = 0;

    /// Looks for a new day now and then every second. Only the first call counts.
    void InitCheckPassDayAfterGameReady();
    void CheckPassDay();
    static int64_t GetNextDayStamp();

protected:
    static void Save();
    static void TakeOff(int64_t& count, int64_t amount);
    /// Takes so many off if there are as many.
    static bool Spend(int64_t& count, int64_t amount);

private:
    bool m_SyncedFlag = false;

    DESCRIBE(BaseDailyUserDatas, Plain, nextDayStamp)
};

/// Stamina for ads.
class PowerDailyUserDataArgs : public BaseDailyUserDatas {
public:
    int64_t remainADPowerTime = 0;

    void OnPassDay() override;
    void ReleasetAdAddPowerTimes(int64_t amount) { TakeOff(remainADPowerTime, amount); }
    DESCRIBE(PowerDailyUserDataArgs, BaseDailyUserDatas, remainADPowerTime)
};

/// Double income for ads.
class DoubleGiftDailyUserDataArgs : public BaseDailyUserDatas {
public:
    int64_t remainADDoubleGiftTime = 0;
    /// When the running one ends.
    int64_t adDoubleGiftEndTime = 0;

    void OnPassDay() override;
    void ReleaseDoubleTime(int64_t amount) { TakeOff(remainADDoubleGiftTime, amount); }
    /// Makes it longer, up to what can be kept ahead.
    void AddDoubleGiftKeepTime(int64_t keepTime);
    bool CheckIsInDoubleTime() const;
    int64_t GetDoubleKeepTimeRemainTime() const;
    void ClearDoubleKeepTime();
    DESCRIBE(DoubleGiftDailyUserDataArgs, BaseDailyUserDatas, remainADDoubleGiftTime, adDoubleGiftEndTime)
};

/// One of today's missions.
struct DailyMissionUserDatasArgs {
    std::string ID;
    int64_t ProgressValue = 0;
    bool HasClaimAward = false;
    /// It was complete once, and stays so.
    bool HasMeetCondition = false;

    /// From 0 to 1.
    float GetProgress() const;
    bool CheckProgress();
    /// Gives the awards, once. False, with a note to the player, when it is not complete or was claimed.
    bool ClaimAwards();
    DESCRIBE(DailyMissionUserDatasArgs, Plain, ID, ProgressValue, HasClaimAward, HasMeetCondition)
};

/// Today's missions: one for completing the others, those that each kind must have, and others by chance.
class DailyMissionUserDataArgs : public BaseDailyUserDatas {
public:
    OrderedMap<std::string, DailyMissionUserDatasArgs> _ExcuteMissions;

    void OnPassDay() override { GenNewMissions(); }
    void GenNewMissions();
    /// The mission for completing all others comes first.
    std::vector<DailyMissionUserDatasArgs*> GetMissions();
    DailyMissionUserDatasArgs* FindMission(const std::string& id) { return _ExcuteMissions.Find(id); }

private:
    using Rows = std::vector<const DailyMissionCfgsItem*>;
    using Kinds = OrderedMap<std::string, Rows>;

    void Add(const std::string& id) { _ExcuteMissions[id] = {id}; }
    void AddMustAppear(Kinds& kinds);
    void AddOptional(Kinds& kinds, int64_t wanted, size_t poolSize);

    DESCRIBE(DailyMissionUserDataArgs, BaseDailyUserDatas, _ExcuteMissions)
};

/// Solo duels. Level and wins go on from day to day.
class DailySoloUserDataArgs : public BaseDailyUserDatas {
public:
    /// Cooldowns that can still be skipped.
    int64_t _SoloRemoveCDCount = 0;
    int64_t totalSoloWinCount = 0, curLevelSoloWinCount = 0, curLevel = 0;

    void OnFirstInit() override;
    void OnPassDay() override { ResetSoloRemoveCDCount(); }
    void ResetSoloRemoveCDCount();
    bool ReleaseSoloRemoveCDCount(int64_t count) { return Spend(_SoloRemoveCDCount, count); }
    /// Counts one win, whatever the number; enough of them bring stronger rivals.
    void AddSoloWinCount(int64_t count);
    DESCRIBE(DailySoloUserDataArgs, BaseDailyUserDatas, _SoloRemoveCDCount, totalSoloWinCount,
             curLevelSoloWinCount, curLevel)
};

/// Random events: how often each may still come.
class DailyRandomEventUserDataArgs : public BaseDailyUserDatas {
public:
    OrderedMap<std::string, int64_t> _RandomEventDailyCount;
    int32_t specialEventCount = 0;

    void OnPassDay() override;
    void ReleaseRandomEventDailyCount(const std::string& id, int64_t count);
    void ReleaseSpecialEventCount();
    bool CheckIsHaveRemainTime(const std::string& id) const;
    DESCRIBE(DailyRandomEventUserDataArgs, BaseDailyUserDatas, _RandomEventDailyCount, specialEventCount)
};

/// PK battles, and those that ads can add.
class DailyPKUserDataArgs : public BaseDailyUserDatas {
public:
    int64_t remainPKTime = 0, remainAdAddPKTimes = 0;

    void OnPassDay() override;
    void ReleasePKTimes(int64_t amount) { TakeOff(remainPKTime, amount); }
    void ReleaseADAddPKTimes(int64_t amount) { TakeOff(remainAdAddPKTimes, amount); }
    void AddPKTimes(int64_t amount);
    DESCRIBE(DailyPKUserDataArgs, BaseDailyUserDatas, remainPKTime, remainAdAddPKTimes)
};

/// Lives that can still be ended early.
class DailyLiveUserDataArgs : public BaseDailyUserDatas {
public:
    int64_t remainImmediatelyEndLiveCount = 0;

    void OnPassDay() override { ResetRemainImmediatelyEndLiveCount(); }
    void ResetRemainImmediatelyEndLiveCount();
    bool ReleaseRemainImmediatelyEndLiveCount(int64_t count) {
        return Spend(remainImmediatelyEndLiveCount, count);
    }
    DESCRIBE(DailyLiveUserDataArgs, BaseDailyUserDatas, remainImmediatelyEndLiveCount)
};

/// How often a friend was invited today.
struct FriendInviteInfo {
    std::string friendId;
    int32_t inviteCount = 0;
    /// The friend has come and not helped yet.
    bool isInInvite = false;

    DESCRIBE(FriendInviteInfo, Plain, friendId, inviteCount, isInInvite)
};

/// Friends who come to a live for an ad.
class DailyFriendUserDataArgs : public BaseDailyUserDatas {
public:
    /// So often a day each.
    static constexpr int32_t MostInvitations = 3;

    std::list<FriendInviteInfo> friendCompensationInfos;

    void OnPassDay() override { ResetInviteInfos(); }
    void ResetInviteInfos();
    FriendInviteInfo* GetTargetFriendInviteInfo(const std::string& id);
    int32_t InvitationsLeft(const std::string& id);
    bool CheckCanInvate(const std::string& id) { return InvitationsLeft(id) > 0; }
    /// The friend comes at once, whatever the cooldown.
    void InviteFriend(const std::string& id);
    void UseInviteFriend(const std::string& id);
    DESCRIBE(DailyFriendUserDataArgs, BaseDailyUserDatas, friendCompensationInfos)
};

/// All that the game limits per day.
class DailyUserData : public BaseUserData<DailyUserData> {
public:
    PowerDailyUserDataArgs _PowerDailyUserDataArgs;
    DoubleGiftDailyUserDataArgs _DoubleGiftDailyUserDataArgs;
    DailyMissionUserDataArgs _DailyMissionUserDataArgs;
    DailySoloUserDataArgs _DailySoloUserDataArgs;
    DailyRandomEventUserDataArgs _DailyRandomEventUserDataArgs;
    DailyPKUserDataArgs _DailyPKUserDataArgs;
    DailyLiveUserDataArgs _DailyLiveUserDataArgs;
    DailyFriendUserDataArgs _DailyFriendUserDataArgs;

    /// Days begin to pass when the rooms open, also after a restart: a new day asks other records and the
    /// observers.
    void AfterLoaded() override;
    void CheckPassDayAfterGameReady();

private:
    DESCRIBE(DailyUserData, UserDataRecord, _PowerDailyUserDataArgs, _DoubleGiftDailyUserDataArgs,
             _DailyMissionUserDataArgs, _DailySoloUserDataArgs, _DailyRandomEventUserDataArgs,
             _DailyPKUserDataArgs, _DailyLiveUserDataArgs, _DailyFriendUserDataArgs)
};

}  // namespace Game
