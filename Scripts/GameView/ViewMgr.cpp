/*
 * Opens rooms by name from one shelf, makes those that are not there yet, and closes and recycles
 * them. Open prepares a room with Init, brings it to the front, shows it and then calls its own
 * Open. LoadAndOpen does the same behind the transition, once the bundle has arrived.
 */
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/ViewBase.h"
#include "Scripts/GameView/View_Warehouse.h"

#include "Engine/Scene/Stage.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(ViewBase)
FOUND_BY_NAME(View_Warehouse)

DESCRIBED(ViewBase, Component, mEGameView, sceneNode)

void ViewBase::Close() {
    ViewMgr::Instance()->Close(mEGameView);
}

void ViewMgr::Clear() {
    for (auto& name : views.Names()) {
        views.Close(name);
        views.Recycle(name);
    }
}

Ref<ViewBase> ViewMgr::Open(EGameView view, const ABName& abName) {
    // Rooms are drawn 14 units high. On a taller screen all of them grow, until their soft edge is outside.
    constexpr float RoomHeight = 13.98f;
    float screenHeight = 2 * UIMgr::Instance->uiCamera->HalfHeight();
    // A screen 16 units high gives 16 / 13.98, a scale of about 1.14; one of 12 would give 0.86
    // and is held at 1.
    GameRootMgr::Instance->GetNode().SetLocalScale(std::max(1.f, screenHeight / RoomHeight));
    // A room that still stands on the shelf is used again, so its Init must bear being run
    // repeatedly.
    Ref<ViewBase> opened = views.Find(ToText(view));
    if (!opened) opened = views.Make(ToText(view), abName, GameRootMgr::Instance->GetNode());
    if (!opened) return nullptr;
    opened->Init();
    opened->GetNode().SetAsLastSibling();
    opened->GetNode().SetActive(true);
    opened->Open();
    return opened;
}

void ViewMgr::Close(EGameView view) {
    if (views.Close(ToText(view))) views.Recycle(ToText(view));
}

void ViewMgr::LoadAndOpen(EGameView view, const ABName& abName, Delegate<const Ref<ViewBase>&> onOpened,
                          Delegate<> onFailed) {
    // The lambda copies the name and both delegates, since the caller's references may be gone
    // when the transition runs it.
    UITransitions::Instance()->Play(
        {this, [=, this] { StartRoutine(LoadBehindTransition(view, abName, onOpened, onFailed)); }});
}

Routine ViewMgr::LoadBehindTransition(EGameView view, ABName abName, Delegate<const Ref<ViewBase>&> onOpened,
                                      Delegate<> onFailed) {
    GameRootMgr::Instance->MoveCameraOutside();
    auto& bundles = AssetBundleMgr::Instance();
    // One that is on its way for someone else is waited for.
    co_await Until([&] { return !bundles.IsLoading(abName); });
    bool ended = bundles.HasAb(abName);
    if (!ended) {
        // Success and failure both just end the wait; asking for the bundle again below tells them
        // apart.
        Delegate<> end = [&ended] { ended = true; };
        bundles.LoadABAsync(abName, end, end);
        co_await Until([&ended] { return ended; });
    }
    Ref<ViewBase> opened;
    if (bundles.HasAb(abName)) opened = Open(view, abName);
    if (opened) {
        opened->Open();
        onOpened(opened);
    } else {
        Log::e(Engine::Format("加载资源失败 abName={0} , resName={1}", abName, view));
        GameRootMgr::Instance->ResetCamera();
        onFailed();
    }
    // Reached on both paths, so a failed load doesn't leave the screen covered.
    UITransitions::Instance()->Hide();
}

}  // namespace Game
