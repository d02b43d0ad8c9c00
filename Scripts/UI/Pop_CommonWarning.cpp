/*
 * Shows a notice with a title, a text and one button. The setters only store what they are given,
 * and RefreshUI writes it to the controls, so it has to follow them. A tap hands the notice itself
 * to the caller's action, which decides whether to close it.
 */
#include "Scripts/UI/Pop_CommonWarning.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_CommonWarning)

using ExtendMethods::_ToLanguage;

Ref<Pop_CommonWarning> Pop_CommonWarning::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_CommonWarning>();
}

Ref<Pop_CommonWarning> Pop_CommonWarning::OpenInTop() {
    return PopMgr::Instance()->OpenToSet<Pop_CommonWarning>(UIMgr::Instance->UINotificationForItemContent);
}

Ref<Pop_CommonWarning> Pop_CommonWarning::OpenSaveTip(std::string_view what) {
    // Both openers show the same three texts; this entry tells which one it was.
    Log::i("Pop_CommonWarning", what);
    auto notice = Open();
    notice->SetTitle("NewVersion_UI_1002")->SetTip("NewVersion_UI_1003")->SetBtnTxt("NewVersion_UI_1001");
    // The texts are on the controls from here on; a caller who sets others must refresh again.
    notice->RefreshUI({});
    return notice;
}

Ref<Pop_CommonWarning> Pop_CommonWarning::OpenNewVersion() {
    return OpenSaveTip("OpenNewVersion");
}

Ref<Pop_CommonWarning> Pop_CommonWarning::OpenDataSignTip() {
    return OpenSaveTip("OpenDataSignTip");
}

Ref<Pop_CommonWarning> Pop_CommonWarning::SetTitle(std::string_view key) {
    // Translated at once, so the field holds the finished text and no key.
    title = _ToLanguage(key);
    return this;
}

Ref<Pop_CommonWarning> Pop_CommonWarning::SetTip(std::string_view key) {
    tip = _ToLanguage(key);
    return this;
}

Ref<Pop_CommonWarning> Pop_CommonWarning::SetBtnTxt(std::string_view key) {
    btnTxt = _ToLanguage(key);
    return this;
}

Ref<Pop_CommonWarning> Pop_CommonWarning::SetBtnClickAction(Delegate<const Ref<Pop_CommonWarning>&> wanted) {
    action = std::move(wanted);
    return this;
}

void Pop_CommonWarning::Init(const OpenData&) {
    // The method reads the action at the tap, so SetBtnClickAction can come after this.
    ExtendMethods::SetOnClick(UIBtn_Tips, {this, &Pop_CommonWarning::OnUIBtn_TipsClick});
}

void Pop_CommonWarning::RefreshUI(const OpenData&) {
    // An empty string counts as not set, so it can't be used to blank a control.
    if (!title.empty()) KKTxt_Title->SetText(title);
    if (!tip.empty()) KKTxt_Content->SetText(tip);
    if (!btnTxt.empty()) KKTxt_Tips->SetText(btnTxt);
}

}  // namespace Game
