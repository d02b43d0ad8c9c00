#pragma once
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

class LivePowerObServer;
struct OnBagGoodsItemCountChangedArgs;

/// Shows the stamina and when the next point comes back. A tap offers some for an ad.
class FBtn_Power : public FuncButton<FBtn_Power> {
public:
    void RefreshUI();

    /// Offers stamina for an ad. `onClose` runs when the offer is over.
    static void OnUIBtn_AddPowerClick(Delegate<> onClose = {});
    static void ShowAddPowerPop(Delegate<> close = {}) { OnUIBtn_AddPowerClick(std::move(close)); }

private:
    void Enabled() override;
    void Disabled() override;
    void OnClickButton() override { OnUIBtn_AddPowerClick(); }
    void Btn_AddPowerClick();
    void OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args);
    void OnCountDown(int64_t seconds);
    void RefreshPowerTxt();
    void RefreshPowerCountDown();
    void ShowAmount(int64_t amount);
    bool IsRecovering() const;

    Ref<KKText> KKTxt_PowerAmount, KKTxt_PowerCountDown;
    /// What the countdown stands on.
    Ref<Node> countDown;
    Ref<UIButton> UIBtn_AddPower;
    /// None before the game has started.
    std::shared_ptr<LivePowerObServer> observer;

    bool synced = false;
    /// Seconds until the next point; 0 while nobody has told.
    int64_t cd = 0;
    /// Up to there it comes back by itself.
    int64_t maxAmount = 0;
    int64_t prevAmount = 0;
    Engine::Tween roll;

    DESCRIBE(FBtn_Power, BaseFuncButton, KKTxt_PowerAmount, KKTxt_PowerCountDown, countDown, UIBtn_AddPower)
};

}  // namespace Game
