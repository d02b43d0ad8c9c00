/*
 * Asks a question that can be answered once. The setters write texts straight to the controls, so
 * no refresh is needed. Either button goes through Answer, which runs its action and starts the
 * exit animation; the closing itself is left to OnCloseAnimEnd, and OnClosed then runs the closing
 * callback.
 */
#include "Scripts/UI/Pop_Warning.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_Warning)

Ref<Pop_Warning> Pop_Warning::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_Warning>();
}

Ref<Pop_Warning> Pop_Warning::AskToLeave(std::string_view question, Delegate<> leave) {
    // SetDes wants a finished text, so the question is translated here, while the button setters
    // translate their own keys. The right button gets no action: it only sends the pop away.
    return Open()
        ->SetDes(ExtendMethods::_ToLanguage(question))
        ->SetLeftBtnDes("Common_Button_1017")
        ->SetLeftBtnClick(std::move(leave))
        ->SetRightBtnDes("Common_Button_1018");
}

Ref<Pop_Warning> Pop_Warning::SetDes(const std::string& text) {
    ImgTxt_Des->SetText(text);
    return this;
}

Ref<Pop_Warning> Pop_Warning::SetLeftBtnDes(std::string_view key) {
    KKTxt_Confirm->SetText(ExtendMethods::_ToLanguage(key));
    return this;
}

Ref<Pop_Warning> Pop_Warning::SetRightBtnDes(std::string_view key) {
    KKTxt_Cancel->SetText(ExtendMethods::_ToLanguage(key));
    return this;
}

Ref<Pop_Warning> Pop_Warning::SetLeftBtnClick(Delegate<> action) {
    onLeftClick = std::move(action);
    return this;
}

Ref<Pop_Warning> Pop_Warning::SetRightBtnClick(Delegate<> action) {
    onRightClick = std::move(action);
    return this;
}

Ref<Pop_Warning> Pop_Warning::SetOnCloseCallBack(Delegate<> action) {
    onCloseClick = std::move(action);
    return this;
}

void Pop_Warning::Init(const OpenData&) {
    // Cancel is the right button and confirm the left, in the words of the setters.
    ExtendMethods::SetOnClick(UIBtn_Cancel, {this, &Pop_Warning::OnRightClick});
    ExtendMethods::SetOnClick(UIBtn_Confirm, {this, &Pop_Warning::OnLeftClick});
}

void Pop_Warning::Answer(const Delegate<>& action) {
    // The first tap finds false and goes on; later ones find true and stop. The flag is set before
    // the action runs, so an answer given from within the action is stopped too.
    if (std::exchange(isAnswered, true)) return;
    action();
    PlayCloseAnim();
}

void Pop_Warning::PlayCloseAnim() {
    Get<Engine::Animator>()->Play("Warning_Animation_Exit");
}

void Pop_Warning::OnClosed() {
    PopBase::OnClosed();
    onCloseClick();
}

}  // namespace Game
