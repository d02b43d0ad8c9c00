#pragma once
#include <any>
#include <string>
#include <string_view>
#include <vector>

#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/KeyText.h"
#include "Scripts/Framework/Singleton.h"

namespace Game {

/// Timers that have one fixed key.
enum class TimerKeyEnum {
    LiveGameDeliverObServer,
    LiveEquipDeliverObServer,
    StudioTrainObServer,
    Group_StoreDownLoading,
    LiveHelperRepeat,
    Group_StreamingInfo,
    LivePowerObServer,
    PatchTaskTimeObServer,
    Pop_LiveStoreBuyEquip,
    Slot_LiveRoomDesk,
    Pop_Solo,
    FBtn_Solo,
    Pop_StaffDetail,
    Group_StaffIntroduction,
    NoPersonRandomEventObServer,
    SpecialRandomEventRepeatObServer,
    SpecialRandomEventObServer,
    BodyRandomEventObServer,
};
DESCRIBE_ENUM(TimerKeyEnum, LiveGameDeliverObServer, LiveEquipDeliverObServer, StudioTrainObServer,
              Group_StoreDownLoading, LiveHelperRepeat, Group_StreamingInfo, LivePowerObServer,
              PatchTaskTimeObServer, Pop_LiveStoreBuyEquip, Slot_LiveRoomDesk, Pop_Solo, FBtn_Solo,
              Pop_StaffDetail, Group_StaffIntroduction, NoPersonRandomEventObServer,
              SpecialRandomEventRepeatObServer, SpecialRandomEventObServer, BodyRandomEventObServer)

using TimerKey = KeyText<TimerKeyEnum>;

using TimerManagerHandler = Delegate<>;
using TimerArgs = std::vector<std::any>;
using TimerManagerHandlerArgs = Delegate<const TimerArgs&>;

/// Named timers on game time: they stand still while the game is in the background. What is added or removed
/// takes effect at the next tick, so that a handler may do both, with its own timer too. Main thread only.
class TimerMgr : public Singleton<TimerMgr>, public IMgr {
public:
    /// Calls the handler once after so many seconds. A timer that already has the key is replaced.
    /// False, and no timer, for an empty key or a negative time.
    bool AddTimer(const TimerKey& key, float duration, TimerManagerHandler handler);
    bool AddTimer(const TimerKey& key, float duration, TimerManagerHandlerArgs handler, TimerArgs args);
    /// Calls it again and again. After a long frame it is called once, not once for every period missed.
    bool AddTimerRepeat(const TimerKey& key, float duration, TimerManagerHandler handler);
    bool AddTimerRepeat(const TimerKey& key, float duration, TimerManagerHandlerArgs handler, TimerArgs args);

    /// Drops the timer added since the last tick, or else ends the running one. False when there is neither.
    bool Destroy(const TimerKey& key);
    bool DestroyAll();
    void ClearTimerWithPrefix(std::string_view prefix);

    void BreakTimer(const TimerKey& key);
    void BreakTimerWithPrefix(std::string_view prefix);
    void ResumeTimer(const TimerKey& key);
    void ResumeTimerWithPrefix(std::string_view prefix);

    /// One added since the last tick does not run yet; one that was destroyed still does until the next.
    bool IsRunning(const TimerKey& key) const { return m_TimerList.contains(key); }
    /// Seconds left; 0 for a timer that does not run.
    float GetTimerLeft(const TimerKey& key) const;
    /// That of the first running timer whose key begins so.
    float GetTimerLeftWithPrefix(std::string_view prefix) const;
    size_t Count() const { return m_TimerList.size(); }

    void Init() override {}
    void Clear() override { DestroyAll(); }
    /// The tick, once a frame.
    void Update();

    /// A time to wait in words: "1h 2m 5s" in the player's language. Parts that are 0 are left out, or with
    /// `isHMSFomart` only the days.
    static std::string FormatTime(int32_t seconds, bool isHMSFomart = false);

private:
    enum class TIMER_MODE { NORMAL, REPEAT };

    struct Timer {
        TIMER_MODE m_Mode = TIMER_MODE::NORMAL;
        float m_StartTime = 0, m_duration = 0;
        bool m_Break = false;
        float m_BreakStart = 0, m_BreakDuration = 0;
        TimerManagerHandler m_TimerEvent;

        float TimeLeft() const;
        void Break();
        void Resume();
    };

    bool Add(const TimerKey& key, float duration, TIMER_MODE mode, TimerManagerHandler handler);
    void MarkDestroyed(const std::string& key);
    void Run(const std::string& key, Timer& timer);
    std::vector<std::string> KeysWithPrefix(std::string_view prefix) const;

    Engine::OrderedMap<std::string, Timer> m_TimerList, m_AddTimerList;
    std::vector<std::string> m_DestroyTimerList;
};

}  // namespace Game
