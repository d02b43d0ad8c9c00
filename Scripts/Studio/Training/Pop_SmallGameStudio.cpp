/*
 * Runs a game of finding pairs among 18 cards, where each card turned costs one flip. Open resets
 * the state, draws the chests' goods and deals; OnCardTurned then pairs up the cards and CheckPair
 * judges them after a short wait. Every three pairs win a chest. The game ends when the table is
 * empty or the flips are used up: Settlement blocks input and, after a delay, OpenResultPop hands
 * over the winnings. Leaving early skips all that and brings nothing.
 */
#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Studio/Training/Pop_SmallGameStudioResult.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/Live/SmallGameTaskAwardCfg.h"
#include "Scripts/Tables/Live/SmallGameTaskCfg.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(Pop_SmallGameStudio)

using ExtendMethods::_ToLanguage;

namespace {

// Nine pairs at three to a chest make three chests at most; seven pairs make two, as the division
// drops the rest.
constexpr int32_t Pairs = 9, PairsPerChest = 3;

const SmallGameSettings& Settings() {
    return *GameDataMgr::GameSettings->m_SmallGameSettings;
}

}  // namespace

Ref<Pop_SmallGameStudio> Pop_SmallGameStudio::Open() {
    return PopMgr::Instance()->Open<Pop_SmallGameStudio>();
}

void Pop_SmallGameStudio::Init(const OpenData&) {
    ExtendMethods::SetOnClick(_UIBtn_Close, {this, &Pop_SmallGameStudio::OnUIBtn_CloseClick});
    ExtendMethods::SetOnClick(UIBtn_AddVim, {this, &Pop_SmallGameStudio::OpenAddVimPop});
    // Chest and bubble are matched by index, so AwardTips needs an entry for each button.
    for (size_t i = 0; i < UIBtn_Chests.size(); i++)
        ExtendMethods::SetOnClick(UIBtn_Chests[i], {AwardTips[i], &AwardArrowItem::Show});
}

void Pop_SmallGameStudio::Open(const OpenData& data) {
    PopBase::Open(data);
    isRunSettlement = isLeaving = false;
    curScore = 0;
    shownTrophys = 0;
    firstCard = nullptr;
    DrawAwards();
    Deal();
    RefreshScore();
    SetVim(Settings().StudioVim);
}

void Pop_SmallGameStudio::OnClosed() {
    PopBase::OnClosed();
    if (GameRootMgr::Instance) GameRootMgr::Instance->ResetCamera();
}

// The goods are drawn once and kept, so the bubbles and Winnings speak of the same ones. The award
// table counts from 1, so chest 0 asks for entry 1.
void Pop_SmallGameStudio::DrawAwards() {
    for (size_t i = 0; i < goodsItem.size(); i++) {
        goodsItem[i] = GameDataMgr::SmallGameTaskAwardCfg->GetAwards(int64_t(i) + 1);
        AwardTips[i]->SetData(goodsItem[i]);
    }
}

