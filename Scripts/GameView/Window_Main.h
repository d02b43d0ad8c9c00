#pragma once
#include "Scripts/GameView/ZoneShiftButton.h"
#include "Scripts/UI/WindowMgr.h"

namespace Game {

/// What lies over the rooms: the buttons that lead on.
class Window_Main : public WindowBase {
public:
    static Ref<Window_Main> Open();
    /// None while something else fills the screen.
    static Ref<Window_Main> Get();

private:
    using WindowBase::Open;
    void RefreshUI(const OpenData& data) override;

    Ref<ZoneShiftButton> FBtn_Left, FBtn_Right;

    DESCRIBE(Window_Main, WindowBase, FBtn_Left, FBtn_Right)
};

}  // namespace Game
