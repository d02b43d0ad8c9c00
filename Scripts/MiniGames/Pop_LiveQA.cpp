/*
 * Runs a quiz in three phases: the player picks five of six viewers, answers the questions and
 * collects an award. The phase is not stored but read from LiveAQGameDataArgs: fewer than five
 * picks means choosing, a question without an answer means asking, and otherwise the result is
 * due. Pop_LiveQA plays a clip for each phase, and clips call back into RefreshAnswerUI and
 * StartNextAQ to move on. Group_Dialog_Answer shuffles the options, shows them and hands the
 * chosen one back through a delegate.
 */
#include "Scripts/MiniGames/Pop_LiveQA.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/People/NickNameCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Group_Dialog_Answer)
FOUND_BY_NAME(Pop_LiveQA)

using ExtendMethods::_ToLanguage;

DESCRIBED(Pop_LiveQA, InteractGamePop, fansUIBtn, fansAnim, fansChangeSkinCtrs, fansNameTxt,
          KKTxt_AudienceSelect, KKTxt_Title_Question, KKTxt_Question, askerName, Group_Dialog_Answer,
          askerSkin, changeCharacterSkinCtr, animCtrl, fansAnimCtrl)

// ---- the quiz

LiveAQGameDataArgs::LiveAQGameDataArgs() {
    constexpr int32_t QuestionsCount = 5;
    // Both lists grow together, so an index from 0 to 5 means the same viewer in each of them, and
    // in selectFans too.
    for (size_t i = 0; i < FansCount; i++) {
        fansName.push_back(GameDataMgr::NickNameCfgs->RandomName());
        fansHead.push_back(GameDataMgr::CostumeCfgs->RandomGetASuitOfCostume(true));
    }
    auto& table = *GameDataMgr::LiveFansQACfgs;
    for (auto* question :
         dev_QA_Status ? RowsFrom(table.GetListCopy(), targetOrder) : table.RandomGetACfg(QuestionsCount))
        selectQuest.push_back({int32_t(selectQuest.size()) + 1, question});
}

bool LiveAQGameDataArgs::SelectAFans(int32_t index) {
    // Without repeats the size of selectFans is the number of different viewers, which IsChoosing
    // relies on.
    if (std::ranges::count(selectFans, index)) return false;
    selectFans.push_back(index);
    return true;
}

PerAQStatus* LiveAQGameDataArgs::GetNowQA() {
    auto next = std::ranges::find(selectQuest, false, &PerAQStatus::isAnswer);
    return next == selectQuest.end() ? nullptr : &*next;
}

float LiveAQGameDataArgs::Score() const {
    return ShareOf(selectQuest, &PerAQStatus::isCorrect);
}

// ---- the answers

void Group_Dialog_Answer::Created() {
    // The index is captured by value, so each button keeps its own. The same index leads to its
    // text, frame and mark.
    for (size_t i = 0; i < choices.size(); i++)
        ExtendMethods::SetOnClick(choices[i], {this, [this, i] { SelectOption(i, &choices[i]->GetNode()); }});
}

void Group_Dialog_Answer::InitData(PerAQStatus& status, OnSelectoption onSelect) {
    // Only the address is kept, so the status must outlive its use here. It lies in selectQuest of
    // the running game.
    perAqStatus = &status;
    onSelectoption = std::move(onSelect);
    for (auto& choice : choices) choice->SetMeaning(status.aqCfg->ID);
    options = status.aqCfg->Options;
    // Shuffles the dialog's own copy, and the table keeps its order.
    EngineExtensions::RandomSortList(options);
    // Points into options, whose contents were just replaced, so the old choice must go before
    // RefreshUI compares addresses.
    answer = nullptr;
    RefreshUI();
}

void Group_Dialog_Answer::RefreshUI() {
    // Every button reads the option at its own index, so a question needs at least as many options
    // as there are buttons.
    for (size_t i = 0; i < choices.size(); i++) {
        texts[i]->SetText(_ToLanguage(options[i].OptionDesID));
        frames[i]->SetActive(answer == &options[i]);
        marks[i]->SetActive(answer && options[i].IsCorrect == 1);
    }
}

void Group_Dialog_Answer::SelectOption(size_t index, const Ref<Node>& trans) {
    // The delegate sets isAnswer through Pop_LiveQA::OnSelectOption, so a second click on the same
    // question ends here.
    if (!perAqStatus || perAqStatus->isAnswer) return;
    answer = &options[index];
    onSelectoption(*answer, trans);
    RefreshUI();
}

// ---- the screen

Ref<Pop_LiveQA> Pop_LiveQA::Open() {
    PopMgr::Instance()->Open(EPopName::Pop_LiveQA);
    return PopMgr::Instance()->Find<Pop_LiveQA>();
}

void Pop_LiveQA::Init(const OpenData& data) {
    InteractGamePop::Init(data);
    for (size_t i = 0; i < fansUIBtn.size(); i++)
        ExtendMethods::SetOnClick(fansUIBtn[i], {this, [this, i] { OnFansClick(int32_t(i)); }},
                                  "SoundEffect_ChooesQAcharacter");
}

