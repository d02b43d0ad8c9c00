/*
 * Takes the player through a handful of bad comments, each with a wrong and a right reason to
 * report it, and pays an award at the end. The round is kept in ReportBarrageGameDataArgs, apart
 * from the screen, so a screen that is opened again goes on where the answers stopped. The current
 * comment is the first one without an answer: Report marks it, which moves the round on, and
 * RefreshBarrageUI later shows the next. When none is left the reward clip plays, and the confirm
 * button collects.
 */
#include "Scripts/MiniGames/Pop_LiveBarrage.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_LiveBarrage)

using ExtendMethods::_GetRandElement;

DESCRIBED(Pop_LiveBarrage, InteractGamePop, anim, leftBtnAnim, rightBtnAnim, leftTxt, rightTxt,
          KKTxt_Question, UIBtn_LiveBarrageChoice_Left, UIBtn_LiveBarrageChoice_Right, UIBtn_NextQuestion)

// ---- the comments

ReportBarrageGameDataArgs::ReportBarrageGameDataArgs() {
    constexpr int32_t CommentsCount = 5;
    auto& table = *GameDataMgr::LiveBarrageCfgs;
    for (auto* comment : dev_QA_Status ? RowsFrom(table.badItems, targetOrder)
                                       : table.RandomGetBadBarrageCfg(CommentsCount)) {
        // A comment can carry several tags. Only tags it does not carry are gathered here, so the
        // wrong reason is never one that fits.
        std::vector<EBarrageTag> wrong;
        for (auto& tag : Engine::EnumMembers<EBarrageTag>())
            if (!std::ranges::count(comment->Tag, tag.name)) wrong.push_back(EBarrageTag(tag.value));
        // The wrong reason is drawn first.
        const EBarrageTag wrongAnswer = _GetRandElement(wrong);
        // The tags of a comment are text. One that names no EBarrageTag becomes Secret in the line
        // below.
        const auto correctAnswer = FromText<EBarrageTag>(_GetRandElement(comment->Tag));
        selectBarrage.push_back({int32_t(selectBarrage.size()) + 1, comment, wrongAnswer,
                                 correctAnswer.value_or(EBarrageTag::Secret)});
    }
}

int32_t ReportBarrageGameDataArgs::GetReporterCount() const {
    return int32_t(std::ranges::count(selectBarrage, true, &PerReportBarrageStatus::isAnswer));
}

PerReportBarrageStatus* ReportBarrageGameDataArgs::GetNowBarrage() {
    auto next = std::ranges::find(selectBarrage, false, &PerReportBarrageStatus::isAnswer);
    // Points into selectBarrage, so it holds only as long as that vector is not resized.
    return next == selectBarrage.end() ? nullptr : &*next;
}

float ReportBarrageGameDataArgs::Score() const {
    return ShareOf(selectBarrage, &PerReportBarrageStatus::isCorrect);
}

// ---- the screen

Ref<Pop_LiveBarrage> Pop_LiveBarrage::Open() {
    return PopMgr::Instance()->Open<Pop_LiveBarrage>();
}

void Pop_LiveBarrage::Init(const OpenData& data) {
    InteractGamePop::Init(data);
    ExtendMethods::SetOnClick(UIBtn_LiveBarrageChoice_Left, {this, &Pop_LiveBarrage::OnLeftClick});
    ExtendMethods::SetOnClick(UIBtn_LiveBarrageChoice_Right, {this, &Pop_LiveBarrage::OnRightClick});
    ExtendMethods::SetOnClick(UIBtn_NextQuestion, {this, &Pop_LiveBarrage::OnBtn_NextQuestionClick});
}

void Pop_LiveBarrage::Open(const OpenData& data) {
    InteractGamePop::Open(data);
    reportBarrageGameDataArgs = NowGame<ReportBarrageGameDataArgs>();
    // isOpen belongs to the round and not to the screen, so the start clip plays once in a round.
    // A later opening shows the waiting comment at once, or goes to the reward if all are
    // answered.
    if (!std::exchange(reportBarrageGameDataArgs->isOpen, true)) {
        // Its clip brings the first comment.
        anim->Play("LiveBarrage_Animation_Start");
    } else if (reportBarrageGameDataArgs->GetNowBarrage()) {
        anim->Play("LiveBarrage_Animation_Idle");
        RefreshBarrageUI();
    } else {
        // The last comment was stamped when it was seen last.
        constexpr float AfterTheStamp = 0.6f;
        anim->Play("LiveBarrage_Animation_Reward_Start", AfterTheStamp);
    }
}

