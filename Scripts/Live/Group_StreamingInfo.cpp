/*
 * Shows how far a live has come, with a clock, a bar and a count of viewers fed from LiveHelper.
 * RefreshUI picks one of three modes: a live that runs, one that is over, or a fast forward. It
 * stops the moves of the last mode before it begins the next. ShowClock and ShowAudience remember
 * what they showed, so that a new move can start from there.
 */
#include "Scripts/Live/Group_StreamingInfo.h"

#include <algorithm>

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Particles.h"
#include "Engine/UI/Slider.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Live/Rating/Pop_LiveRate.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"

namespace Game {
FOUND_BY_NAME(Group_StreamingInfo)

using Engine::Ease;
using Engine::Tween;

DESCRIBED(Group_StreamingInfo, GroupBase, progressHandleTran, slidFX, ImgTxt_Audience, Sld_StreamingProgress,
          progressAnim, KKTxt_StreamingCountDown, KKTxt_StreamingFinish)

namespace {

/// How long the room rushes through what is skipped.
constexpr int64_t RushSeconds = 5;

// With 30 of 120 seconds passed this gives 0.25. A total of 0 gives 0 instead of a division by it.
float Share(int64_t passed, int64_t total) {
    return total > 0 ? std::clamp(float(passed) / float(total), 0.f, 1.f) : 0;
}

}  // namespace

void Group_StreamingInfo::Created() {
    ExtendMethods::SetOnClick(KKTxt_StreamingFinish, {this, &Group_StreamingInfo::OnEndBtnClick});
}

void Group_StreamingInfo::Disabled() {
    // Completed and not killed as in RefreshUI, because no new target follows here.
    for (auto* tween : {&barTweener, &audTxtTweener, &countDownTweener}) tween->Complete();
}

void Group_StreamingInfo::OnEndBtnClick() {
    Pop_LiveRate::Open();
}

void Group_StreamingInfo::RefreshUI() {
    const ELiveStatus status = LiveHelper::GetCurLiveStatus();
    if (status == ELiveStatus::None) return;
    const bool isOver = status == ELiveStatus::WaiteRate;
    const bool rushes = isOver ? LiveHelper::isStartEndImmediately : LiveHelper::isFriendAddSpeed;
    KKTxt_StreamingFinish->GetNode().SetActive(isOver && !rushes);
    KKTxt_StreamingCountDown->GetNode().SetActive(!isOver || rushes);
    // One that plays is left alone, however often the live tells of changes.
    const ELiveStatus before = std::exchange(rushTo, rushes ? status : ELiveStatus::None);
    // A rush to the end still replaces a friend's head start, because the status differs by then.
    // A refresh without a rush resets rushTo, so that a later one plays again.
    if (rushes && before == status) return;
    // ShowFinished sets its values directly, and a tween left running would write over them.
    for (auto* tween : {&barTweener, &audTxtTweener, &countDownTweener}) tween->Kill();
    if (rushes) return FastForward();
    isOver ? ShowFinished() : ShowRunning();
}

// Once the live is over the starting values hold: the clock runs from the last second shown down
// to 0, and the bar fills up.
void Group_StreamingInfo::FastForward() {
    int64_t from = shownSeconds, to = 0;
    float share = 1;
    if (LiveHelper::CheckIsInLive()) {
        from = LiveHelper::CalculateLiveTime(GameDataMgr::_LiveUserData->GameID);
        // The live goes on during the rush, so the target is what will be left when it ends. With
        // a length of 600 and 400 left, the clock runs from 600 to 395, and the bar from 0 to
        // 205/600, about 0.34.
        to = std::max<int64_t>(0, LiveHelper::GetLiveRemainTime() - RushSeconds);
        share = Share(from - to, from);
        Sld_StreamingProgress->SetValue(0);
    }
    MoveBar(share, RushSeconds);
    MoveAudience(LiveHelper::GetCurTotalAudience(), RushSeconds);
    countDownTweener =
        Tween::Number(from, to, RushSeconds, {this, &Group_StreamingInfo::ShowClock}).Eased(Ease::Linear);
}

void Group_StreamingInfo::ShowFinished() {
    ShowClock(0);
    Sld_StreamingProgress->SetValue(1);
    ShowAudience(LiveHelper::GetCurTotalAudience());
    progressAnim->Play("FillBar_Animation_Finish");
}

void Group_StreamingInfo::ShowRunning() {
    const int64_t left = LiveHelper::GetLiveRemainTime();
    const int64_t length = LiveHelper::CalculateLiveTime(GameDataMgr::_LiveUserData->GameID);
    ShowClock(left);
    // The bar is on its way to where it belongs in a second.
    const float time = std::exchange(isSync, true) ? 1 : 0;
    // With 400 of 600 seconds left the target is 201/600, the share that is right when the move
    // ends.
    MoveBar(Share(length - std::max<int64_t>(0, left - 1), length), time);
    MoveAudience(LiveHelper::GetCurTotalAudience(), time);
    progressAnim->Play("FillBar_Animation");
}

void Group_StreamingInfo::ShowClock(int64_t seconds) {
    shownSeconds = seconds;
    KKTxt_StreamingCountDown->SetText(Tools::FormatTime1(int32_t(seconds)));
}

void Group_StreamingInfo::ShowAudience(int64_t viewers) {
    audience = viewers;
    ImgTxt_Audience->SetText(Format("<sprite=Viewer_icon/>{0}", viewers));
}

void Group_StreamingInfo::MoveBar(float share, float seconds) {
    if (seconds <= 0) return Sld_StreamingProgress->SetValue(share);
    barTweener = Tween::Property(*Sld_StreamingProgress, &Engine::Slider::Value, &Engine::Slider::SetValue,
                                 share, seconds)
                     .Eased(Ease::Linear);
}

void Group_StreamingInfo::MoveAudience(int64_t viewers, float seconds) {
    if (seconds <= 0) return ShowAudience(viewers);
    // audience follows each step although the text is drawn in one frame of five, so a tween that
    // is killed early hands its true value to the next. The final value is drawn in whichever
    // frame it comes, or the text could stop short of it.
    auto step = [this, viewers](int64_t now) {
        audience = now;
        // Its text is built of pieces: not in every frame.
        if (now == viewers || GetScene().Time().frame % 5 == 0) ShowAudience(now);
    };
    audTxtTweener = Tween::Number(audience, viewers, seconds, {this, step}).Eased(Ease::Linear);
}

}  // namespace Game
