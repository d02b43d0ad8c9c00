/*
 * Shows the room's hardware and decoration scores and counts each from its old value to its new
 * one; a second pop covers trophies and plays an animation when its tips button is clicked. The
 * scores arrive through Open(data), RefreshUI() puts the old values on the labels, and
 * ScrollScoreTextNumber() then runs them up to the new ones.
 */
#include "Scripts/Store/Pop_StatsIncrease.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_StatsIncrease)
FOUND_BY_NAME(Pop_TrophyWarning)

// ---- the room's scores

Ref<Pop_StatsIncrease> Pop_StatsIncrease::Open() {
    return PopMgr::Instance()->Open<Pop_StatsIncrease>();
}

void Pop_StatsIncrease::Open(const OpenData& data) {
    PopBase::Open(data);
    // Arguments of another type give a null pointer here, and scores keep what they had, zeros at
    // first.
    if (auto* args = std::any_cast<Pop_StatsIncreaseOpenArgs>(&data)) scores = *args;
}

void Pop_StatsIncrease::RefreshUI(const OpenData&) {
    // A score that did not change has its row hidden: 120 to 120 hides it, while 120 to 150 shows
    // it, starting at 120.
    Tran_HardWare->SetActive(scores.beforeHardwareScore != scores.nowHardwareScore);
    Tran_Decoration->SetActive(scores.beforeDecorationScore != scores.nowDecorationScore);
    KKTxt_HardWareValue->SetText(std::to_string(scores.beforeHardwareScore));
    KKTxt_DecorationValue->SetText(std::to_string(scores.beforeDecorationScore));
}

void Pop_StatsIncrease::ScrollScoreTextNumber() {
    auto count = [](const Ref<KKText>& label, int64_t from, int64_t to) {
        ExtendMethods::_TweenTextNumber(label, std::to_string(from), std::to_string(to), 0.8f);
    };
    count(KKTxt_HardWareValue, scores.beforeHardwareScore, scores.nowHardwareScore);
    count(KKTxt_DecorationValue, scores.beforeDecorationScore, scores.nowDecorationScore);
}

// ---- how trophies are earned

DESCRIBED(Pop_TrophyWarning, PopBase, UIBtn_Close, UIBtn_Tips, anim)

Ref<Pop_TrophyWarning> Pop_TrophyWarning::Open() {
    return PopMgr::Instance()->Open<Pop_TrophyWarning>();
}

void Pop_TrophyWarning::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Tips, {this, &Pop_TrophyWarning::OnUIBtn_TipsClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_TrophyWarning::OnUIBtn_CloseClick});
}

void Pop_TrophyWarning::OnUIBtn_TipsClick() {
    anim->Play("TrophyWarning_Animation_Update");
}

}  // namespace Game
