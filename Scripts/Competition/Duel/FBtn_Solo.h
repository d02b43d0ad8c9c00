#pragma once
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/SystemUnlockSwitchForBtn.h"

namespace Game {

/// Leads to a duel, or says how long the player still rests. An ad ends the rest a few times a day.
class FBtn_Solo : public FuncButton<FBtn_Solo> {
public:
    /// Looks at the clock anew.
    void CheckNeedCountDown();
    void RefreshUI();
    void ShowSolo();
    /// Lets a rival come, who introduces himself.
    static void SpawnASoloData();

private:
    void Enabled() override;
    void Disabled() override;
    void OnClickButton() override { ShowSolo(); }
    void OnTick();
    void ShowTip(bool isShown);
    void OfferNoRest();

    Ref<KKText> KKTxt_CountDown;
    /// Beside the button, behind the invitation; on it, behind the time.
    Ref<Node> RTran_SoloTipBg, rest;
    Ref<Node> Tran_HighLight;
    Ref<SystemUnlockSwitchForBtn> systemUnlockSwitch;
    float showDuration = 0, hideDuration = 0;

    /// Seconds.
    float remainTime = 0;
    bool isTipShown = false;

    DESCRIBE(FBtn_Solo, BaseFuncButton, KKTxt_CountDown, RTran_SoloTipBg, rest, Tran_HighLight,
             systemUnlockSwitch, showDuration, hideDuration)
};

}  // namespace Game
