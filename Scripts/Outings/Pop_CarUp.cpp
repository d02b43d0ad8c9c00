/*
 * Offers the vehicle's next level and carries out the purchase. RefreshUI draws from the current
 * row and the next one, and shows the notice for the highest level when there is no next. The
 * upgrade button checks the cost, takes it, raises the level and grants fans, in that order. Then
 * it plays an effect, redraws the pop and tells the rest of the game.
 */
#include "Scripts/Outings/Pop_CarUp.h"

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Particles.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Outings/FBtn_Interact.h"
#include "Scripts/Outings/Pop_GoOutActivity.h"
#include "Scripts/Outings/Pop_GoOutSelectActivity.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Cells/PriceText.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_CarUp)

DESCRIBED(Pop_CarUp, PopBase, Tran_TrafficInfo, Tran_AreadyMax, Tran_UpLevelInfo, Tran_ChangeInfoContent,
          Tran_ConsumContent, ChangeInfo_Templete, Goods_Templete, ImgTxt_Price, ImgTxt_NotEnough,
          UIBtn_Uplevel, UIBtn_Close, UIBtn_GoOut, Partic_RoomItemExchange, Animator_UpLevel)

using ExtendMethods::_ToLanguage;

Ref<Pop_CarUp> Pop_CarUp::Open() {
    return PopMgr::Instance()->Open<Pop_CarUp>();
}

void Pop_CarUp::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Uplevel, {this, &Pop_CarUp::OnUIBtn_UplevelClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_CarUp::OnUIBtn_CloseClick});
    ExtendMethods::SetOnClick(UIBtn_GoOut, {this, &Pop_CarUp::OnUIBtn_GoOutClick});
}

void Pop_CarUp::RefreshUI(const OpenData&) {
    Tran_TrafficInfo->Refresh(VehicleRow());
    auto* next = NextVehicleRow();
    // The pointer serves as the condition: without a next row the button and the details hide and
    // the notice appears.
    UIBtn_Uplevel->GetNode().SetActive(next);
    Tran_UpLevelInfo->SetActive(next);
    Tran_AreadyMax->SetActive(!next);
    if (next) RefreshUpLevelInfoUI(*next);
}

void Pop_CarUp::RefreshUpLevelInfoUI(const GoOutTrafficCfgsItem& next) {
    UIBtn_Uplevel->SetMeaning(ToText(next.Level));
    RowsOf<PropertyChangeTemplete> changes{ChangeInfo_Templete, Tran_ChangeInfoContent};
    changes.Clear();
    auto* now = VehicleRow();
    // Without a vehicle the old range counts as 0. The line is left out when the range stays the
    // same: 10 to 15 is shown, 10 to 10 is not.
    if (const int64_t mileage = now ? now->Mileage : 0; mileage != next.Mileage)
        changes.Add().InitData({Format("<sprite=Fuel_icon/>{0}", mileage),
                                Format("<sprite=Fuel_icon/><color=#60C8FD>{0}</color>", next.Mileage)});
    changes.Add().InitData({Format(_ToLanguage("Common_Button_1012"), next.AwardFans), ""});

    // Coins stand on the button, all else in cells.
    RowsOf<GoodsTemplete> price{Goods_Templete, Tran_ConsumContent};
    price.Clear();
    // Several coin entries add up to one price: 200 and 300 show as 500.
    int64_t coins = 0;
    for (auto& each : next.TraffLvConsum) {
        if (each.GoodsID == GoodsID::ID_Coin)
            coins += each.GoodsCount;
        else
            price.Add().InitData(each, true);
    }
    // An empty cost list still shows the price text, for a price of 0. It hides only when the cost
    // consists of other goods alone.
    ImgTxt_Price->GetNode().SetActive(coins || next.TraffLvConsum.empty());
    ImgTxt_Price->SetText(PriceOrFree(coins));
    ImgTxt_NotEnough->SetTxt(GoodsID::ID_Coin, coins);
}

void Pop_CarUp::OnUIBtn_UplevelClick() {
    auto* next = NextVehicleRow();
    if (!next) return;
    auto& bag = *GameDataMgr::_InBagItemUserData;
    auto& goods = *GameDataMgr::InBagItemCfgs;
    // The check reports which goods are missing. Coins have a message of their own; for others the
    // message is given their name and icon.
    if (std::string missing; !bag.CheckConsum(next->TraffLvConsum, &missing))
        return UIMgr::ShowMessageCenter(missing == GoodsID::ID_Coin
                                            ? _ToLanguage("Store_Tip_1004")
                                            : Format(_ToLanguage("Activity_Tip_1003"),
                                                     _ToLanguage(goods.GetItemNameID(missing)),
                                                     goods.GetItemIconRes(missing)));
    // Nothing is granted unless the payment goes through, so the level and the fans must stay
    // below this line.
    if (!bag.ReleaseItem(next->TraffLvConsum)) return;
    // Read before the level is raised, because afterwards VehicleRow would stand for the new level
    // and no change of model could be seen.
    auto* before = VehicleRow();
    // A different picture marks a new model, and so does having had no vehicle at all.
    const bool isNewModel = !before || before->IconRes != next->IconRes;
    SetVehicleLevel(next->Level);
    bag.AddItem(GoodsID::ID_Fans, next->AwardFans);
    if (isNewModel) {
        Partic_RoomItemExchange->GetNode().SetActive(true);
        Partic_RoomItemExchange->Play();
        MAudioMgr::Instance()->PlaySound("SoundEffect_Boom");
    } else {
        Animator_UpLevel->Play("EsportsFacilityLevelUP_Animation", 0.f);
    }
    RefreshUI({});
    // The button may not exist at the moment, so it is refreshed only if there is one.
    if (auto button = FBtn_Interact::Instance) button->RefreshUI();
    MEventCentre::Broadcast(MEventType::OnUpLevelTrafficArgs,
                            OnCommonStringArgs{std::to_string(next->Level)});
}

void Pop_CarUp::OnUIBtn_CloseClick() {
    Pop_GoOutActivity::OpenNoAnim();
    Close();
}

// This pop stays open beneath the list of outings, whereas the garage closes itself at the same
// step.
void Pop_CarUp::OnUIBtn_GoOutClick() {
    Pop_GoOutSelectActivity::Open();
}

// Tells the owner however the pop was closed, not just after the close button, which also brings
// back the garage.
void Pop_CarUp::OnClosed() {
    PopBase::OnClosed();
    onClose();
}

}  // namespace Game
