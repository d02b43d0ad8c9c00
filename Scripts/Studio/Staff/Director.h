#pragma once
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/SystemUnlockSwitchForBtn.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Leads to the director, and shows how long he still stays.
class FBtn_Director : public FuncButton<FBtn_Director> {
    void Enabled() override;
    void Disabled() override;
    void OnClickButton() override;
    void Refresh();

    Ref<Node> countDown;
    Ref<KKText> countDownTxt;
    Ref<SystemUnlockSwitchForBtn> systemUnlockSwitch;

    DESCRIBE(FBtn_Director, BaseFuncButton, countDown, countDownTxt, systemUnlockSwitch)
};

/// Calls the director for an ad, or keeps him longer. While he is there all work counts double, and his robot
/// lets nobody rest.
class Pop_StudioMgr : public PopBase {
public:
    Ref<Pop_StudioMgr> SetOnCloseAction(Delegate<> action);

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override;
    /// Keeps the offer up to date: near the limit an ad brings less, a little later more again.
    Routine FollowTime();
    void ShowOffer();
    void OnUIBtn_ADGetClick();

    Ref<UIButton> UIBtn_Close, UIBtn_ADGet;
    Ref<Node> Tran_Full;
    Ref<KKText> KKTxt_AdGet;
    Ref<CustomImageText> ImgTxt_KeepTime;
    Delegate<> onCloseCallBack;
    RoutineHandle clock;

    DESCRIBE(Pop_StudioMgr, PopBase, UIBtn_Close, UIBtn_ADGet, Tran_Full, KKTxt_AdGet, ImgTxt_KeepTime)
};

}  // namespace Game
