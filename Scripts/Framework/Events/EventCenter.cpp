/*
 * A table maps event texts to listeners in the order they were added, and a send walks that list
 * in place. Listeners with an empty target or action are gathered instead of called, and leave the
 * list after the walk.
 */
#include "Scripts/Framework/Events/EventCenter.h"

#include <algorithm>

namespace K_SDK {

std::map<std::string, std::vector<EventCenter::EventStruct>> EventCenter::notifyDic;

void EventCenter::AddEvent(const Ref<Object>& target, const Name& name, Action action) {
    notifyDic[name].push_back({target, std::move(action)});
}

void EventCenter::SetEvent(const Ref<Object>& target, const Name& name, Action action) {
    notifyDic[name] = {{target, std::move(action)}};
}

void EventCenter::RemoveEvent(const Ref<Object>& target) {
    for (auto& [name, listeners] : notifyDic)
        std::erase_if(listeners, [&](auto& each) { return each.regTaget.Id() == target.Id(); });
}

void EventCenter::SendEvent(const Name& name, const std::any& args) {
    auto found = notifyDic.find(name);
    if (found == notifyDic.end()) return;
    auto& listeners = found->second;
    std::vector<EventStruct> gone;
    // The list itself, not a copy: its length counts anew at every step.
    for (size_t i = 0; i < listeners.size(); i++) {
        // Copied, because a callback that adds a listener can make the vector move its elements.
        EventStruct listener = listeners[i];
        if (listener.regTaget && listener.action)
            listener.action(args);
        else
            gone.push_back(listener);
    }
    // Looked up again by value, since callbacks may have changed the positions meanwhile.
    for (auto& each : gone)
        if (auto place = std::find(listeners.begin(), listeners.end(), each); place != listeners.end())
            listeners.erase(place);
}

}  // namespace K_SDK
