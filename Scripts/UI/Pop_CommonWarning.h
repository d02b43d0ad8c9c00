#pragma once
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// A notice with one button. The button does what the caller says and leaves the notice open:
///
///     if (auto notice = Pop_CommonWarning::Open())
///         notice->SetTip("Login_Tip_1001")->SetBtnClickAction([](auto pop) { pop->Close();
///         })->RefreshUI({});
class Pop_CommonWarning : public PopBase {
public:
    static Ref<Pop_CommonWarning> Open();
    /// Above everything, banners included, with no mask beneath.
    static Ref<Pop_CommonWarning> OpenInTop();
    /// The player's saves belong to a newer version, or to someone else. The caller sets what the button
    /// does.
    static Ref<Pop_CommonWarning> OpenNewVersion();
    static Ref<Pop_CommonWarning> OpenDataSignTip();

    // These take language keys; a text that is not set stays as in the template.
    Ref<Pop_CommonWarning> SetTitle(std::string_view key);
    Ref<Pop_CommonWarning> SetTip(std::string_view key);
    Ref<Pop_CommonWarning> SetBtnTxt(std::string_view key);
    Ref<Pop_CommonWarning> SetBtnClickAction(Delegate<const Ref<Pop_CommonWarning>&> wanted);

    void RefreshUI(const OpenData& data) override;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void OnUIBtn_TipsClick() { action(this); }
    static Ref<Pop_CommonWarning> OpenSaveTip(std::string_view what);

    Ref<KKText> KKTxt_Title, KKTxt_Content, KKTxt_Tips;
    Ref<UIButton> UIBtn_Tips;
    std::string title, tip, btnTxt;
    Delegate<const Ref<Pop_CommonWarning>&> action;

    DESCRIBE(Pop_CommonWarning, PopBase, KKTxt_Title, KKTxt_Content, UIBtn_Tips, KKTxt_Tips)
};

}  // namespace Game
