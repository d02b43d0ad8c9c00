#pragma once
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Asks whether the staff should train now, and takes the stamina for it.
class Pop_StaffTrain : public PopBase {
public:
    static Ref<Pop_StaffTrain> Open();
    void Btn_StartTrain();

    Ref<UIButton> _Btn;

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnRecycled() override;
    void OnPlayTimeChanged() { RefreshUI({}); }
    void OnCountDown(int64_t seconds);
    /// Nothing while a guide shows how it goes.
    static int64_t Cost();

    Ref<UIButton> UIBtn_Close;
    Ref<CustomImageText> _ContentText;
    Ref<KKText> _BtnText, _TimeText;
    /// Until the next training, as it was last told.
    int64_t cd = 0;

    DESCRIBE(Pop_StaffTrain, PopBase, _Btn, UIBtn_Close, _ContentText, _BtnText, _TimeText)
};

/// The button of the studio that leads to the training.
class FBtn_TaskAlloc : public FuncButton<FBtn_TaskAlloc> {
    void Enabled() override;
    void Disabled() override;
    void OnClickButton() override { Pop_StaffTrain::Open(); }
    void RefreshUI();
    void OnCountDown(int64_t seconds);

    Ref<KKText> KKTxt_TaskAllocTime, KKTxt_TaskAllocRecoverCd;

    DESCRIBE(FBtn_TaskAlloc, BaseFuncButton, KKTxt_TaskAllocTime, KKTxt_TaskAllocRecoverCd)
};

}  // namespace Game
