/*
 * Keeps windows on a shelf under the text of their enum name. Open finds or makes one and then
 * shows it, Close hides it, and Recycle takes it off the shelf.
 */
#include "Scripts/UI/WindowMgr.h"

#include "Engine/Motion/Afterimage.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(WindowBase)

void WindowBase::Close() {
    WindowMgr::Instance()->CloseAndRecycle(eWindowName);
}

void WindowMgr::Clear() {
    // Lowered first, so an Open called while the windows are closing returns null.
    isInit = false;
    CloseAll();
}

Ref<WindowBase> WindowMgr::Open(EWindowName name, const OpenData& data, const ABName& abName) {
    if (!isInit) return nullptr;
    Ref<WindowBase> window = windows.Find(ToText(name));
    if (!window) {
        window = windows.Make(ToText(name), abName, *UIMgr::Instance->m_WindowContent);
        // Only a newly made window gets Init; a hidden one that is opened again goes straight to
        // Show.
        if (window) window->Init(data);
    }
    if (!window) return nullptr;
    window->eWindowName = name;
    windows.Show(window, ToText(name), data);
    TellUIChanged(window, 1);
    return window;
}

void WindowMgr::Close(EWindowName name) {
    Ref<WindowBase> window = windows.Find(ToText(name));
    if (window) Engine::Afterimage::Leave(window->GetNode(), 1);
    if (windows.Close(ToText(name))) TellUIChanged(window, 0);
}

void WindowMgr::CloseAndRecycle(EWindowName name) {
    Close(name);
    Recycle(name);
}

void WindowMgr::CloseAll() {
    for (auto& name : windows.Names()) CloseAndRecycle(*FromText<EWindowName>(name));
}

}  // namespace Game
