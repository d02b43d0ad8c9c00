#pragma once
#include <deque>

#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/UI/ElementShelf.h"

namespace Game {

enum class ENotificationName { Notification_Normal };
DESCRIBE_ENUM(ENotificationName, Notification_Normal)

/// A banner that slides down from the top of the screen.
class NotificationBase : public UGUIBase {
public:
    ENotificationName eNotificationName = ENotificationName::Notification_Normal;
    void Close() override;

    DESCRIBE(NotificationBase, UGUIBase)
};

/// Shows banners one after another, in the order in which they were asked for.
class NotificationMgr : public MonoSingleton<NotificationMgr>, public IMgr {
public:
    void Init() override { waitShowNotification.clear(); }
    void Clear() override;

    void Open(ENotificationName name, const OpenData& data, const ABName& abName = ABNames::ui);
    template <class T>
    Ref<T> Find(ENotificationName name) const {
        return dynamic_cast<T*>(banners.Find(ToText(name)).Get());
    }
    /// Hides it. It still counts as present: others wait.
    void Close(ENotificationName name) { banners.Close(ToText(name)); }
    void CloseAndRecycle(ENotificationName name);

private:
    struct NotificationArgs {
        ENotificationName notificationName;
        OpenData data;
    };
    std::deque<NotificationArgs> waitShowNotification;
    ElementShelf<NotificationBase> banners{"通知弹窗", "NotificationBase"};
};

}  // namespace Game