void Pop_LiveBarrage::RefreshUI(const OpenData&) {
    RefreshAwardUI();
}

void Pop_LiveBarrage::RefreshBarrageUI() {
    // Lets Report take a click again. Between an answer and this call both buttons do nothing.
    answerTag = NotYet;
    auto* now = reportBarrageGameDataArgs->GetNowBarrage();
    if (!now) return;
    KKTxt_Question->SetText(ExtendMethods::_ToLanguage(now->barrageCfg->ContentID));
    for (auto& choice : {UIBtn_LiveBarrageChoice_Left, UIBtn_LiveBarrageChoice_Right})
        choice->SetMeaning(now->barrageCfg->ID);
    leftTag = now->wrongAnswer;
    rightTag = now->correctAnswer;
    // The right reason would otherwise always stand on the right. A value of 0.7 puts it on the
    // left, and 0.2 leaves it where it is.
    if (Random::Value() >= 0.5f) std::swap(leftTag, rightTag);
    leftTxt->SetText(InteractGameHelper::ConvertTagToString(leftTag));
    rightTxt->SetText(InteractGameHelper::ConvertTagToString(rightTag));
    for (auto& button : {leftBtnAnim, rightBtnAnim}) button->Play("BarrageChoiceButton_Animation_Idle");
}

void Pop_LiveBarrage::Report(EBarrageTag tag, const Ref<Engine::Animator>& chosen,
                             const Ref<Engine::Animator>& other) {
    auto* now = reportBarrageGameDataArgs->GetNowBarrage();
    // After an answer GetNowBarrage already gives the next comment while the old one is still on
    // the screen. Without the test of answerTag, a second click on comment 2 would answer comment
    // 3 unseen.
    if (answerTag != NotYet || !now) return;
    answerTag = int32_t(tag);
    now->isAnswer = true;
    now->isCorrect = tag == now->correctAnswer;
    auto& rules = *GameDataMgr::GameSettings->m_SmallGameSettings;
    if (now->isCorrect) {
        MAudioMgr::Instance()->PlaySound("SoundEffect_AnswerCorrect");
        chosen->Play("BarrageChoiceButton_Animation_SelectCorrect");
    } else {
        MAudioMgr::Instance()->PlaySound("SoundEffect_AnswerWrong");
        chosen->Play("BarrageChoiceButton_Animation_SelectWrong");
        // One of the two buttons holds the right reason, so after a wrong choice it must be the
        // other.
        other->Play("BarrageChoiceButton_Animation_UnSelectCorrect");
    }
    InteractGameHelper::AddEnergy(&chosen->GetNode(),
                                  now->isCorrect ? rules.InteractWinAddEnergy : rules.InteractFailAddEnergy);
    // isAnswer is set by now, so this asks whether another comment waits. With five comments, the
    // fourth answer still finds one, and the fifth gets null and brings the reward.
    anim->Play(reportBarrageGameDataArgs->GetNowBarrage() ? "LiveBarrage_Animation_AfterAnswer"
                                                          : "LiveBarrage_Animation_Reward_Start");
}

void Pop_LiveBarrage::RefreshAwardUI() {
    ShowAward(reportBarrageGameDataArgs->CalculateAwardCoin(),
              reportBarrageGameDataArgs->CalculateAwardFans());
}

void Pop_LiveBarrage::OnUIBtn_ConfirmClick() {
    // The sums are worked out again in the same way as for RefreshAwardUI. The screen stays open
    // if Collect returns false.
    if (Collect(reportBarrageGameDataArgs->CalculateAwardCoin(),
                reportBarrageGameDataArgs->CalculateAwardFans()))
        Close();
}

}  // namespace Game
