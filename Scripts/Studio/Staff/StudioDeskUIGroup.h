#pragma once
#include "Engine/Room/TouchSelection.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Controls/CustomImageText.h"

namespace Game {

/// What floats over a desk of the studio: one button at a time, for what can be done there now.
class StudioDeskUIGroup : public Component {
public:
    void Init(const std::string& staffId, bool isUnlock, bool isHave);
    /// What a shift has brought rises from the desk and flies to where it is counted.
    void ShowGetAward();
    void StopTranCD() { countdown.Stop(); }

    // ---- for guides
    Ref<Engine::TouchSelectable> UIBtn_Lock, UIBtn_Recruit, UIBtn_Train, UIBtn_Award, UIBtn_ADEnd;

private:
    void Created() override;
    void Enabled() override;
    void Bind(const Ref<Engine::TouchSelectable>& button, void (StudioDeskUIGroup::*action)());
    void Refresh();
    Routine RunTrainCD();

    void OnLockTapped();
    void OnRecruitTapped();
    void OnWorkTapped();
    void OnAwardTapped();

    Ref<KKText> KKTextCD;
    /// The hidden line that rises from the desk as a copy.
    Ref<CustomImageText> ImgTxt;

    std::string cfgId;
    bool isUnlock = false, isHave = false;
    EStudioTrainStatus trainStatus = EStudioTrainStatus::None;
    RoutineHandle countdown;

    DESCRIBE(StudioDeskUIGroup, Component, UIBtn_Lock, UIBtn_Recruit, UIBtn_Train, UIBtn_Award, UIBtn_ADEnd,
             KKTextCD, ImgTxt)
};

}  // namespace Game
