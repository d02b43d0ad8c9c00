/*
 * Joins the interface's steps for starting and clearing to the StartRoad, and fills the hooks in
 * Neighbours, through which messages, notifications, dialogues and the curtain can be reached
 * without knowing the classes behind them. The managers are cleared in the reverse order of their
 * Init in the list.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/Notification_Normal.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/StackPop_Dialog.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"
#include "Scripts/UI/WindowMgr.h"

namespace Game {
namespace {

/// Hangs the interface on the camera, once, and lets records reach the player.
void InitInterface() {
    UIMgr::Create()->Init();
    Neighbours::ShowMessage = [](const std::string& message) { UIMgr::ShowMessageCenter(message); };
    Neighbours::OpenNotification = [](auto& icon, const std::string& title, const std::string& msg) {
        NotificationMgr::Instance()->Open(ENotificationName::Notification_Normal,
                                          Notification_NormalOpenArgs{icon, title, msg});
    };
    Neighbours::OpenDialog = [](const std::string& chatId, Delegate<> onClose) {
        auto talk = StackPopMgr::Instance()->Open<StackPop_Dialog>(Common_StringArgs{chatId});
        // When the dialogue can't open, onClose runs at once, so that whoever waits for its end
        // still goes on.
        if (!talk) return onClose();
        talk->onClose = std::move(onClose);
    };
    Neighbours::PlayTransition = [](Delegate<> onFadeIn) { UITransitions::Instance()->Play(onFadeIn); };
    Neighbours::HideTransition = [] {
        // HideForAll is called only while the cover is up, since it drops pending callbacks and
        // sweeps memory even when there is nothing to uncover.
        if (auto cover = UITransitions::Instance(); cover && cover->IsPlay()) cover->HideForAll();
    };
}

// UIMgr.Init has to come before StackPopMgr.Init, which reads its mask from UIMgr::Instance.
const bool joined = StartRoad::Join({
    {"MAudioMgr.Init", [] { MAudioMgr::Instance()->Init(); }},
    {"UIMgr.Init", InitInterface},
    {"WindowMgr.Init", [] { WindowMgr::Instance()->Init(); }},
    {"PopMgr.Init", [] { PopMgr::Instance()->Init(); }},
    {"StackPopMgr.Init", [] { StackPopMgr::Instance()->Init(); }},
    {"NotificationMgr.Init", [] { NotificationMgr::Instance()->Init(); }},

    {"NotificationMgr.Clear", [] { NotificationMgr::Instance()->Clear(); }},
    {"StackPopMgr.Clear", [] { StackPopMgr::Instance()->Clear(); }},
    {"PopMgr.Clear", [] { PopMgr::Instance()->Clear(); }},
    {"WindowMgr.Clear", [] { WindowMgr::Instance()->Clear(); }},
    {"UIMgr.Clear", [] { UIMgr::Instance->Clear(); }},
});

}  // namespace
}  // namespace Game
