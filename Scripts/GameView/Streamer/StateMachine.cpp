/*
 * Keeps a character's states by id and moves between them. SwitchState only queues a wish;
 * OnUpdate runs the current state and then grants one wish through ChangeStatus, which leaves the
 * old state, reports the change and enters the new one. The map owns the states, and the current
 * one is a plain pointer into it.
 */
#include "Scripts/GameView/Streamer/StateMachine.h"

namespace Game {
FOUND_BY_NAME(BaseFSM)

namespace {

bool Refuse(const std::string& reason) {
    Engine::WriteLog(Engine::LogKind::Error, "StateMachine.RegisterState " + reason);
    return false;
}

}  // namespace

bool StateMachine::RegisterState(std::unique_ptr<IState> state) {
    if (!state) return Refuse("state is Null!");
    uint32_t id = state->GetStateID();
    if (GetState(id)) return Refuse("mStateDic hava this key key = " + std::to_string(id));
    mStateDic[id] = std::move(state);
    return true;
}

bool StateMachine::RemoveState(uint32_t id) {
    // Refusing the current state keeps mCurrentState from pointing at a deleted object. An unknown
    // id gives false as well.
    return !IsInState(id) && mStateDic.erase(id);
}

IState* StateMachine::GetState(uint32_t id) const {
    auto* state = mStateDic.Find(id);
    return state ? state->get() : nullptr;
}

void StateMachine::StopState(const std::any& param1, const std::any& param2) {
    if (!mCurrentState) return;
    mCurrentState->OnLeave(nullptr, param1, param2);
    mCurrentState = nullptr;
}

bool StateMachine::SwitchState(uint32_t id, std::any param1, std::any param2) {
    mWaitPlayStatus.push_back({id, std::move(param1), std::move(param2)});
    return true;
}

bool StateMachine::ChangeStatus(uint32_t id, const std::any& param1, const std::any& param2) {
    IState* next = GetState(id);
    if (!next || IsInState(id)) return false;
    if (mCurrentState) mCurrentState->OnLeave(next, param1, param2);
    // From here on the machine counts as being in the new state, so the callback and OnEnter
    // already see it as current.
    IState* from = std::exchange(mCurrentState, next);
    if (BetweenSwitchStateCallBack) BetweenSwitchStateCallBack(from, next, param1, param2);
    next->OnEnter(*this, from, param1, param2);
    return true;
}

void StateMachine::OnUpdate() {
    if (mCurrentState) mCurrentState->OnUpdate();
    if (mWaitPlayStatus.empty()) return;
    // Taken off the queue before the switch, so states can queue new wishes as they end or begin.
    // A wish that ChangeStatus turns down is used up all the same, and the next one waits for the
    // next frame.
    StatesModle wish = std::move(mWaitPlayStatus.front());
    mWaitPlayStatus.pop_front();
    ChangeStatus(wish.state, wish.param1, wish.param2);
}

void StateMachine::OnFixedUpdate() {
    if (mCurrentState) mCurrentState->OnFixedUpdate();
}

void StateMachine::OnLeteUpdate() {
    if (mCurrentState) mCurrentState->OnleteUpdate();
}

}  // namespace Game