void Pop_LiveQA::Open(const OpenData& data) {
    InteractGamePop::Open(data);
    game = NowGame<LiveAQGameDataArgs>();
    // With nobody picked the clip begins at 0, and with one to four picks it begins at 1. From
    // five picks on, only the questions decide which clip plays.
    if (IsChoosing())
        animCtrl->Play("LiveQA_Start_ToAudienceSelect", game->selectFans.empty() ? 0.f : 1.f);
    else
        animCtrl->Play(game->GetNowQA() ? "LiveQA_Idle" : "LiveQA_ToResult");
}

void Pop_LiveQA::RefreshUI(const OpenData&) {
    changeCharacterSkinCtr->EquipNow();
    if (IsChoosing()) return RefreshFans();
    game->GetNowQA() ? RefreshAnswerUI() : RefreshResultUI();
}

void Pop_LiveQA::RefreshFans() {
    RefreshSelectCount();
    for (size_t i = 0; i < fansUIBtn.size(); i++) {
        fansNameTxt[i]->SetText(game->fansName[i]);
        // Each viewer stays hidden until DressFans gets to it, one frame after another.
        fansChangeSkinCtrs[i]->SetActive(false);
    }
    StartRoutine(DressFans(), "DressFans");
    // Picks made before the screen was opened again get their selected look back.
    for (int32_t chosen : game->selectFans)
        fansAnim[size_t(chosen)]->Play("AudienceButton_Animation_Select", 1);
}

Routine Pop_LiveQA::DressFans() {
    for (size_t i = 0; i < fansChangeSkinCtrs.size(); i++) {
        co_await NextFrame();
        fansChangeSkinCtrs[i]->SetActive(true);
        fansChangeSkinCtrs[i]->Equip(game->fansHead[i]);
    }
}

void Pop_LiveQA::RefreshSelectCount() {
    KKTxt_AudienceSelect->SetText(
        Format(_ToLanguage("挑选提问的观众({0}/{1})"), game->selectFans.size(), needSelectFansCount));
}

void Pop_LiveQA::OnFansClick(int32_t index) {
    // The order matters: once five are picked, SelectAFans is not reached, so the sixth viewer
    // can't be added.
    if (!IsChoosing() || !game->SelectAFans(index)) return;
    fansAnim[size_t(index)]->Play("AudienceButton_Animation_Select");
    RefreshSelectCount();
    // Only the fifth pick gets here with IsChoosing false, as later clicks return above.
    // StartToAsk therefore starts once.
    if (!IsChoosing()) StartRoutine(StartToAsk());
}

Routine Pop_LiveQA::StartToAsk() {
    co_await Seconds(1);
    animCtrl->Play("LiveQA_Start_ToQA");
}

void Pop_LiveQA::RefreshAnswerUI() {
    auto* now = game->GetNowQA();
    const size_t count = game->selectQuest.size();
    KKTxt_Title_Question->SetText(
        Format(_ToLanguage("问题({0}/{1})"), now ? size_t(now->index) : count, count));
    // The asker is found modulo the number of picks, so at least one is needed. With five picks,
    // question 1 goes to the first, and a question 6 would go to the first again, as 5 % 5 is 0.
    if (now) {
        KKTxt_Question->SetText(_ToLanguage(now->aqCfg->NameID));
        Group_Dialog_Answer->InitData(*now, {this, &Pop_LiveQA::OnSelectOption});
        // Those who were chosen ask in turn.
        auto asker = size_t(game->selectFans[size_t(now->index - 1) % game->selectFans.size()]);
        askerName->SetText(game->fansName[asker]);
        askerSkin->Equip(game->fansHead[asker]);
    }
    fansAnimCtrl->Play("LiveQA_Fans_Ask");
}

void Pop_LiveQA::OnSelectOption(const LiveFansQAOptions& option, const Ref<Node>& trans) {
    // Not null, since SelectOption calls this only while its question has no answer. The reference
    // is taken before isAnswer is set, because GetNowQA would then give the next question.
    auto& now = *game->GetNowQA();
    auto& rules = *GameDataMgr::GameSettings->m_SmallGameSettings;
    now.isAnswer = true;
    now.isCorrect = option.IsCorrect == 1;
    MAudioMgr::Instance()->PlaySound(now.isCorrect ? "SoundEffect_AnswerCorrect" : "SoundEffect_AnswerWrong");
    fansAnimCtrl->Play(now.isCorrect ? "LiveQA_Fans_Correct" : "LiveQA_Fans_Wrong");
    InteractGameHelper::AddEnergy(trans,
                                  now.isCorrect ? rules.InteractWinAddEnergy : rules.InteractFailAddEnergy);
    animCtrl->Play("LiveQA_Update_Idle");
}

void Pop_LiveQA::StartNextAQ() {
    if (game->GetNowQA()) return animCtrl->Play("LiveQA_NextQA");
    // Reached when no question is left. The award is filled in before the clip that shows the
    // result.
    RefreshResultUI();
    animCtrl->Play("LiveQA_ToResult");
    fansAnimCtrl->Play("LiveQA_Fans_Ask");
}

void Pop_LiveQA::RefreshResultUI() {
    ShowAward(game->CalculateAwardCoin(), game->CalculateAwardFans());
}

void Pop_LiveQA::OnUIBtn_ConfirmClick() {
    if (Collect(game->CalculateAwardCoin(), game->CalculateAwardFans())) animCtrl->Play("LiveQA_Exit");
}

}  // namespace Game
