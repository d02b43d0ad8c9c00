/*
 * Shows the player's stamina and the countdown to the next point, and offers more for an ad. While
 * enabled it hears of changes in the bag and of the seconds left from the observer, and each of
 * them redraws what it concerns. The number on show is kept in prevAmount, from which the next
 * roll starts. The offer itself is static and works from the records and settings, so it needs no
 * button.
 */
#include "Scripts/GameView/MainWindow/FBtn_Power.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_Power)

using Engine::Tween;
using ExtendMethods::_ToLanguage;

namespace {

// Stamina is kept as goods in the bag, so it is read there each time and not from a copy.
int64_t PowerNow() {
    return GameDataMgr::_InBagItemUserData->GetAmountById(GoodsID::ID_Power);
}

}  // namespace

void FBtn_Power::Enabled() {
    FuncButton::Enabled();
    MEventCentre::AddListener(this, MEventType::OnBagGoodsItemCountChangedArgs,
                              &FBtn_Power::OnBagItemCountChanged);
    ExtendMethods::SetOnClick(UIBtn_AddPower, {this, &FBtn_Power::Btn_AddPowerClick});
    observer = GameObserverMgr::Instance().livePower;
    if (observer) observer->AddOnPowerCountDown({this, &FBtn_Power::OnCountDown});
    // Has to come before RefreshUI, which writes the amount against this maximum. A missing row
    // leaves the old value.
    if (auto* row = GameDataMgr::InBagItemCfgs->GetDataById(GoodsID::ID_Power)) maxAmount = row->MaxNumber;
    RefreshUI();
}

void FBtn_Power::Disabled() {
    FuncButton::Disabled();
    MEventCentre::RemoveListener(this);
    if (observer) observer->RemoveOnPowerCountDown({this, &FBtn_Power::OnCountDown});
}

void FBtn_Power::RefreshUI() {
    RefreshPowerTxt();
    RefreshPowerCountDown();
}

void FBtn_Power::OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args) {
    if (args.id == GoodsID::ID_Power) RefreshUI();
}

void FBtn_Power::OnCountDown(int64_t seconds) {
    // Kept in a field because a change in the bag redraws the countdown too, without new seconds.
    cd = seconds;
    RefreshPowerCountDown();
}

bool FBtn_Power::IsRecovering() const {
    // Without an observer nothing counts as recovering: the number takes the full colour and the
    // countdown stays hidden.
    return observer && observer->CheckNeedRecoverPower();
}

void FBtn_Power::RefreshPowerTxt() {
    constexpr Color normalColor{}, fullColor{1, 93 / 255.f, 139 / 255.f};
    KKTxt_PowerAmount->SetColor(IsRecovering() ? normalColor : fullColor);
    // A new roll begins at the number that the last one has come to.
    roll.Kill();
    // The first amount is written at once, later ones roll for half a second. If 20 is rolling
    // down to 15 and the bag changes to 25 when 17 is on show, the next roll goes from 17 to 25.
    // The flag stays set while the button is disabled, so it then rolls from the last number
    // shown.
    if (std::exchange(synced, true))
        roll = Tween::Number(prevAmount, PowerNow(), 0.5f, {this, &FBtn_Power::ShowAmount});
    else
        ShowAmount(PowerNow());
}

void FBtn_Power::ShowAmount(int64_t amount) {
    prevAmount = amount;
    KKTxt_PowerAmount->SetText(Format("{0}/{1}", amount, maxAmount));
}

void FBtn_Power::RefreshPowerCountDown() {
    // cd keeps the last seconds told even when the stamina is full, so IsRecovering has to agree
    // before the countdown shows.
    bool isShown = cd >= 1 && IsRecovering();
    countDown->SetActive(isShown);
    if (isShown) KKTxt_PowerCountDown->SetText(Tools::FormatTime1(int32_t(cd)) + _ToLanguage("后+1"));
}

// ---- some tea

void FBtn_Power::Btn_AddPowerClick() {
    if (Neighbours::IsGuiding()) return UIMgr::ShowMessageCenter("请先完成引导");
    if (ButtonGate::AllLetPass(UIBtn_AddPower->GetNode())) OnUIBtn_AddPowerClick();
}

void FBtn_Power::OnUIBtn_AddPowerClick(Delegate<> onClose) {
    auto& settings = *GameDataMgr::GameSettings->m_EnergySettings;
    int64_t left = GameDataMgr::_DailyUserData->_PowerDailyUserDataArgs.remainADPowerTime;
    // Why there is nothing to drink now; empty when there is.
    auto refusal = [left, limit = settings.AddPowerLimit] {
        // The tries left are those at the opening of the offer, while the stamina is read at each
        // call, so points gained meanwhile count. With a limit of 30, no tries left gives the
        // first reason, 2 tries and 30 points give the second, and 2 tries and 29 points give
        // none.
        return left <= 0 ? "Energy_Tip_1001" : PowerNow() >= limit ? "Energy_Tip_1002" : "";
    };
    // The lambdas copy the numbers they need instead of holding references to this method's
    // locals, which are gone once it returns.
    OfferAd({.label = "看广告得体力",
             .title = "AddEnergy_UI_1001",
             .tip = Format(_ToLanguage("AddEnergy_UI_1002"), settings.AdAddPowerValue),
             .button = "AddEnergy_Button_1001",
             .line = Format(_ToLanguage("AddEnergy_UI_1003"), left, settings.AdAddPowerTimes),
             .illustration = "AddEnergy_Illustration",
             .standby = UIStandby::Breath,
             .mayWatch =
                 [refusal] {
                     // The view stays valid after the call because refusal returns string
                     // literals.
                     std::string_view reason = refusal();
                     UIMgr::ShowMessageCenter(reason);
                     return reason.empty();
                 },
             .pay =
                 [amount = settings.AdAddPowerValue] {
                     // The amount was copied when the offer was made, so the player gets just what
                     // the tip named.
                     GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Power, amount);
                     GameDataMgr::_DailyUserData->_PowerDailyUserDataArgs.ReleasetAdAddPowerTimes(1);
                     UIMgr::ShowMessageCenter(
                         Format(_ToLanguage("Common_Resource_1002"),
                                GameDataMgr::InBagItemCfgs->GetItemIconRes(GoodsID::ID_Power), amount));
                 },
             .onClose = std::move(onClose)});
}

}  // namespace Game
