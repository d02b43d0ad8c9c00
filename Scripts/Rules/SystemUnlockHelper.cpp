/*
 * Decides whether a system of the game is open and tells waiting actions when that may have
 * changed. Once a condition has been seen to hold, the unlock is saved and the condition isn't
 * asked again. Actions are grouped by the kind of condition they wait for, and each kind listens
 * to one game event for as long as it has actions. An action is therefore a hint to look again,
 * not the news that its own system is open.
 */
#include "Scripts/Rules/SystemUnlockHelper.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Loaded.h"
#include "Scripts/Rules/RuleText.h"

namespace Game {
namespace {

/// The event after which a kind of condition may hold that didn't before.
struct Source {
    std::function<void()> listen, forget;
};

/// Calls the action at that event. Of the bag only a change of the fans matters.
template <class Payload>
Source At(MEventType type, std::function<void()> action) {
    CallBack<Payload> callback = [=](const Payload& change) {
        // Decided at compile time, so payloads without an id compile as well.
        if constexpr (std::is_same_v<Payload, OnBagGoodsItemCountChangedArgs>)
            if (change.id != GoodsID::ID_Fans) return;
        action();
    };
    // Both functions hold the same callback, so that forget can name what listen has added.
    return {[=] { MEventCentre::AddListener(type, callback); },
            [=] { MEventCentre::RemoveListener(type, callback); }};
}

std::optional<EConditionType> KindOf(const std::optional<DefaultConditioin>& condition) {
    // Empty for a missing condition and for a type that is neither a name nor a number.
    return condition ? ParseKind<EConditionType>(condition->ConditionType) : std::nullopt;
}

}  // namespace

// A kind has an entry from its first action to its last. AddListenerByCondition, RemoveListener
// and Clear keep the listening in step with that.
std::map<EConditionType, Event<>> SystemUnlockHelper::systemUnlockActionD;

/// Begins or ends to listen on behalf of the actions of a kind.
void SystemUnlockHelper::Listen(EConditionType kind, bool isOn) {
    using enum EConditionType;
    auto tell = [](EConditionType kind) {
        return [=] {
            // Looked up when the event comes, because the entry may have been erased or made anew
            // since the source was built.
            auto found = systemUnlockActionD.find(kind);
            if (found != systemUnlockActionD.end()) found->second.Raise();
        };
    };
    // Built once and kept, so that forget passes the callback that listen added; a map built at
    // each call would hold new ones.
    static const std::map<EConditionType, Source> sources = {
        {NeedFans,
         At<OnBagGoodsItemCountChangedArgs>(MEventType::OnBagGoodsItemCountChangedArgs, tell(NeedFans))},
        {NeedGameAmount,
         At<OnLiveGameStatusChangedArgs>(MEventType::OnLiveGameStatusChangedArgs, tell(NeedGameAmount))},
        {NeedStudioStaffLevel,
         At<OnStaffLvChangedArgs>(MEventType::OnStaffLvChangedArgs, tell(NeedStudioStaffLevel))},
        {NeedBuyGameAmount,
         At<OnPurchaseGameLvUpArgs>(MEventType::OnPurchaseGameLvUp, tell(NeedBuyGameAmount))},
    };
    auto source = sources.find(kind);
    // A number that no member has also ends here, as ParseKind lets it through. Its actions are
    // stored, but no event raises them.
    if (source == sources.end()) return Log::e(Format("未处理的解锁条件:{0}", kind));
    isOn ? source->second.listen() : source->second.forget();
}

bool SystemUnlockHelper::IsUnlock(const std::string& systemUnlockId) {
    if (CheckIsUnlock(systemUnlockId)) return true;
    auto condition = GetUnlockCond(systemUnlockId);
    // A system without a config row is open, and nothing is saved for it.
    if (!condition) return true;
    if (!ConditionHelper::IsMeetCondition(*condition)) return false;
    // Saving makes the unlock last: if a system opens at 100 fans and the player falls to 80,
    // CheckIsUnlock still answers true.
    Loaded(GameDataMgr::_SystemUnlockUserData).SetSystemUnlock(systemUnlockId);
    return true;
}

bool SystemUnlockHelper::CheckIsUnlock(const std::string& systemUnlockId) {
    return Loaded(GameDataMgr::_SystemUnlockUserData).CheckSystemIsUnlock(systemUnlockId);
}

std::optional<DefaultConditioin> SystemUnlockHelper::GetUnlockCond(const std::string& systemUnlockId) {
    if (auto* row = GameDataMgr::SystemUnlockCfgs->GetConfig(systemUnlockId))
        return DefaultConditioin(row->Type, row->Value);
    Log::w("解锁条件配置为空");
    return {};
}

void SystemUnlockHelper::ShowUnlockMsg(const std::string& systemUnlockId) {
    if (CheckIsUnlock(systemUnlockId)) return;
    auto condition = GetUnlockCond(systemUnlockId);
    // Shows nothing when the condition holds, and unlike IsUnlock doesn't save the unlock then.
    if (condition && !ConditionHelper::IsMeetCondition(*condition))
        Neighbours::ShowMessage(ConditionHelper::ConvertToString(*condition, true));
}

void SystemUnlockHelper::AddListenerByCondition(const std::string& systemUnlockId, const Delegate<>& action) {
    // For an open system the action is neither kept nor called, so the caller must handle that
    // case itself. IsUnlock may save the unlock here.
    if (IsUnlock(systemUnlockId)) return;
    auto kind = KindOf(GetUnlockCond(systemUnlockId));
    if (!kind) return;
    // Must come before the insertion below, which creates the entry; afterwards the kind would
    // seem to be listening already.
    if (!systemUnlockActionD.contains(*kind)) Listen(*kind, true);
    systemUnlockActionD[*kind].Add(action);
}

void SystemUnlockHelper::RemoveListener(const std::string& systemUnlockId, const Delegate<>& action) {
    // Doesn't ask whether the system is open, since by now it often is and the action must still
    // be removable.
    auto kind = KindOf(GetUnlockCond(systemUnlockId));
    auto actions = kind ? systemUnlockActionD.find(*kind) : systemUnlockActionD.end();
    if (actions == systemUnlockActionD.end()) return;
    actions->second.Remove(action);
    if (!actions->second.Empty()) return;
    // The last action of a kind takes the entry with it, and the event is then let go.
    systemUnlockActionD.erase(actions);
    Listen(*kind, false);
}

void SystemUnlockHelper::Clear() {
    // The map is emptied before the events are let go, so the loop runs over a copy that nothing
    // else can change.
    for (auto& [kind, actions] : std::exchange(systemUnlockActionD, {})) Listen(kind, false);
}

}  // namespace Game
