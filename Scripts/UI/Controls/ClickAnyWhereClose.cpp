/*
 * Opens and closes a node from either of two buttons, and closes it from Update when a tap is
 * released while it is open. Two flags, each switched off for a moment by Rearm, keep one tap from
 * being counted both as a button click and as a tap anywhere. Closing by a tap anywhere works once
 * the UIButton has been clicked, because its flag starts out false.
 */
#include "Scripts/UI/Controls/ClickAnyWhereClose.h"

#include "Engine/Motion/Afterimage.h"
#include "Engine/Run/Input.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Controls.h"

namespace Game {
FOUND_BY_NAME(ClickAnyWhereClose)

static const bool mayStayEmpty =
    Engine::Template::MayStayEmpty<ClickAnyWhereClose>({"activeObj", "btn", "uiBtn"});

void ClickAnyWhereClose::Started() {
    if (btn) ExtendMethods::SetOnClick(btn, {this, &ClickAnyWhereClose::OnBtnClick});
    if (uiBtn) ExtendMethods::SetOnClick(uiBtn, {this, &ClickAnyWhereClose::OnUIBtnClick});
}

void ClickAnyWhereClose::Enabled() {
    // The button answers again whenever this is shown, even if a Rearm had not finished.
    isCanResponseBtn = true;
    SetStatus(startStatus);
}

void ClickAnyWhereClose::SetStatus(bool open) {
    status = open;
    RefreshUI();
}

void ClickAnyWhereClose::RefreshUI() {
    if (activeObj) Engine::Afterimage::SetActive(*activeObj, status);
}

Routine ClickAnyWhereClose::Rearm(bool ClickAnyWhereClose::*flag) {
    this->*flag = false;
    co_await Seconds(0.01);
    this->*flag = true;
}

void ClickAnyWhereClose::OnBtnClick() {
    if (isCanResponseBtn) SetStatus(!status);
}

void ClickAnyWhereClose::OnUIBtnClick() {
    if (!isCanResponseBtn) return;
    SetStatus(!status);
    // The release that opened the panel may also reach Update, which would close it at once.
    StartRoutine(Rearm(&ClickAnyWhereClose::isCanResponseClickAny));
}

void ClickAnyWhereClose::Update() {
    bool listens = isCanResponseBtn && status && isCanResponseClickAny;
    if (!listens || !GetScene().Get<Engine::Input>().Released()) return;
    // The other way round: if the closing tap was on a button, its click must not open the panel
    // again.
    StartRoutine(Rearm(&ClickAnyWhereClose::isCanResponseBtn));
    SetStatus(false);
}

}  // namespace Game
