#pragma once
#include "Scripts/MiniGames/Digging/HexagonGame.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Digging for potential, over the whole screen while the camera is outside. Each tap takes one of the
/// player's moves; the game ends when these or the finds are used up, and pays what was dug out.
class Pop_SmallGameGetPotency : public PopBase {
public:
    static Ref<Pop_SmallGameGetPotency> Open();

    /// Offers more moves for an ad; `isCus` when the player has asked for them.
    void OpenAddVimPop(bool isCus);
    /// The game is over: shows what it has brought. Once, and not after the player has left.
    void OpenResultPop();
    /// Goes back to the rooms behind the curtain.
    void PopClose();

    /// What was dug out so far, and how many pieces that are.
    int32_t debrisAmount = 0, digObjCount = 0;
    Ref<HexagonGameFactory> hexGame;
    Ref<UIButton> UIBtn_AddVim, UIBtn_Close;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override;

    void OnUIBtn_AddVimClick() { OpenAddVimPop(true); }
    void OnUIBtn_CloseClick();
    void Leave();
    void OnTap();
    void OnFound(Node& picture, int32_t amount);
    void OnFoundFlown();
    void AddVim(int32_t vim);
    void EndWithoutVim();
    void RefreshVim();

    Ref<KKText> KKTxt_VimAmount, KKTxt_Debris;
    Ref<Node> _KKImageDebris, _MoveDebrisTran;

    int32_t totalVim = 0, curVim = 0;
    bool isOffering = false;
    /// The game has ended, or the player has left: whichever comes first.
    bool isOver = false;

    DESCRIBE(Pop_SmallGameGetPotency, PopBase, hexGame, UIBtn_AddVim, UIBtn_Close, KKTxt_VimAmount,
             KKTxt_Debris, _KKImageDebris, _MoveDebrisTran)
};

/// What was dug out, plain or doubled for an ad.
class Pop_SmallGameGetPotencyResult : public PopBase {
public:
    static Ref<Pop_SmallGameGetPotencyResult> Open();
    Ref<Pop_SmallGameGetPotencyResult> SetDebrisData(int32_t amount);
    Ref<Pop_SmallGameGetPotencyResult> SetOnCloseCallBack(Delegate<> action);

    Ref<UIButton> UIBtn_Get, UIBtn_ADGet;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override;
    void OnUIBtn_GetClick();
    void OnUIBtn_ADGetClick();

    Ref<KKText> KKTxt_MobileAmount;
    int32_t mobileAmount = 0;
    /// What has been paid of it. An ad that pays late adds only what is missing.
    std::shared_ptr<int64_t> paid;
    Delegate<> onClose;

    DESCRIBE(Pop_SmallGameGetPotencyResult, PopBase, UIBtn_Get, UIBtn_ADGet, KKTxt_MobileAmount)
};

}  // namespace Game
