#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Asks the player to confirm: yes on the left, no on the right. Either runs its action and closes the pop:
///
///     Pop_Warning::Open()->SetDes(question)->SetLeftBtnClick({this, &Pop_Shop::Buy});
class Pop_Warning : public PopBase {
public:
    static Ref<Pop_Warning> Open();
    /// Asks before something is left that can't be gone on with. The question is a language key.
    static Ref<Pop_Warning> AskToLeave(std::string_view question, Delegate<> leave);

    /// A text, icons allowed. It is no language key.
    Ref<Pop_Warning> SetDes(const std::string& text);
    /// Language keys.
    Ref<Pop_Warning> SetLeftBtnDes(std::string_view key);
    Ref<Pop_Warning> SetRightBtnDes(std::string_view key);
    Ref<Pop_Warning> SetLeftBtnClick(Delegate<> action);
    Ref<Pop_Warning> SetRightBtnClick(Delegate<> action);
    /// After the button's own action, when the pop has gone.
    Ref<Pop_Warning> SetOnCloseCallBack(Delegate<> action);

    void PlayCloseAnim();
    void OnCloseAnimEnd() { Close(); }

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void OnClosed() override;
    void OnLeftClick() { Answer(onLeftClick); }
    void OnRightClick() { Answer(onRightClick); }
    void Answer(const Delegate<>& action);

    Ref<CustomImageText> ImgTxt_Des;
    Ref<UIButton> UIBtn_Cancel, UIBtn_Confirm;
    Ref<KKText> KKTxt_Cancel, KKTxt_Confirm;
    Delegate<> onLeftClick, onRightClick, onCloseClick;
    /// Further taps while it goes away count for nothing.
    bool isAnswered = false;

    DESCRIBE(Pop_Warning, PopBase, ImgTxt_Des, UIBtn_Cancel, KKTxt_Cancel, UIBtn_Confirm, KKTxt_Confirm)
    METHODS(Pop_Warning, OnCloseAnimEnd)
};

}  // namespace Game
