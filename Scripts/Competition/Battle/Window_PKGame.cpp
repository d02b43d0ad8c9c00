/*
 * Runs a battle from the first words to the way out. After the talk come two pops, the draw of the
 * platforms and the deal, and then OnPlayerGetCard lays out the hand. From there inPkStatus drives
 * each round: ChangeInPkStatus starts what a status calls for, CheckHaveOrtherNeedChooseCard
 * passes the turn on or starts Compare, and ResetPerRound leads through the round pop to the next
 * turn. PKHelper keeps the rounds and results, while the window keeps the views in pkCardContents,
 * nowSelect and nowEnemySelect.
 */
#include "Scripts/Competition/Battle/Window_PKGame.h"

#include <algorithm>

#include "Scripts/Competition/Battle/Pop_PKChoosePlatform.h"
#include "Scripts/Competition/Battle/Pop_PKdeal.h"
#include "Scripts/Competition/Battle/Pop_PKroundResult.h"
#include "Scripts/Competition/Pop_Platform.h"
#include "Scripts/Competition/Pop_RankUp.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/PKTalkCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_Warning.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(Window_PKGame)

DESCRIBED(Window_PKGame, WindowBase, UIBtn_Close, UIBtn_MakeSureCard, Tran_Round, KKTxt_BattlePoint_Opponent,
          KKTxt_BattlePoint_Player, UIBtn_DisSelect, UIBtn_AutoBattle, Tran_SelectCardMask,
          KKTxt_TipChooseCard, KKTxt_Name_Opponent, KKTxt_Name_Player, Tran_Opponent, Tran_WaitCardPoint,
          Tran_LeftCardPoint, Tran_RightCardPoint, Tran_CardContent, Tran_PerRoundContent, Tran_FanMiddle,
          pkCardContent, roundCell, enemyChangeSkin, playerChangeSkin, pkdialogOpponent, pkdialogPlayer,
          windowPKGameAnim, compareAnim, autoBattleAnim)

using Engine::Tween;
using ExtendMethods::_ToLanguage;

namespace {

/// The battle is over, and paid.
bool IsSettled() {
    return PKHelper::nowPkStatus == EPKStatus::Win || PKHelper::nowPkStatus == EPKStatus::Lose;
}

std::string StrengthText(bool isPlayer) {
    // Outside InPK both strength texts are emptied.
    if (PKHelper::nowPkStatus != EPKStatus::InPK) return "";
    int64_t min, max;
    PKHelper::GetCurRoundMaxOrMinCE(isPlayer, min, max);
    return Format(_ToLanguage("当前战斗力区间：{0}-{1}"), min, max);
}

}  // namespace

// ---- coming and going

Ref<Window_PKGame> Window_PKGame::Open() {
    return WindowMgr::Instance()->Open<Window_PKGame>(EWindowName::Window_PKGame);
}

void Window_PKGame::Fight(const LivePlatformAnchorData& rival) {
    // The rival is captured by value, because the callback may run after the caller's reference
    // has gone.
    UITransitions::Instance()->Play([rival] {
        GameRootMgr::Instance->MoveCameraOutside();
        // Comes before Open, which dresses the enemy from PKHelper::enemyData.
        PKHelper::StartPK(rival);
        auto window = Open();
        PopMgr::Instance()->CloseAll();
        UITransitions::Instance()->Hide({window, &Window_PKGame::PlayStartTalk});
    });
}

void Window_PKGame::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Window_PKGame::OnCloseClick});
    ExtendMethods::SetOnClick(UIBtn_MakeSureCard, {this, &Window_PKGame::OnMakeSureClick});
    ExtendMethods::SetOnClick(UIBtn_DisSelect, {this, &Window_PKGame::OnDisSelectClick});
    ExtendMethods::SetOnClick(UIBtn_AutoBattle, {this, &Window_PKGame::OnAutoBattleClick});
    // This card and the round cell below are patterns to clone. They stay hidden, and the copies
    // are switched on.
    pkCardContent->SetActive(false);
    roundCell->SetActive(false);
}

