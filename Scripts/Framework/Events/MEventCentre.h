#pragma once
#include <functional>
#include <unordered_map>
#include <vector>

#include "Scripts/Framework/Events/EventArgs.h"
#include "Scripts/Framework/Events/GameEventCentre.h"
#include "Scripts/Framework/Events/MEventType.h"

namespace Game {

using GameEventSystem::CallBack;

/// How the parts of the game hear of each other. Listeners run inside Broadcast, in the order of their
/// coming.
///
///     MEventCentre::AddListener(this, MEventType::OnLiveStartArgs, &Window_Main::OnLiveStart);
///     MEventCentre::Broadcast(MEventType::OnLiveStartArgs, OnLiveStartArgs{gameId, friendId, styleId});
///     MEventCentre::RemoveListener(this);  // all at once, when it closes
class MEventCentre {
public:
    template <class... Payload>
    static void AddListener(MEventType type, const CallBack<Payload...>& callback) {
        Centre().AddListener(ToText(type), callback);
    }
    /// Books the listener under its owner. An owner has at most one for an event: a second is refused.
    template <class... Payload>
    static void AddListener(const Ref<Object>& owner, MEventType type, const CallBack<Payload...>& callback) {
        auto remove = [callback](MEventType event) { RemoveListener(event, callback); };
        if (Book(owner, {type, remove})) AddListener(type, callback);
    }
    /// The usual case: a method of the owner.
    template <class Owner, class C, class... Payload>
    static void AddListener(Owner* owner, MEventType type, void (C::*method)(const Payload&...)) {
        AddListener(Ref<Object>(owner), type, CallBack<Payload...>(owner, method));
    }

    /// Takes out one callback. Its owner's book keeps the entry.
    template <class... Payload>
    static void RemoveListener(MEventType type, const CallBack<Payload...>& callback) {
        Centre().RemoveListener(ToText(type), callback);
    }
    /// Takes out all that is booked for the owner.
    static void RemoveListener(const Ref<Object>& owner);
    /// Forgets everything, for a restart.
    static void RemoveAll();

    template <class... Payload>
    static void Broadcast(MEventType type, const Payload&... payload) {
        Centre().Broadcast(ToText(type), payload...);
    }

private:
    struct CallInfo {
        MEventType type;
        std::function<void(MEventType)> remove;
    };

    static GameEventSystem::GameEventCentre& Centre() { return GameEventSystem::GameEventCentre::Instance(); }
    static bool Book(const Ref<Object>& owner, CallInfo info);

    static std::unordered_map<Engine::Identity, std::vector<CallInfo>> m_CallInfosDic;
};

}  // namespace Game
