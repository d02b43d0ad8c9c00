/*
 * Teaches three stages, each begun by the mark of the one before: a contract with a platform, a
 * card battle, and the raising of a card. The finders in the unnamed namespace look their button
 * up at each call and give null while its popup is closed, so IClick can take them as callbacks.
 * Battle() is likewise asked again after the waits, since the window may have closed meanwhile.
 * Both guide classes run the same loop, and the lesson is left out if the other one is complete.
 */
#include "Scripts/Guide/Lessons/PlatformGuides.h"

#include <algorithm>
#include <optional>

#include "Scripts/Competition/Battle/Pop_PKdeal.h"
#include "Scripts/Competition/Battle/Pop_PKroundResult.h"
#include "Scripts/Competition/Battle/Window_PKGame.h"
#include "Scripts/Competition/FBtn_Platform.h"
#include "Scripts/Competition/Pop_MyPKCard.h"
#include "Scripts/Competition/Pop_Platform.h"
#include "Scripts/Competition/Pop_PlatformRanking.h"
#include "Scripts/Competition/Pop_RankUp.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Live/Pop_ProficiencyPropAdd.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(FourteenthGuide)
FOUND_BY_NAME(EleventhGuide)

namespace {

constexpr const char *Signed = "cguide_2004", *FirstCardPlayed = "cguide_2013", *Practised = "cguide_2020";

template <class Pop>
bool IsOpen() {
    return bool(PopMgr::Instance()->FindActive<Pop>());
}

// ---- what the hand points at

/// The best platform that would take the player.
Ref<UIButton> OpenPlatform() {
    auto pop = PopMgr::Instance()->FindActive<Pop_PlatformRanking>();
    // Goes down from the top and takes the first row that meets both conditions, so the best
    // platform is simply the highest such row in the list. A row without a Sol_Platform cell is
    // skipped.
    for (int row = 0; pop && row < pop->numberOfCellsInTableView(*pop->loopListView2); row++) {
        auto* platform = dynamic_cast<Sol_Platform*>(pop->loopListView2->CellOf(row));
        if (platform && platform->isMeetSignCond && platform->isMeetUnlockCond) return platform->UIBtn_Sign;
    }
    return nullptr;
}

Ref<UIButton> BestRival() {
    auto pop = PopMgr::Instance()->FindActive<Pop_Platform>();
    if (!pop) return nullptr;
    Sol_LivePlatformAnchors* best = nullptr;
    for (auto* cell : pop->TV_AnchoresRanking->Cells()) {
        auto* rival = dynamic_cast<Sol_LivePlatformAnchors*>(cell);
        // The lowest rank above 0 wins, whatever the order of the cells: of 0, 7 and 3 it is 3.
        if (rival && rival->IsRunning() && rival->rank > 0 && (!best || rival->rank < best->rank))
            best = rival;
    }
    return best ? best->UIBtn_PK : nullptr;
}

/// The first card that can still get better.
Ref<UIButton> CardToRaise() {
    auto pop = PopMgr::Instance()->FindActive<Pop_MyPKCard>();
    if (!pop) return nullptr;
    // A card at this value has nothing left to gain: if it is 100, a card with 100 is skipped and
    // one with 99 taken. Cards without userData are skipped too. The rows must be of the type
    // named in the cast, which throws on any other.
    const int64_t most = GameDataMgr::ProficiencyCfgs->GetMaxProficiencyValue();
    for (auto* row : pop->Group_PKGameCard->TV_CellContent->Cells())
        for (auto& card : dynamic_cast<Sol_PKCardHorizontalLayout&>(*row).pkGameCardCells)
            if (card->IsRunning() && card->userData && card->userData->Proficiency < most)
                return card->GetNode().GetBelow<UIButton>();
    return nullptr;
}

Ref<UIButton> WayToProficiency() {
    auto card = PopMgr::Instance()->FindActive<Pop_MyPKCardDetail>();
    return card ? card->ceUpJumpGroup->UIButtonGoUpProficiency : nullptr;
}

Ref<Window_PKGame> Battle() {
    auto window = WindowMgr::Instance()->Find<Window_PKGame>(EWindowName::Window_PKGame);
    // A window that is still found but no longer runs counts as no battle. The waits for the end
    // of the battle rely on that.
    return window && window->IsRunning() ? window : nullptr;
}

/// Of the kind that is strong in most first rounds, if there is one.
Ref<PKCardContent> CardToPlay() {
    auto battle = Battle();
    if (!battle || battle->pkCardContents.empty()) return nullptr;
    auto& hand = battle->pkCardContents;
    auto isForPC = [](auto& card) { return card->solPkDealCard->m_liveGameType == ELiveGameType::PC; };
    auto found = std::ranges::find_if(hand, isForPC);
    // Without a card for PC the first in the hand is played. The empty hand was turned away above,
    // so there is a front.
    return found == hand.end() ? hand.front() : *found;
}

}  // namespace