// Every battle begins with an empty table, whatever the last one has left there.
void Window_PKGame::Open(const OpenData&) {
    MAudioMgr::Instance()->PlayBGM("BGM_PKGame");
    // Btn_Close leaves this set, and while it is set no card can be picked and the window cannot
    // be left.
    isLeaving = false;
    ClearTable();
    ShowAutoBattle();
    enemyChangeSkin->Equip(PKHelper::enemyData.CostumeIDs);
    playerChangeSkin->EquipNow();
}

void Window_PKGame::OnClosed() {
    ClearTable();
    MAudioMgr::Instance()->PlayBGM("BGM_InGame");
    if (GameRootMgr::Instance) GameRootMgr::Instance->ResetCamera();
    // A battle left without a win or a loss is reported here, while the status still tells so.
    if (!IsSettled()) PKHelper::ReportResult("退出");
}

void Window_PKGame::ClearTable() {
    // Comes first, because Compare and ShowScore go on using the two chosen cards after their
    // pauses, and these are destroyed below.
    StopRoutines();
    TimerMgr::Instance().Destroy("PKEnemyChooseCardOver");
    for (auto& card : pkCardContents)
        if (card) card->GetNode().Destroy();
    pkCardContents.clear();
    // The enemy's card is never in pkCardContents, and the player's is taken out of it by Compare,
    // so both have to be removed here.
    for (auto* card : {&nowSelect, &nowEnemySelect}) {
        if (*card) (*card)->GetNode().Destroy();
        *card = nullptr;
    }
    // Set directly, not through ChangeInPkStatus, so that clearing the table starts no reaction.
    inPkStatus = EInPKStatus::None;
    isMakeSure = false;
    for (auto& bubble : {pkdialogOpponent, pkdialogPlayer}) bubble->SetActive(false);
}

void Window_PKGame::OnCloseClick() {
    // Leaving is offered only on the player's turn, when neither the enemy's card nor a comparison
    // is on its way.
    if (inPkStatus != EInPKStatus::WaitPlayerChooseCard || isLeaving) return;
    Pop_Warning::AskToLeave("PK_UI_1014", {this, &Window_PKGame::Btn_Close});
}

void Window_PKGame::Btn_Close() {
    // Only the first call starts the way out. Both the warning and the closing of the result pop
    // can lead here.
    if (std::exchange(isLeaving, true)) return;
    UITransitions::Instance()->Play([] {
        WindowMgr::Instance()->Close(EWindowName::Window_PKGame);
        Window_Main::Open();
        Pop_Platform::Open();
        UITransitions::Instance()->Hide([] {
            if (PKHelper::pkLastRank < PKHelper::pkPreRank) Pop_RankUp::Open(false);
        });
    });
}

// ---- what it shows

void Window_PKGame::RefreshUI(const OpenData&) {
    RefreshBaseInfoUI();
    RefreshSelectCardInfoUI();
    RefreshPkPlatformUI();
}

void Window_PKGame::RefreshBaseInfoUI() {
    KKTxt_Name_Opponent->SetText(PKHelper::enemyData.Name);
    KKTxt_Name_Player->SetText(GameDataMgr::_CharacterUserData->Name);
    KKTxt_BattlePoint_Opponent->SetText(StrengthText(false));
    KKTxt_BattlePoint_Player->SetText(StrengthText(true));
}

void Window_PKGame::RefreshSelectCardInfoUI() {
    // On the player's turn either the two buttons or the hint shows, depending on whether a card
    // is picked. On other turns none of them does.
    const bool isPlayersTurn = inPkStatus == EInPKStatus::WaitPlayerChooseCard;
    Tran_SelectCardMask->SetActive(nowSelect || inPkStatus == EInPKStatus::Compare);
    UIBtn_MakeSureCard->SetActive(nowSelect && isPlayersTurn);
    UIBtn_DisSelect->SetActive(bool(nowSelect) && isPlayersTurn);
    KKTxt_TipChooseCard->SetActive(!nowSelect && isPlayersTurn);
}

