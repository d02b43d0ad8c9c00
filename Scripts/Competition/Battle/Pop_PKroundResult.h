#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Announces a round of a battle and who moves first, and closes by itself. After the last one it shows what
/// the battle has brought.
///
/// It is opened with Common_StringArgs: "1" when the player moves first.
class Pop_PKroundResult : public PopBase {
public:
    void SetOnClose(Delegate<> action) { closeCallBack = std::move(action); }
    /// Called by the clips when all can be seen.
    void CanClickBtn() { isCanClickBtn = true; }
    static void ShowCalPKAwarTip(bool isDouble);

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;
    void RefreshRoundUI();
    void OnDoubleClick();
    void OnDoublePaid();
    void OnRetryClick();
    void Retry();
    void OnCloseClick();

    Ref<Engine::Animator> pkRoundResultAnim;
    Ref<KKText> KKTxt_Round, KKTxt_FirstPlayer;
    Ref<GoodsItemsGroup> Tran_GridLayout_Win, Tran_GridLayout_Lose;
    Ref<UIButton> UIBtn_ADGet_Win, UIBtn_Close_Win, UIBtn_ADGet_Lose, UIBtn_Close_Lose;
    bool isPlayerFirst = false, isCanClickBtn = false;
    Delegate<> closeCallBack;

    DESCRIBE(Pop_PKroundResult, PopBase, pkRoundResultAnim, KKTxt_Round, KKTxt_FirstPlayer,
             Tran_GridLayout_Win, Tran_GridLayout_Lose, UIBtn_ADGet_Win, UIBtn_Close_Win, UIBtn_ADGet_Lose,
             UIBtn_Close_Lose)
    METHODS(Pop_PKroundResult, CanClickBtn, Close)
};

}  // namespace Game