// ---- when

bool FourteenthGuide::CheckNeedStartGuide() {
    return IsUsable(OnMain<FBtn_Platform>()) && SystemUnlockHelper::CheckIsUnlock(SysID::ID_Platform);
}

Routine FourteenthGuide::OnStartGuide_Loop() {
    // The loop is inherited, so it asks which of the two guides it is running for, and then
    // whether the other is complete. The reports to Neighbours belong to FourteenthGuide alone,
    // and it sends them even when the lesson was left out.
    const bool isOld = _GuideGroupType() == GuideGroupType::EleventhGuide;
    if (!IsComplete(isOld ? GuideGroupType::FourteenthGuide : GuideGroupType::EleventhGuide)) {
        if (Mark().empty()) co_await ISign();
        if (Mark() == Signed) co_await IFight();
        if (Mark() == FirstCardPlayed) co_await IPractise();
    }
    if (!isOld) {
        Neighbours::OnLevel(22);
        Neighbours::OnMission_Fresh_Complete(SignWithPlatform);
        Neighbours::OnMission_Fresh_Start(ChatWithFriend);
    }
    SetNext();
}

Routine FourteenthGuide::IOpenPlatform(std::string_view row) {
    // A stage may follow the one before with the platform still open, or begin anew from the
    // rooms. Both work, as the click is asked for only when it is needed.
    if (IsOpen<Pop_Platform>()) co_return;
    co_await IClick(OnMain<FBtn_Platform>, row);
    co_await Seconds(0.3f);
}

// ---- a contract

Routine FourteenthGuide::ISign() {
    // A reference, so that the second test below sees what the click on the sign button has
    // changed.
    auto& contract = GameDataMgr::_LivePlatformUserData->CurSignPlatform;
    co_await IShowCharacterIfNeed("cguide_2001");
    PopMgr::Instance()->CloseAll();
    co_await IOpenPlatform("cguide_2002");
    if (contract.empty()) {
        co_await IClick(InPop<&Pop_Platform::UIBtn_SignPlatform>, "cguide_2003");
        co_await Seconds(0.3f);
        co_await IClick(OpenPlatform, Signed);
    }
    if (contract.empty()) co_return;
    Remember(Signed);
    // The mask is off while Pop_JoinPlatform is open, so that the player can deal with it himself,
    // and comes back before the next stage.
    GuideManager::SetMask(false);
    auto isCelebrated = [] { return !IsOpen<Pop_JoinPlatform>(); };
    co_await Until(isCelebrated);
    GuideManager::SetMask(true);
}

// ---- a battle

Routine FourteenthGuide::IFight() {
    co_await IShowCharacterIfNeed("cguide_2005");
    co_await IOpenPlatform("cguide_2002");
    co_await IClick(BestRival, "cguide_2006");
    auto hasBegun = [] { return bool(Battle()); };
    co_await IWaitFor(hasBegun);
    // Without a battle the stage ends here, before the day's count is touched and before any mark
    // is set.
    if (!hasBegun()) co_return;
    GameDataMgr::_DailyUserData->_DailyPKUserDataArgs.AddPKTimes(1);
    // Lives until IFight returns, so the close button stays hidden through all three parts of the
    // battle.
    const Hidden wayOut(&Battle()->UIBtn_Close->GetNode());
    co_await ITakeHand();
    co_await IPlayFirstCard();
    co_await IWaitForEndOfBattle();
}