void Window_PKGame::RefreshPkPlatformUI() {
    auto& rounds = PKHelper::perRoundInfos;
    // Cells are kept from battle to battle and only added when too few. Five cells for three
    // rounds leave the last two switched off.
    while (pkPerRoundCells.size() < rounds.size())
        pkPerRoundCells.push_back(
            roundCell->GetNode().Clone(*Tran_PerRoundContent).Get<Sol_PkPerRoundCell>());
    for (size_t i = 0; i < pkPerRoundCells.size(); i++) {
        pkPerRoundCells[i]->SetActive(i < rounds.size());
        if (i < rounds.size()) pkPerRoundCells[i]->InitData(rounds[i]);
    }
}

Ref<Sol_PkPerRoundCell> Window_PKGame::GetNowRoundPlatform() const {
    for (auto& cell : pkPerRoundCells)
        if (PKHelper::curRoundInfo && cell->perRoundInfo.round == PKHelper::curRoundInfo->round) return cell;
    return nullptr;
}

Vec3 Window_PKGame::GetNowRoundPlatformPos() const {
    auto cell = GetNowRoundPlatform();
    return cell ? cell->GetNode().WorldPosition() : Vec3{};
}

// ---- before the rounds: talk, the kinds of games, a hand

void Window_PKGame::PlayStartTalk() {
    windowPKGameAnim->Play("PK_Main_Start", 0.f);
}

void Window_PKGame::OnPlayerTalk(const std::string& msg) {
    // "TalkEnd" goes on to the draw, "EnemyTalk" lets the rival speak, and any other message the
    // player.
    if (msg == "TalkEnd") return OpenPlatformSpin();
    const std::string words = GameDataMgr::PKTalkCfgs->RandomGetAStartTalk();
    if (words.empty()) return;
    const bool isEnemy = msg == "EnemyTalk";
    pkdialogOpponent->SetActive(isEnemy);
    pkdialogPlayer->SetActive(!isEnemy);
    if (isEnemy)
        pkdialogOpponent->SetLeftTxt(words)->Play("PK_Dialog_Opponent_Start");
    else
        pkdialogPlayer->SetRightTxt(words)->Play("PK_Dialog_Player_Start");
}

void Window_PKGame::OpenPlatformSpin() {
    if (pkdialogOpponent->IsRunning()) pkdialogOpponent->Play("PK_Dialog_Opponent_Exit");
    if (pkdialogPlayer->IsRunning()) pkdialogPlayer->Play("PK_Dialog_Player_Exit");
    std::vector<Vec3> places;
    // Takes it for granted that RefreshPkPlatformUI has already made a cell for each round.
    for (size_t i = 0; i < PKHelper::perRoundInfos.size(); i++)
        places.push_back(pkPerRoundCells[i]->GetNode().WorldPosition());
    // The choose callback comes first, as Spin calls it before it closes the pop. So the cells
    // show their kinds before the deal opens.
    Pop_PKChoosePlatform::Open()
        ->SetPopPlatformFlyToTargets(std::move(places))
        ->SetChooseCallBack({this, &Window_PKGame::ChoosePlatformOver})
        ->SetCloseCallBack({this, &Window_PKGame::ShowPatchCard});
}

void Window_PKGame::ChoosePlatformOver() {
    // The status changes first, because the cells read it to decide whether to show their icons.
    PKHelper::ChangePKStatus(EPKStatus::ChooseCardOver);
    RefreshPkPlatformUI();
}

void Window_PKGame::ShowPatchCard() {
    PKHelper::ChangePKStatus(EPKStatus::PatchCard);
    if (auto pop = PopMgr::Instance()->Open<Pop_PKdeal>(false))
        pop->SetCloseCallBack({this, &Window_PKGame::OnPlayerGetCard});
}

void Window_PKGame::OnPlayerGetCard() {
    // Set before anything is drawn: the strength texts, the round cells and the numbers on the
    // cards all depend on InPK.
    PKHelper::ChangePKStatus(EPKStatus::InPK);
    RefreshUI({});
    for (auto& card : pkCardContents) card->GetNode().Destroy();
    pkCardContents.clear();
    for (auto& card : PKHelper::playerPKCards) {
        PKCardContent& view = MakeCard(card, true, *Tran_CardContent);
        view.rotateTarget = Tran_FanMiddle;
        view.SetOnClick({this, &Window_PKGame::OnCardClick});
        pkCardContents.push_back(&view);
    }
    ArrangeHand();
    windowPKGameAnim->Play("PK_Main_HandCardsShow", 0.f);
    // No turn has begun yet. Closing this pop starts it through OnRoundPopClosed.
    OpenRoundPop(CheckIsPlayerFirst());
}

