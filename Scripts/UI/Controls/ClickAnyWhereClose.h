#pragma once
#include "Engine/UI/Button.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// A panel that a button opens and closes. Opened by a UIButton, it also closes at the next tap anywhere.
class ClickAnyWhereClose : public Component {
public:
    /// Whether it is open when it is next shown.
    void SetStartStatus(bool open) { startStatus = open; }
    void SetStatus(bool open);
    void RefreshUI();
    void OnUIBtnClick();

private:
    void Started() override;
    void Enabled() override;
    void Update() override;
    void OnBtnClick();
    /// Switches it on again a moment later, so that the tap under way does not count twice.
    Routine Rearm(bool ClickAnyWhereClose::*flag);

    bool startStatus = false;
    Ref<Node> activeObj;
    Ref<Engine::Button> btn;
    Ref<UIButton> uiBtn;
    bool status = false, isCanResponseBtn = true, isCanResponseClickAny = false;

    DESCRIBE(ClickAnyWhereClose, Component, startStatus, activeObj, btn, uiBtn)
};

}  // namespace Game