Routine FourteenthGuide::ITakeHand() {
    {
        const Spectacle talk;
        // A battle that is gone ends the wait as well, or it would never end. The test after the
        // block tells the two cases apart.
        auto isDealt = [] { return !Battle() || IsUsable(InPop<&Pop_PKdeal::UIBtn_FreeGet>()); };
        co_await Until(isDealt);
    }
    if (!Battle()) co_return;
    {
        // Hidden only within this block, so that the player cannot skip the exchange of cards. The
        // last click of this routine needs the button back.
        const Hidden goOn(&InPop<&Pop_PKdeal::UIBtn_Continue>()->GetNode());
        const Ref<Node> rounds = Battle()->Tran_Round;
        SetHighlight(rounds, true, true);
        co_await IShowCharacterIfNeed("cguide_2007");
        SetHighlight(rounds, false, true);
        co_await IClick(InPop<&Pop_PKdeal::UIBtn_FreeGet>, "cguide_2008");
        const Spectacle exchange;
        // That UIBtn_ADGet can be used is taken as the sign that the new hand is there. The limit
        // lets the lesson go on if it does not come.
        auto isDealtAnew = [] { return IsUsable(InPop<&Pop_PKdeal::UIBtn_ADGet>()); };
        co_await IWaitFor(isDealtAnew, 5);
    }
    co_await IShowCharacterIfNeed("cguide_2009");
    co_await IClick(InPop<&Pop_PKdeal::UIBtn_Continue>, "cguide_2010");
}

Routine FourteenthGuide::IPlayFirstCard() {
    {
        const Spectacle entry;
        auto isReady = [] { return !Battle() || PKHelper::nowPkStatus == EPKStatus::InPK; };
        co_await Until(isReady);
    }
    if (!Battle()) co_return;
    // Kept in a list, so that the nodes put back after the words are the same two that were lit,
    // without another call of Battle().
    const std::vector<Ref<Node>> strengths{&Battle()->KKTxt_BattlePoint_Opponent->GetNode(),
                                           &Battle()->KKTxt_BattlePoint_Player->GetNode()};
    for (auto& strength : strengths) SetHighlight(strength, true, true);
    co_await IShowCharacterIfNeed("cguide_2011");
    for (auto& strength : strengths) SetHighlight(strength, false, true);
    {
        // The banner of the round goes by, and the rival may be first.
        const Spectacle round;
        // The turn alone is not enough: Pop_PKroundResult must have closed too. If the battle is
        // gone the wait ends as well, and CardToPlay then gives null.
        auto isPlayersTurn = [] {
            return !Battle() || (Battle()->IsPlayersTurn() && !IsOpen<Pop_PKroundResult>());
        };
        co_await Until(isPlayersTurn);
    }
    const auto card = CardToPlay();
    const Ref<UIButton> cardButton = card ? card->uiButton : nullptr;
    co_await IWaitUntilClickButton(cardButton, "cguide_2012");
    auto play = [] { return Battle() ? Battle()->UIBtn_MakeSureCard : nullptr; };
    co_await IClick(play, FirstCardPlayed);
    // Set right after the first card and not at the end of the battle. A guide broken off during
    // the fight goes on with IPractise and asks for no second battle.
    Remember(FirstCardPlayed);
    co_await IShowCharacterIfNeed("cguide_2014");
}

// The platform comes back behind the curtain; a change of ranks is shown once that has risen.
Routine FourteenthGuide::IWaitForEndOfBattle() {
    GuideManager::SetMask(false);
    auto isBack = [] { return !Battle() && !UITransitions::Instance()->IsPlay(); };
    co_await Until(isBack);
    // Asked at once, isRanked could be true because Pop_RankUp has not opened yet, and the wait
    // would be over before it began.
    co_await Seconds(0.1f);
    auto isRanked = [] { return !IsOpen<Pop_RankUp>(); };
    co_await Until(isRanked);
    GuideManager::SetMask(true);
}

// ---- a better card

Routine FourteenthGuide::IPractise() {
    co_await IShowCharacterIfNeed("cguide_2015");
    co_await IOpenPlatform("cguide_2016");
    // It may still be open when this stage begins, and would stand between the player and the
    // button for his cards.
    if (auto ranks = PopMgr::Instance()->FindActive<Pop_RankUp>()) ranks->Close();
    co_await IClick(InPop<&Pop_Platform::UIBtn_MyCard>, "cguide_2017");
    auto isThere = [] { return bool(CardToRaise()); };
    co_await IWaitFor(isThere);
    // CardToRaise gives null while the popup is missing, and also when no card can gain any more.
    // In both cases the stage ends without its mark.
    if (!isThere()) co_return;
    co_await IClick(CardToRaise, "cguide_2018");
    co_await Seconds(0.3f);
    co_await IClick(WayToProficiency, "cguide_2019");
    co_await Seconds(0.3f);
    co_await IClick(InPop<&Pop_ProficiencyPropAdd::UIBtn_Use>, Practised);
    Remember(Practised);
    co_await IShowCharacterIfNeed("cguide_2021");
}

}  // namespace Game