PKCardContent& Window_PKGame::MakeCard(const PKCardInfo& card, bool isPlayer, Node& parent) {
    Node& copy = pkCardContent->GetNode().Clone(parent);
    copy.SetLocalPosition({});
    copy.SetActive(true);
    auto& view = *copy.Get<PKCardContent>();
    view.Init(card, isPlayer);
    return view;
}

void Window_PKGame::ArrangeHand() {
    constexpr float HandWidth = 600, CardWidth = 170;
    const auto count = float(pkCardContents.size());
    // Three cards stand 170 apart, at -170, 0 and 170, in full size. Five have to share 600, so
    // they stand 120 apart from -240 to 240, with a size of 120 / 170, about 0.71. For an empty
    // hand the loop does not run.
    const float step = std::min(CardWidth, HandWidth / count);
    for (size_t i = 0; i < pkCardContents.size(); i++) {
        Tween::LocalX(pkCardContents[i]->GetNode(), (float(i) - (count - 1) / 2) * step, 0.25f);
        pkCardContents[i]->SetSizeInHand(step / CardWidth);
    }
}

// ---- who chooses

void Window_PKGame::OpenRoundPop(bool isPlayerFirst) {
    auto pop = PopMgr::Instance()->Open<Pop_PKroundResult>(Common_StringArgs{isPlayerFirst ? "1" : "0"});
    if (pop) pop->SetOnClose({this, &Window_PKGame::OnRoundPopClosed});
}

void Window_PKGame::OnRoundPopClosed() {
    // Asks for the status as it is now, not as it was when the pop opened. After a retry
    // PKHelper::Restart has already run.
    if (IsSettled()) return Btn_Close();
    if (PKHelper::nowPkStatus == EPKStatus::InPK) CheckWhoFirst();
}

// Who won the last round; else the stronger hand.
bool Window_PKGame::CheckIsPlayerFirst() const {
    auto* current = PKHelper::curRoundInfo;
    // In round 2 this is the result of entry 1: above 0 the player won, below 0 the rival. The
    // first round and a draw give 0 and go on to the total strengths, where a tie lets the player
    // begin.
    const int32_t last =
        current && current->round > 0 ? PKHelper::perRoundInfos[size_t(current->round - 1)].result : 0;
    if (last != 0) return last > 0;
    return PKHelper::GetCurRoundTotalCEValue(true) >= PKHelper::GetCurRoundTotalCEValue(false);
}

void Window_PKGame::CheckWhoFirst() {
    ChangeInPkStatus(CheckIsPlayerFirst() ? EInPKStatus::WaitPlayerChooseCard
                                          : EInPKStatus::WaitEnemyChooseCard);
}

void Window_PKGame::ChangeInPkStatus(EInPKStatus status) {
    // The new status is stored before the reaction, because the reaction may change it again:
    // automatic play chooses at once and passes the turn on from inside this call. The same status
    // twice starts nothing.
    if (std::exchange(inPkStatus, status) != status) OnInPkStatusChanged();
}

void Window_PKGame::OnInPkStatusChanged() {
    if (inPkStatus == EInPKStatus::WaitPlayerChooseCard) isMakeSure = false;
    RefreshSelectCardInfoUI();
    switch (inPkStatus) {
        case EInPKStatus::WaitEnemyChooseCard:
            return EnemyChooseCard();
        case EInPKStatus::WaitPlayerChooseCard:
            return TryAIAutoChooseCard();
        case EInPKStatus::Compare:
            // ClearTable can stop this routine at any of its pauses.
            StartRoutine(Compare());
            return;
        case EInPKStatus::None:;
    }
}

