#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/Tables/GoodsItem.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"

namespace Game {

/// Tells before a chat what it is about, and after it how it went.
class FriendChatResult : public Component {
public:
    void PlayStart(const std::string& target, Delegate<> onStarted);
    /// `onClose` runs once: at a tap, or some seconds later by itself.
    void PlayResult(bool isSuc, const std::vector<GoodsItem>& awards, Delegate<bool> onClose);

    // ---- its clips
    void OnStartEnd() { StartEndAction(); }
    void OnSucEnd() { WaitForClose(true); }
    void OnFailEnd() { WaitForClose(false); }

private:
    void WaitForClose(bool won);
    Routine CountDown();
    void CloseResult();

    Ref<KKText> KKTxt_Target;
    Ref<GoodsItemsGroup> Tran_Awards;
    Ref<Node> KKTxt_AwardsTitle;
    /// In place of the awards, which a chat gives only once.
    Ref<Node> KKTxt_Repeated;
    /// One in each of the two results.
    std::vector<Ref<KKText>> KKTxt_Close;
    /// The whole screen.
    Ref<UIButton> UIBtn_CloseResult;
    bool isSuc = false;
    Delegate<> StartEndAction;
    Delegate<bool> ResultAction;

    DESCRIBE(FriendChatResult, Component, KKTxt_Target, Tran_Awards, KKTxt_AwardsTitle, KKTxt_Repeated,
             KKTxt_Close, UIBtn_CloseResult)
    METHODS(FriendChatResult, OnStartEnd, OnSucEnd, OnFailEnd)
};

}  // namespace Game
