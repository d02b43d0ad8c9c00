#pragma once
#include "Scripts/Outings/Group_TrafficInfo.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// The garage: the player's vehicle, and the ways to improve it or to go out with it.
class Pop_GoOutActivity : public PopBase {
public:
    static Ref<Pop_GoOutActivity> Open();
    static Ref<Pop_GoOutActivity> OpenNoAnim();

    Ref<UIButton> _BtnUpBtn, _BtnGoOut;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void Btn_LvUp();
    void Btn_GoOutClick();

    Ref<Group_TrafficInfo> Tran_TrafficInfo;
    Ref<KKText> _TrafficDesText, _BtnUpText;
    Ref<UIButton> UIBtn_Close;

    DESCRIBE(Pop_GoOutActivity, PopBase, Tran_TrafficInfo, _TrafficDesText, _BtnUpText, _BtnUpBtn, _BtnGoOut,
             UIBtn_Close)
};

}  // namespace Game