// Decides who is next once a side has chosen. With both cards down they are compared; otherwise,
// unless the choice is still the first, the side without a card gets the turn.
void Window_PKGame::CheckHaveOrtherNeedChooseCard() {
    if (nowSelect && nowEnemySelect) return ChangeInPkStatus(EInPKStatus::Compare);
    if (IsFirstChoice()) return CheckWhoFirst();
    ChangeInPkStatus(nowSelect ? EInPKStatus::WaitEnemyChooseCard : EInPKStatus::WaitPlayerChooseCard);
}

void Window_PKGame::EnemyChooseCard() {
    PKHelper::EnemyChooseCard(IsFirstChoice());
    if (!PKHelper::enemyCurRoundCard) return;
    PKCardContent& card = MakeCard(*PKHelper::enemyCurRoundCard, false, *Tran_Opponent);
    // Stored before the card moves, since the callback at the end of the tween uses it and
    // ClearTable must find it.
    nowEnemySelect = &card;
    card.SetRotateToTarget(false);
    card.solPkDealCard->Play("PK_Card_Back_Idle");
    card.GetNode().SetLocalScale(0.7f);
    Tween::LocalY(card.GetNode(), -175, 0.25f)
        .OnComplete(
            {this, [this] {
                 nowEnemySelect->ChooseWithRight({this, &Window_PKGame::CheckHaveOrtherNeedChooseCard});
             }});
}

// ---- the player's choice

void Window_PKGame::PutBack() {
    nowSelect->DisSelect();
    nowSelect = nullptr;
}

void Window_PKGame::OnCardClick(PKCardContent& card, bool isAI) {
    // While the game plays by itself, only its own choice passes. Cards can be picked on the
    // player's turn alone, so a card in nowSelect during the enemy's turn is one already played.
    if ((PKHelper::isAuto && !isAI) || inPkStatus != EInPKStatus::WaitPlayerChooseCard || isLeaving) return;
    // Read before PutBack, which may change it for this very card. Clicking the picked card only
    // returns it, while clicking another one swaps the two.
    const bool isPicked = card.pkCardStatus != EPKCardStatus::InHandle;
    if (nowSelect) PutBack();
    if (!isPicked) {
        nowSelect = &card;
        card.Select(*Tran_WaitCardPoint);
    }
    RefreshSelectCardInfoUI();
}

void Window_PKGame::OnMakeSureClick() {
    if (!nowSelect || inPkStatus != EInPKStatus::WaitPlayerChooseCard) return;
    isMakeSure = true;
    // Until this call a pick can still be changed; from here the turn passes on.
    CheckHaveOrtherNeedChooseCard();
}

void Window_PKGame::OnDisSelectClick() {
    if (isMakeSure || PKHelper::isAuto || !nowSelect) return;
    if (nowSelect->pkCardStatus == EPKCardStatus::Select) PutBack();
    RefreshSelectCardInfoUI();
}

void Window_PKGame::TryAIAutoChooseCard() {
    if (!PKHelper::isAuto || isLeaving) return;
    // A card that the player picked before must not count as played.
    if (nowSelect) PutBack();
    auto chosen = PKHelper::ChooseCard(true, IsFirstChoice());
    // Goes through a copy, because playing the card can start Compare, which erases from
    // pkCardContents.
    for (auto& view : std::vector(pkCardContents))
        if (chosen && view->solPkDealCard->pkCardInfo == chosen) {
            // Marked as the game's own choice, or OnCardClick would refuse it while isAuto is set.
            OnCardClick(*view, true);
            return CheckHaveOrtherNeedChooseCard();
        }
}

void Window_PKGame::OnAutoBattleClick() {
    PKHelper::isAuto = !PKHelper::isAuto;
    ShowAutoBattle();
    // Switched on in the middle of the player's turn, it has to choose here, since no change of
    // status will come to do it.
    if (PKHelper::isAuto && inPkStatus == EInPKStatus::WaitPlayerChooseCard) TryAIAutoChooseCard();
}

void Window_PKGame::ShowAutoBattle() {
    autoBattleAnim->Play(PKHelper::isAuto ? "Platformicon_AutoBattleButton_Animation_True"
                                          : "Platformicon_AutoBattleButton_Animation_False");
}

// ---- the end of a round