// Four pairs lie in each half of the table. The ninth is split between them.
void Pop_SmallGameStudio::Deal() {
    // The list is shuffled below, so this works on a copy and leaves the table's order alone.
    auto tasks = GameDataMgr::SmallGameTaskCfg->GetListCopy();
    if (tasks.size() < Pairs || _StudioCards.size() != 2 * Pairs)
        return Log::e(Format("培训游戏无法发牌: {0}个任务, {1}张牌", tasks.size(), _StudioCards.size()));
    EngineExtensions::RandomSortList(tasks);
    auto* split = tasks[8];
    // Takes four tasks from `first` on, puts each in twice and shuffles the eight cards. With 0
    // and 4 the two halves use tasks 0 to 7 and share none; task 8 is the split one.
    auto half = [&](size_t first) {
        std::vector<const SmallGameTaskCfgItem*> cards;
        for (size_t i = first; i < first + 4; i++) cards.insert(cards.end(), 2, tasks[i]);
        EngineExtensions::RandomSortList(cards);
        return cards;
    };
    auto cards = half(0), others = half(4);
    // One index serves both halves. With place 2 the split card lies at 2 in the first nine, and
    // the second nine are shuffled again while it lies at their 2, which would be card 11 of the
    // table.
    const auto place = Random::Range(0, 4);
    cards.insert(cards.begin() + place, split);
    others.push_back(split);
    // Never at the same place of both halves.
    do EngineExtensions::RandomSortList(others);
    while (others[size_t(place)] == split);
    cards.insert(cards.end(), others.begin(), others.end());

    for (size_t i = 0; i < cards.size(); i++) {
        // True when the same row already lies at an earlier index. Both cards of a pair point to
        // one table row, so comparing pointers is enough: a pair at 2 and 14 gives false, then
        // true.
        const bool isSecond =
            std::find(cards.begin(), cards.begin() + ptrdiff_t(i), cards[i]) != cards.begin() + ptrdiff_t(i);
        _StudioCards[i]->SetDate(*cards[i], {this, &Pop_SmallGameStudio::OnCardTurned}, isSecond);
    }
    cardsLeft = int32_t(cards.size());
}

// ---- the game

void Pop_SmallGameStudio::OnCardTurned(StudioCard& card) {
    if (curVim <= 0) return;
    SetVim(curVim - 1);
    // The exchange empties firstCard at once, so a card turned during the wait in CheckPair begins
    // a new pair. When the second card takes the last flip, nothing settles here; CheckPair still
    // judges the pair and reaches CheckEnd afterwards.
    if (auto first = std::exchange(firstCard, nullptr)) {
        StartRoutine(CheckPair(first, &card));
        return;
    }
    firstCard = &card;
    // Nothing is left to turn up a second one.
    if (curVim <= 0) Settlement();
}

Routine Pop_SmallGameStudio::CheckPair(Ref<StudioCard> one, Ref<StudioCard> other) {
    co_await Seconds(0.4f);
    if (one->ID_cfg == other->ID_cfg) {
        curScore++;
        MAudioMgr::Instance()->PlaySound("SoundEffect_AnswerCorrect");
        // Only one of the two cards carries the callback. With both, OnPairFound would run twice
        // and take four cards off the count for one pair.
        one->MatchSuc({this, [this, one, other] { OnPairFound(one, other); }});
        other->MatchSuc({});
    } else {
        one->MatchFial({this, &Pop_SmallGameStudio::CheckEnd});
        other->MatchFial({});
    }
}

void Pop_SmallGameStudio::OnPairFound(const Ref<StudioCard>& one, const Ref<StudioCard>& other) {
    for (auto& card : {one, other}) card->GetNode().SetActive(false);
    cardsLeft -= 2;
    RefreshScore();
    // Catches up with the score instead of adding one, as curScore rises before the animation ends
    // and may be ahead. At score 5 one trophy has played, at 6 the second follows.
    for (; shownTrophys < size_t(curScore / PairsPerChest); shownTrophys++)
        Animator_Trophys.at(shownTrophys)->Play("Trophy_Animation_Update");
    CheckEnd();
}

void Pop_SmallGameStudio::CheckEnd() {
    if (cardsLeft <= 0 || curVim <= 0) Settlement();
}

void Pop_SmallGameStudio::RefreshScore() {
    // The cast keeps the fraction; 3 of 9 as whole numbers would give 0.
    Score->SetProgress(float(curScore) / Pairs, ToText(curScore));
}

void Pop_SmallGameStudio::SetVim(int64_t flips) {
    curVim = flips;
    KKTxt_Vim->SetText(ToText(flips));
    // Flips added later lift the block again.
    BlockClick->SetActive(flips <= 0);
}

// ---- more flips

