/*
 * Keeps the button groups over the rooms in step with the focused room, the studio's lock, running
 * deliveries and downloads, and a sped-up live. Events registered in Init lead to partial
 * refreshes, and UpdateUI does them all. ButtonsIn is the one table of which room has which group;
 * both the refresh after a focus change and the sideways shift during a move read it. The field
 * isShowMask holds the wanted state of the mask, and its node follows.
 */
#include "Scripts/GameView/MainWindow/Window_Main.h"

#include "Engine/Motion/Afterimage.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Drawable.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/SystemUnlockHelper.h"

namespace Game {
FOUND_BY_NAME(Window_Main)

using ExtendMethods::ToggleVisible;

Ref<Window_Main> Window_Main::Open() {
    return WindowMgr::Instance()->Open<Window_Main>(EWindowName::Window_Main);
}

Ref<Window_Main> Window_Main::Get() {
    return WindowMgr::Instance()->Find<Window_Main>(EWindowName::Window_Main);
}

void Window_Main::Init(const OpenData&) {
    MEventCentre::AddListener(this, MEventType::OnFocusViewArgs, &Window_Main::OnFocusView);
    // Both kinds of speed-up share one handler, which asks for the present state instead of
    // trusting the event.
    MEventCentre::AddListener(this, MEventType::OnEndImmediatelyStatusChange_NoArgs,
                              &Window_Main::OnSpeedUpChanged);
    MEventCentre::AddListener(this, MEventType::OnFriendAddLiveSpeedStatusChange_NoArgs,
                              &Window_Main::OnSpeedUpChanged);
    MEventCentre::AddListener(this, MEventType::OnEquipDeliverStatusChangedArgs,
                              &Window_Main::OnEquipDeliverStatusChanged);
    MEventCentre::AddListener(this, MEventType::OnGameInDownLoadStatusChanged_NoArgs,
                              &Window_Main::RefreshLTGroupUI);
    MEventCentre::AddListener(this, MEventType::OnSystemUnlockArgs, &Window_Main::OnSystemUnlock);
}

void Window_Main::Open(const OpenData&) {
    // Only the field is cleared here; the mask's node follows with the next UpdateUI.
    isShowMask = false;
    RecoverTopGroupOrder();
    // A live that is still under way gets its window back first and then goes on. Without one the
    // work ends here.
    if (LiveHelper::GetCurLiveStatus() == ELiveStatus::None) return;
    Neighbours::OpenLiveWindow();
    LiveHelper::ContinueLive();
}

void Window_Main::OnRecycled() {
    WindowBase::OnRecycled();
    // The counterpart of Init: the window alone is the key, no single event is named.
    MEventCentre::RemoveListener(this);
}

void Window_Main::UpdateUI() {
    Tran_AllMask->SetActive(isShowMask);
    RefreshLTGroupUI();
    RefreshTopUI();
    RefreshButtomUI();
    RefreshLBUI();
    RefreshRBUI();
}

void Window_Main::ToggleMask(bool on) {
    // The field has to change along with the node, or the next UpdateUI would put the old state
    // back.
    isShowMask = on;
    Tran_AllMask->SetActive(on);
}

// Only what depends on the room is redrawn. The arrows listen to the same event themselves.
void Window_Main::OnFocusView(const OnFocusViewArgs&) {
    RefreshTopUI();
    RefreshButtomUI();
}

void Window_Main::RefreshLTGroupUI() {
    auto& observers = GameObserverMgr::Instance();
    // A missing observer counts like an empty list: the place is hidden.
    Delivery_Place->SetActive(observers.liveEquip && !observers.liveEquip->equipIDL.empty());
    DownLoad_Place->SetActive(observers.liveGame && !observers.liveGame->gameIDL.empty());
}

void Window_Main::RefreshTopUI() {
    auto room = ScenesNavigation::CurrentFocusNode;
    // Before any room has the focus, everything stays as it is.
    if (!room) return;
    using Engine::Afterimage;
    Afterimage::SetActive(*FBtn_Power, room->GetViewType() == EGameView::View_LiveRoom);
    Afterimage::SetActive(*FBtn_ExpBook, room->GetViewType() == EGameView::View_Studio);
}

void Window_Main::RefreshButtomUI() {
    auto room = ScenesNavigation::CurrentFocusNode;
    if (!room) return;
    EGameView view = room->GetViewType();
    for (auto& [buttons, isShown] : ButtonsIn(view)) buttons->SetActive(isShown);
    // These objects belong to the live room's view, not to this window, so they are skipped while
    // that view cannot be found.
    if (auto liveRoom = ViewMgr::Instance()->Find<View_LiveRoom>(EGameView::View_LiveRoom))
        ToggleVisible(liveRoom->_ViewStudioLockObjs, SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio));
}

// A locked studio counts as a room without buttons. So the live room gives true for Tran_LiveRoom
// and the circle groups, an unlocked studio for its own and the circle groups, and the warehouse
// or a locked studio for none.
std::vector<std::pair<Ref<Node>, bool>> Window_Main::ButtonsIn(EGameView room) const {
    const bool isLiveRoom = room == EGameView::View_LiveRoom,
               isStudio =
                   room == EGameView::View_Studio && SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio);
    std::vector<std::pair<Ref<Node>, bool>> groups{{Tran_LiveRoom, isLiveRoom}};
    for (auto& buttons : _StudioBtnGroups) groups.push_back({buttons, isStudio});
    for (auto& buttons : m_CircleButtonParents) groups.push_back({buttons, isLiveRoom || isStudio});
    return groups;
}

void Window_Main::ShiftButtons(EGameView ahead, float x) {
    // Groups that the room ahead has stay at 0, so those shared by both rooms do not move; the
    // others go to x. An x of 0 brings all of them home. Which groups are active changes only once
    // the focus does.
    for (auto& [buttons, isThere] : ButtonsIn(ahead))
        EngineExtensions::SetAnchoredPositionX(*buttons, isThere ? 0 : x);
}

void Window_Main::OnSystemUnlock(const OnCommonStringArgs& args) {
    // Of all systems only the studio decides about buttons here.
    if (args.msg == SysID::ID_Studio) UpdateUI();
}

void Window_Main::OnSpeedUpChanged() {
    // Set before the RefreshUI below, which carries it over to the mask. Each group then heads
    // outwards from its own edge: the left ones from -320 to -600, the right one from 320 to 600,
    // the bottom one from 0 to -300. The end of the speed-up sends them back the same way.
    isShowMask = Neighbours::IsLiveSpedUp();
    using Engine::Tween;
    Tween::AnchoredX(*Tran_LBGroup, isShowMask ? -600 : -320, 1);
    Tween::AnchoredX(*Tran_LTGroup, isShowMask ? -600 : -320, 1);
    Tween::AnchoredX(*Tran_RBGroup, isShowMask ? 600 : 320, 1);
    Tween::AnchoredY(*Tran_BottomGroup, isShowMask ? -300 : 0, 1);
    Tween::AnchoredX(Group_Setting->GetNode(), isShowMask ? 200 : 0, 1);
    RefreshUI({});
}

void Window_Main::ChangeTopGroupOrder(int32_t order) {
    auto* canvas = Tran_TopGroup->Get<Engine::Canvas>();
    // The order is in place before the override is switched on, so the group is not sorted by an
    // earlier value in between.
    canvas->SetOrder(order);
    canvas->SetOverrides(true);
}

void Window_Main::RecoverTopGroupOrder() {
    Tran_TopGroup->Get<Engine::Canvas>()->SetOverrides(false);
}

}  // namespace Game
