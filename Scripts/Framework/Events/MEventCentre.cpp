/*
 * Books listeners by owner, so that one call can take them out of the centre again. Each entry's
 * closure remembers the callback with its payload types, which the book itself doesn't know.
 */
#include "Scripts/Framework/Events/MEventCentre.h"

#include "Scripts/Framework/Log.h"

namespace Game {

std::unordered_map<Engine::Identity, std::vector<MEventCentre::CallInfo>> MEventCentre::m_CallInfosDic;

bool MEventCentre::Book(const Ref<Object>& owner, CallInfo info) {
    if (!owner) return false;
    auto& booked = m_CallInfosDic[owner.Id()];
    for (auto& each : booked)
        if (each.type == info.type) {
            Log::w(Format("添加了重复监听{0} {1}", info.type, Engine::PrettyTypeName(typeid(*owner))));
            return false;
        }
    booked.push_back(std::move(info));
    return true;
}

void MEventCentre::RemoveListener(const Ref<Object>& owner) {
    // Leaves the map before the closures run, so the loop walks a list that nobody else can reach.
    auto booked = m_CallInfosDic.extract(owner.Id());
    if (!booked) return;
    for (auto& info : booked.mapped()) info.remove(info.type);
}

void MEventCentre::RemoveAll() {
    m_CallInfosDic.clear();
    Centre().RemoveAll();
}

}  // namespace Game