void Pop_SmallGameStudio::OpenAddVimPop() {
    if (curVim <= 0 || IsOver()) return;
    const int64_t flips = Settings().StudioAdAdd;
    offer = OfferAd({.label = "培训补充翻牌次数",
                     .title = "StaffGame_UI_1002",
                     .tip = Format(_ToLanguage("StaffGame_UI_1003"), flips),
                     .button = "StaffGame_Button_1001",
                     .illustration = "AddPKChance_Illustration",
                     .pay =
                         [self = Ref(this), flips] {
                             // The reward may arrive when the pop is gone or the game is over, and
                             // must not bring flips then. `flips` is captured by value, so the
                             // gain equals what the tip promised.
                             if (!self || self->IsOver()) return;
                             self->SetVim(self->curVim + flips);
                             UIMgr::ShowMessageCenter(Format(_ToLanguage("翻牌次数+{0}"), flips));
                         },
                     .onClose = {this, &Pop_SmallGameStudio::OnOfferClosed}});
}

void Pop_SmallGameStudio::OnOfferClosed() {
    if (curVim <= 0 && !IsOver()) OpenResultPop();
}

// ---- the ways out

void Pop_SmallGameStudio::OnUIBtn_CloseClick() {
    if (curVim <= 0 || IsOver()) return;
    question = Pop_Warning::AskToLeave("StaffGame_UI_1004", {this, &Pop_SmallGameStudio::Leave});
}

void Pop_SmallGameStudio::Leave() {
    // The question can be answered after the game has ended, so this is asked again here.
    if (IsOver()) return;
    isLeaving = true;
    UITransitions::Instance()->Change({this, &Pop_SmallGameStudio::Close});
    MStatistics::OnTaskAllocAwardResult("退出");
}

void Pop_SmallGameStudio::Settlement() {
    if (IsOver()) return;
    // Set before the offer is closed: that close leads to OnOfferClosed, where only IsOver keeps
    // the result from opening at once, ahead of the delayed one.
    isRunSettlement = true;
    if (question) question->Close();
    if (offer) offer->Close();
    BlockClick->SetActive(true);
    UIMgr::ShowMessageCenter("GameOver_Tip_1001");
    DelayCallAction::Instance()->DelayAction(1.5f, {this, &Pop_SmallGameStudio::OpenResultPop});
}

void Pop_SmallGameStudio::TestPop(int32_t score) {
    curScore = score;
    OpenResultPop();
}

void Pop_SmallGameStudio::OpenResultPop() {
    // Set here too, since OnOfferClosed and TestPop come here without Settlement.
    isRunSettlement = true;
    const auto awards = Winnings();
    const int32_t chests = curScore / PairsPerChest;
    // Fewer than three pairs win no chest, so the pop closes without a result. The reports and the
    // broadcast go out either way, and the first report counts kinds of goods after merging, not
    // pieces.
    if (chests > 0)
        Pop_SmallGameStudioResult::Open()
            ->SetData(awards, curScore)
            ->SetOnCloseCallBack({this, &Pop_SmallGameStudio::Close});
    else
        UITransitions::Instance()->Change({this, &Pop_SmallGameStudio::Close});
    MStatistics::OnTaskAllocAwardResult(ToText(awards.size()));
    MStatistics::OnTaskAllocBoxAwardResult(ToText(chests));
    MEventCentre::Broadcast(MEventType::SmallGameStudioComplete, OnGeneralArgs{});
}

// Goods of the same id from several chests are added up. With 2 of A in the first chest, and 3 of
// A and 1 of B in the second, a score of 7 gives 5 of A and 1 of B. The counts grow in copies, so
// goodsItem stays as drawn.
std::vector<GoodsItem> Pop_SmallGameStudio::Winnings() const {
    std::vector<GoodsItem> all;
    for (size_t i = 0; i < goodsItem.size() && int32_t(i) < curScore / PairsPerChest; i++)
        for (auto& goods : goodsItem[i]) {
            auto same = std::ranges::find(all, goods.GoodsID, &GoodsItem::GoodsID);
            if (same == all.end())
                all.push_back(goods);
            else
                same->GoodsCount += goods.GoodsCount;
        }
    return all;
}

}  // namespace Game
