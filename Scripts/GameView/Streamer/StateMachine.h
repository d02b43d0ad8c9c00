#pragma once
#include <any>
#include <deque>
#include <functional>
#include <memory>

#include "Scripts/Game.h"

namespace Game {

/// What people do. Which of them someone knows is up to their machine.
enum class EBaseCharacterState : uint32_t {
    Idle,
    LiveNoTalk,
    LiveTalk,
    Walk,
    WalkHold,
    Delivery,
    StreamerIdle,
    StreamerIdleTalkDialog,
    StreamerSleep,
    StreamerInLiveIdle,
    StreamerInLiveTalkDialog,
    StreamerInLiveGetGift,
    StreamerWork,
    StreamerWorkTalkDialog,
    LiveCharacter_IdleNoBlinkState,
    LiveSingingCharacter_Sing1,
    LiveSingingCharacter_Sing2,
    StreamerFriendIdle,
    StreamerFriendInLiveIdle,
    StreamerFriendInLiveTalk,
    StreamerFriendWork,
    StreamerFriendWorkTalk
};
DESCRIBE_ENUM(EBaseCharacterState, Idle, LiveNoTalk, LiveTalk, Walk, WalkHold, Delivery, StreamerIdle,
              StreamerIdleTalkDialog, StreamerSleep, StreamerInLiveIdle, StreamerInLiveTalkDialog,
              StreamerInLiveGetGift, StreamerWork, StreamerWorkTalkDialog, LiveCharacter_IdleNoBlinkState,
              LiveSingingCharacter_Sing1, LiveSingingCharacter_Sing2, StreamerFriendIdle,
              StreamerFriendInLiveIdle, StreamerFriendInLiveTalk, StreamerFriendWork, StreamerFriendWorkTalk)

class StateMachine;

/// Something that a character can be doing. It knows its owner and the figure, and no other state.
class IState {
public:
    virtual ~IState() = default;
    virtual uint32_t GetStateID() const = 0;
    /// `prevState` is null at the first state and after a stop. Whoever asked for the switch gave the
    /// parameters; both may be empty.
    virtual void OnEnter(StateMachine& machine, IState* prevState, const std::any& param1,
                         const std::any& param2) = 0;
    /// `nextState` is null when the machine stops.
    virtual void OnLeave(IState* nextState, const std::any& param1, const std::any& param2) = 0;

    // ---- while it lasts
    virtual void OnUpdate() {}
    virtual void OnFixedUpdate() {}
    virtual void OnleteUpdate() {}
};

/// What a character does, one state at a time. Others ask for a state with SwitchState; each frame grants the
/// oldest wish.
class StateMachine {
public:
    /// False, with an error, for none and for a second one of the same id.
    bool RegisterState(std::unique_ptr<IState> state);
    /// Not the current one.
    bool RemoveState(uint32_t id);
    IState* GetState(uint32_t id) const;

    IState* CurrentState() const { return mCurrentState; }
    /// 0 also when there is no state: ask IsInState when that matters.
    uint32_t CurrentID() const { return mCurrentState ? mCurrentState->GetStateID() : 0; }
    bool IsInState(uint32_t id) const { return mCurrentState && CurrentID() == id; }

    /// Leaves the current state for none. Wishes stay.
    void StopState(const std::any& param1 = {}, const std::any& param2 = {});
    /// Puts the wish at the end of the queue, whether there is such a state or not.
    bool SwitchState(uint32_t id, std::any param1 = {}, std::any param2 = {});
    /// Goes there now. False, and nothing happens, for an unknown state and for the current one.
    bool ChangeStatus(uint32_t id, const std::any& param1 = {}, const std::any& param2 = {});

    using BetweenSwitchState =
        std::function<void(IState* from, IState* to, const std::any& param1, const std::any& param2)>;
    /// After the one has been left and before the other begins.
    BetweenSwitchState BetweenSwitchStateCallBack;

    void OnUpdate();
    void OnFixedUpdate();
    void OnLeteUpdate();

private:
    struct StatesModle {
        uint32_t state;
        std::any param1, param2;
    };

    OrderedMap<uint32_t, std::unique_ptr<IState>> mStateDic;
    std::deque<StatesModle> mWaitPlayStatus;
    IState* mCurrentState = nullptr;
};

/// A character that acts: it owns a machine and keeps it going while it can be seen. Whoever overrides a hook
/// calls this one's first.
class BaseFSM : public Component {
public:
    StateMachine playerStateMachine;

protected:
    void Update() override { playerStateMachine.OnUpdate(); }
    void FixedUpdate() override { playerStateMachine.OnFixedUpdate(); }
    void LateUpdate() override { playerStateMachine.OnLeteUpdate(); }

    /// What it does first.
    EBaseCharacterState startStatus = EBaseCharacterState::Idle;

    DESCRIBE(BaseFSM, Component, startStatus)
};

}  // namespace Game
