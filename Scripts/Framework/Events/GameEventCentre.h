#pragma once
#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Scripts/Framework/Singleton.h"

namespace Game::GameEventSystem {

/// A listener without payload, CallBack<>, or with one record, CallBack<OnLiveStartArgs>.
template <class... Payload>
using CallBack = Delegate<const Payload&...>;

/// Lists of callbacks by text key; those of all payloads share one list, in the order of their coming.
/// Game code goes through MEventCentre. Main thread only.
class GameEventCentre : public Singleton<GameEventCentre> {
public:
    /// A callback that is listed already is refused with a warning.
    template <class... Payload>
    void AddListener(std::string_view key, const CallBack<Payload...>& callback) {
        if (Find(ListOf(key), callback) >= 0) return WarnOfDouble(key, typeid(CallBack<Payload...>));
        Change(key).push_back(callback);
    }

    template <class... Payload>
    void RemoveListener(std::string_view key, const CallBack<Payload...>& callback) {
        ptrdiff_t place = Find(ListOf(key), callback);
        if (place < 0) return TellOfMiss(key, typeid(CallBack<Payload...>));
        List& list = Change(key);
        list.erase(list.begin() + place);
    }
    void RemoveAllListeners(std::string_view key) { ListOf(key) = nullptr; }
    void RemoveAll() { _EventsDic.clear(); }

    /// Calls the listeners of exactly this payload, as the list is now: whoever is removed meanwhile is still
    /// called, whoever is added is not. What a listener throws ends the broadcast and passes on.
    template <class... Payload>
    void Broadcast(std::string_view key, const Payload&... payload) {
        auto walked = ListOf(key);
        if (!walked) return;
        for (auto& listener : *walked)
            if (auto* callback = std::any_cast<CallBack<Payload...>>(&listener))
                callback->CallKept(payload...);
    }

private:
    using List = std::vector<std::any>;

    std::shared_ptr<List>& ListOf(std::string_view key);
    /// The list to be changed: a copy when someone is walking it.
    List& Change(std::string_view key);
    template <class C>
    static ptrdiff_t Find(const std::shared_ptr<List>& list, const C& callback) {
        for (size_t i = 0; list && i < list->size(); i++)
            if (auto* same = std::any_cast<C>(&(*list)[i]); same && *same == callback) return ptrdiff_t(i);
        return -1;
    }
    static void WarnOfDouble(std::string_view key, const std::type_info& callback);
    static void TellOfMiss(std::string_view key, const std::type_info& callback);

    std::map<std::string, std::shared_ptr<List>, std::less<>> _EventsDic;
};

}  // namespace Game::GameEventSystem
