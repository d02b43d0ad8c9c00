#pragma once
#include "Engine/Motion/Tween.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Engine {
class Animator;
class Particles;
class Slider;
}  // namespace Engine

namespace Game {

/// The clock of a live and its viewers; after the end the button to what it has brought.
class Group_StreamingInfo : public GroupBase {
public:
    void RefreshUI();

    /// Where hearts fly to, and what they set off there.
    Ref<Node> progressHandleTran;
    Ref<Engine::Particles> slidFX;

private:
    void Created() override;
    void Disabled() override;
    void OnEndBtnClick();

    /// Clock, bar and viewers run through all that is skipped.
    void FastForward();
    void ShowFinished();
    void ShowRunning();

    void ShowClock(int64_t seconds);
    void ShowAudience(int64_t viewers);
    void MoveBar(float share, float seconds);
    void MoveAudience(int64_t viewers, float seconds);

    Ref<CustomImageText> ImgTxt_Audience;
    Ref<Engine::Slider> Sld_StreamingProgress;
    Ref<Engine::Animator> progressAnim;
    Ref<KKText> KKTxt_StreamingCountDown;
    Ref<UIButton> KKTxt_StreamingFinish;

    int64_t audience = 0, shownSeconds = 0;
    /// Values were shown once: from then on they move.
    bool isSync = false;
    /// A fast forward plays: through a friend's head start, or to the end.
    ELiveStatus rushTo = ELiveStatus::None;
    Engine::Tween barTweener, audTxtTweener, countDownTweener;

    DESCRIBE_LATER(Group_StreamingInfo, GroupBase)
};

}  // namespace Game
