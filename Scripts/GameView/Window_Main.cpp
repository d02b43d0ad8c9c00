/*
 * Opens or finds the main window through WindowMgr by its name, and passes each refresh on to both
 * buttons.
 */
#include "Scripts/GameView/Window_Main.h"

namespace Game {

Ref<Window_Main> Window_Main::Open() {
    return WindowMgr::Instance()->Open<Window_Main>(EWindowName::Window_Main);
}

Ref<Window_Main> Window_Main::Get() {
    return WindowMgr::Instance()->Find<Window_Main>(EWindowName::Window_Main);
}

void Window_Main::RefreshUI(const OpenData&) {
    FBtn_Left->RefreshUI();
    FBtn_Right->RefreshUI();
}

}  // namespace Game
