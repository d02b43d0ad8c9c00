/*
 * Keeps one banner at a time and lets the others wait. Open queues a request while the shelf holds
 * a banner; a banner's Close comes back here by its name, takes it off the shelf and opens the
 * next in line.
 */
#include "Scripts/UI/NotificationMgr.h"

#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(NotificationBase)

void NotificationBase::Close() {
    NotificationMgr::Instance()->CloseAndRecycle(eNotificationName);
}

void NotificationMgr::Clear() {
    waitShowNotification.clear();
    for (auto& name : banners.Names()) banners.Recycle(name);
}

void NotificationMgr::Open(ENotificationName name, const OpenData& data, const ABName& abName) {
    if (!banners.Empty()) return waitShowNotification.push_back({name, data});
    Ref<NotificationBase> banner =
        banners.Make(ToText(name), abName, *UIMgr::Instance->UINotificationForItemContent);
    if (!banner) return;
    // Set before the banner is shown, because its Close passes this name on.
    banner->eNotificationName = name;
    banner->Init(data);
    banners.Show(banner, ToText(name), data);
}

void NotificationMgr::CloseAndRecycle(ENotificationName name) {
    Close(name);
    // The queue moves only when a banner was really recycled and none is left.
    if (!banners.Recycle(ToText(name)) || waitShowNotification.empty() || !banners.Empty()) return;
    NotificationArgs next = std::move(waitShowNotification.front());
    waitShowNotification.pop_front();
    Open(next.notificationName, next.data);
}

}  // namespace Game