Routine Window_PKGame::Compare() {
    nowEnemySelect->CompareWithRight(*Tran_RightCardPoint);
    nowSelect->CompareWithLeft(*Tran_LeftCardPoint);
    // Taken out before ArrangeHand, so that the remaining cards close the gap. From now on only
    // nowSelect leads to the played card.
    std::erase(pkCardContents, nowSelect);
    ArrangeHand();
    // Just longer than the quarter second in which the hand closes up.
    co_await Seconds(0.26f);
    // Has to run before ShowScore, which reads the result from the current round.
    PKHelper::CompareCard(*nowSelect->solPkDealCard->pkCardInfo, *nowEnemySelect->solPkDealCard->pkCardInfo);
    co_await ShowScore();
    ResetPerRound();
}

Routine Window_PKGame::ShowScore() {
    const int32_t result = PKHelper::curRoundInfo->result;
    compareAnim->Play(result > 0   ? "CardVersus_LeftCardPlayerWin"
                      : result < 0 ? "CardVersus_RightCardPlayerWin"
                                   : "CardVersus_BothCardWin",
                      0.f);
    co_await Seconds(0.7f);
    std::vector<Ref<PKCardContent>> winners;
    auto show = [&](const Ref<PKCardContent>& card, bool isWinner) {
        card->solPkDealCard->Play(isWinner ? "PK_Card_Win" : "PK_Card_Lose");
        isWinner ? card->SetWinColor() : card->SetLoseColor();
        if (isWinner) winners.push_back(card);
    };
    // A draw has a result of 0 and makes winners of both cards, so both fly to the round. It also
    // gets the sound of a right answer.
    show(nowSelect, result >= 0);
    show(nowEnemySelect, result <= 0);
    MAudioMgr::Instance()->PlaySound(result < 0 ? "SoundEffect_AnswerWrong" : "SoundEffect_AnswerCorrect");
    co_await Seconds(1.1f);
    for (auto& card : winners) card->FlyToGetScore(GetNowRoundPlatformPos());
    co_await Seconds(0.51f);
    // Waits until the winners have flown, and comes before StartNextRound: a cell plays the clip
    // of its result only while its round is the current one.
    RefreshPkPlatformUI();
    for (auto* card : {&nowSelect, &nowEnemySelect}) {
        (*card)->GetNode().Destroy();
        *card = nullptr;
    }
    // Takes the mask away and keeps cards from being picked until the round pop has closed.
    ChangeInPkStatus(EInPKStatus::None);
    co_await Seconds(0.5f);
}

void Window_PKGame::ResetPerRound() {
    // Everything that shows the old round must be done by now, as curRoundInfo is about to move
    // on.
    PKHelper::StartNextRound();
    StartRoutine(CheckShowRoundOrResult());
}

void Window_PKGame::EndNow(EPKStatus result) {
    // Only on the player's turn, so that no comparison is running that would settle the round as
    // well.
    if (inPkStatus != EInPKStatus::WaitPlayerChooseCard || isLeaving) return;
    // Comes first, so that no card can be picked while the result is on its way.
    ChangeInPkStatus(EInPKStatus::None);
    PKHelper::ChangePKStatus(result);
    PKHelper::StartNextRound();
    PKHelper::CompletePK();
    StartRoutine(CheckShowRoundOrResult());
}

Routine Window_PKGame::CheckShowRoundOrResult() {
    const bool isFighting = PKHelper::nowPkStatus == EPKStatus::InPK;
    // The current round is looked at only while the battle goes on. A hidden round uncovers its
    // kind for a second before anything else is refreshed.
    if (isFighting && PKHelper::curRoundInfo->isHide) {
        GetNowRoundPlatform()->PlayKonwAnim();
        co_await Seconds(1);
    }
    // Strengths depend on the new round, so they are renewed after the uncovering and do not give
    // its kind away early.
    for (auto& card : pkCardContents) card->RefreshCE();
    if (isFighting) RefreshPkPlatformUI();
    RefreshBaseInfoUI();
    // Once the battle is over nobody moves first, and the pop shows the result according to the
    // status.
    OpenRoundPop(isFighting && CheckIsPlayerFirst());
}

}  // namespace Game
