#pragma once
#include "Scripts/Competition/Battle/PKCardContent.h"
#include "Scripts/Competition/Battle/PKdialog.h"
#include "Scripts/Competition/Battle/Sol_PkPerRoundCell.h"
#include "Scripts/UI/WindowMgr.h"

namespace Game {

class ChangeCharacterSkinCtr;

/// What a round of a battle waits for.
enum class EInPKStatus { None, WaitEnemyChooseCard, WaitPlayerChooseCard, Compare };

/// A card battle: the rivals above, the cards on the table, the player's hand below. It leads the battle from
/// the opening talk to the result; each step begins when the clip, flight or pop of the one before has ended.
class Window_PKGame : public WindowBase {
public:
    static Ref<Window_PKGame> Open();
    /// Behind the curtain a battle against the rival begins, in place of whatever pop led there.
    static void Fight(const LivePlatformAnchorData& rival);

    void PlayStartTalk();
    /// Called by the opening clip: "EnemyTalk", "PlayerTalk" and "TalkEnd".
    void OnPlayerTalk(const std::string& msg);

    // ---- the steps of a round
    bool CheckIsPlayerFirst() const;
    void CheckWhoFirst();
    void ChangeInPkStatus(EInPKStatus status);
    void CheckHaveOrtherNeedChooseCard();
    void EnemyChooseCard();
    void TryAIAutoChooseCard();
    void ResetPerRound();
    /// A card of the hand was tapped, or chosen for the player.
    void OnCardClick(PKCardContent& card, bool isAI);
    /// For developers: the battle is won or lost at once, as long as the player may still choose a card.
    void EndNow(EPKStatus result);
    /// Back to the platform. A battle that is not over has never been.
    void Btn_Close();

    Ref<Sol_PkPerRoundCell> GetNowRoundPlatform() const;
    Vec3 GetNowRoundPlatformPos() const;

    // ---- for guides
    /// A card of the hand can be picked and played.
    bool IsPlayersTurn() const { return inPkStatus == EInPKStatus::WaitPlayerChooseCard; }
    Ref<UIButton> UIBtn_Close, UIBtn_MakeSureCard;
    Ref<Node> Tran_Round;
    Ref<KKText> KKTxt_BattlePoint_Opponent, KKTxt_BattlePoint_Player;
    /// The player's hand.
    std::vector<Ref<PKCardContent>> pkCardContents;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;

    void ClearTable();
    void RefreshBaseInfoUI();
    void RefreshSelectCardInfoUI();
    void RefreshPkPlatformUI();
    void ShowAutoBattle();

    // ---- before the rounds
    void OpenPlatformSpin();
    void ChoosePlatformOver();
    void ShowPatchCard();
    void OnPlayerGetCard();

    void OpenRoundPop(bool isPlayerFirst);
    void OnRoundPopClosed();
    void OnInPkStatusChanged();
    Routine Compare();
    Routine ShowScore();
    Routine CheckShowRoundOrResult();

    PKCardContent& MakeCard(const PKCardInfo& card, bool isPlayer, Node& parent);
    /// Side by side, so that all can be read.
    void ArrangeHand();
    void PutBack();
    void OnMakeSureClick();
    void OnDisSelectClick();
    void OnAutoBattleClick();
    void OnCloseClick();
    /// Whether neither side has a card in this round.
    bool IsFirstChoice() const { return !nowSelect && !nowEnemySelect; }

    Ref<UIButton> UIBtn_DisSelect, UIBtn_AutoBattle;
    Ref<Node> Tran_SelectCardMask, KKTxt_TipChooseCard;
    Ref<KKText> KKTxt_Name_Opponent, KKTxt_Name_Player;
    /// Where the rival's card comes from, where a picked one waits, and the table.
    Ref<Node> Tran_Opponent, Tran_WaitCardPoint, Tran_LeftCardPoint, Tran_RightCardPoint;
    Ref<Node> Tran_CardContent, Tran_PerRoundContent, Tran_FanMiddle;
    /// Hidden ones that all are copied from.
    Ref<PKCardContent> pkCardContent;
    Ref<Sol_PkPerRoundCell> roundCell;
    Ref<ChangeCharacterSkinCtr> enemyChangeSkin, playerChangeSkin;
    Ref<PKdialog> pkdialogOpponent, pkdialogPlayer;
    Ref<Engine::Animator> windowPKGameAnim, compareAnim, autoBattleAnim;

    /// The player's picked card, and the rival's on the table.
    Ref<PKCardContent> nowSelect, nowEnemySelect;
    std::vector<Ref<Sol_PkPerRoundCell>> pkPerRoundCells;
    EInPKStatus inPkStatus = EInPKStatus::None;
    /// The picked card is played.
    bool isMakeSure = false;
    bool isLeaving = false;

    DESCRIBE_LATER(Window_PKGame, WindowBase)
    METHODS(Window_PKGame, OnPlayerTalk)
};

}  // namespace Game
