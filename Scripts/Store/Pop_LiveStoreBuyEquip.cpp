/*
 * Takes one piece of equipment through purchase, delivery, unpacking and use. SetData picks the
 * piece; from then on Refresh draws everything from cfgData and from the user's record and status,
 * which are read anew each time. Both ways of buying go through Pay, which takes the price, and
 * then Grant, which adds the piece and starts its delivery. While a delivery runs, a timer calls
 * CountDown every second, and delivery events bring a full Refresh. Callbacks that hand out an
 * ad's reward do not use the pop, so they work without it.
 */
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/GamePurchase.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/ReddotMgr.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Store/Pop_StatsIncrease.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Cells/PriceText.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(Pop_LiveStoreBuyEquip)

namespace {

using ExtendMethods::_ToLanguage;

InBagItemUserData& Bag() {
    return *GameDataMgr::_InBagItemUserData;
}
LiveRoomEquipUserData& Equipment() {
    return *GameDataMgr::_LiveRoomEquipUserData;
}

// A piece without coins in its price gives 0, which PriceOrFree receives as the price.
int64_t CoinPrice(const LiveRoomEquipCfgsItem& equip) {
    auto coins = std::ranges::find(equip.BuyConsums, GoodsID::ID_Coin, &LREquipGoods::GoodsID);
    return coins == equip.BuyConsums.end() ? 0 : coins->GoodsCount;
}

/// Sends it on its way, whatever screen shows it, and tells what the room has gained.
void Grant(const LiveRoomEquipCfgsItem& equip) {
    auto& room = *GameDataMgr::_LiveRoomUserData;
    // Copies, because room refers to the live record: the scores after the purchase are compared
    // with these.
    const int64_t hardware = room.hardwareScore, decoration = room.decorationScore;
    // The time of arrival is fixed here in server time: bought at 1000 with 60 seconds of
    // delivery, it ends at 1060. If the piece is not added, no sound, parcel or event follows.
    if (!Equipment().AddANewEquip(equip.ID, TimeHelper::GetServerTime() + equip.DeliverSecond, false)) return;
    MAudioMgr::Instance()->PlayBought();
    // One that takes no time arrives here, and the pop that shows it hears of it: the parcel comes first.
    if (auto& deliveries = GameObserverMgr::Instance().liveEquip)
        deliveries->AddAEquipToDeliverList(equip.ID);
    // A purchase that leaves both scores as they were opens no pop, yet the event below is still
    // sent.
    if (room.hardwareScore != hardware || room.decorationScore != decoration)
        PopMgr::Instance()->Open<Pop_StatsIncrease>(
            Pop_StatsIncreaseOpenArgs{hardware, room.hardwareScore, decoration, room.decorationScore});
    MEventCentre::Broadcast(MEventType::OnAddDecoratSuc, OnAddDecoratSucArgs{equip.ID});
}

/// Takes all or nothing. An ad pays the coins that are missing.
bool Pay(const LiveRoomEquipCfgsItem& equip, bool isWithAd) {
    std::vector<DefaultGoods> price;
    for (auto& goods : equip.BuyConsums) {
        int64_t amount = goods.GoodsCount;
        // The ad lowers the coins alone; other goods are asked for in full.
        if (isWithAd && goods.GoodsID == GoodsID::ID_Coin)
            amount = GamePurchase::AmountBesideAd(GoodsID::ID_Coin, amount);
        price.emplace_back(goods.GoodsID, ToText(amount));
    }
    std::string missing;
    // ReleaseItem is reached when the check has passed for the whole price. A failure in either
    // step names the goods in missing and leads to the same message.
    if (Bag().CheckConsum(price, &missing) && Bag().ReleaseItem(price, &missing)) return true;
    UIMgr::ShowMessageCenter(
        Format(_ToLanguage("扣除{0}失败!"), _ToLanguage(GameDataMgr::InBagItemCfgs->GetItemNameID(missing))));
    return false;
}

/// Whether coins are all that is missing.
bool IsOnlyGoldNotEnough(const LiveRoomEquipCfgsItem& equip) {
    std::vector<const IGoods*> missing;
    ConsumeHelper::CheckConsume(equip.BuyConsums, &missing);
    // False when nothing is missing, and also when coins and another item are both short, since an
    // ad could not make up for the item.
    return missing.size() == 1 && missing.front()->GetGoodsID() == GoodsID::ID_Coin;
}

}  // namespace

Ref<Pop_LiveStoreBuyEquip> Pop_LiveStoreBuyEquip::Open() {
    return PopMgr::Instance()->Open<Pop_LiveStoreBuyEquip>();
}

void Pop_LiveStoreBuyEquip::Init(const OpenData&) {
    using Self = Pop_LiveStoreBuyEquip;
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Self::OnUIBtn_CloseClick});
    ExtendMethods::SetOnClick(UIBtn_Buy, {this, &Self::OnUIBtn_BuyClick});
    ExtendMethods::SetOnClick(UIBtn_AD, {this, &Self::OnUIBtn_ADClick});
    ExtendMethods::SetOnClick(UIBtn_UseOrSign, {this, &Self::OnUIBtn_UseOrSignClick});
    ExtendMethods::SetOnClick(UIBtn_ADFillCoin, {this, &Self::OnUIBtn_ADFillCoinClick});
}

void Pop_LiveStoreBuyEquip::Enabled() {
    PopBase::Enabled();
    // The game may have been away while the delivery went on, so the time left is worked out again
    // on return.
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs, &Pop_LiveStoreBuyEquip::Refresh);
    MEventCentre::AddListener(this, MEventType::OnEquipDeliverStatusChangedArgs,
                              &Pop_LiveStoreBuyEquip::OnDeliverStatusChanged);
}

void Pop_LiveStoreBuyEquip::Disabled() {
    PopBase::Disabled();
    MEventCentre::RemoveListener(this);
    // TimerMgr holds the timer, not the pop, so it would go on ticking if it were not ended here.
    TimerMgr::Instance().Destroy(TimerKeyEnum::Pop_LiveStoreBuyEquip);
}

void Pop_LiveStoreBuyEquip::SetData(const Pop_LiveStoreBuyEquipOpenArgs& args) {
    // Stored before the checks, so that closing still reports back when the ID turns out to be
    // empty or unknown.
    closeCallBack = args.closeCallBack;
    if (args.equipId.empty()) return Log::e("直播间设施配置数据id为null");
    cfgData = GameDataMgr::LiveRoomEquipCfgs->GetDataById(args.equipId);
    if (!cfgData) return Log::e("配置数据为空");
    Refresh();
    // The piece has now been seen, so its red dot is turned off.
    ReddotMgr::Instance().MarkReddot("LiveStore_Dec__Find", false, cfgData->ID);
}

void Pop_LiveStoreBuyEquip::OnClosed() {
    PopBase::OnClosed();
    closeCallBack();
}

// Null as long as the piece has not been bought. Needs cfgData, as do Status and SecondsLeft.
const LiveRoomEquipUserDataArgs* Pop_LiveStoreBuyEquip::Record() const {
    return Equipment().GetEquipDataById(cfgData->ID);
}

EStoreRoomEquipStatus Pop_LiveStoreBuyEquip::Status() const {
    return Equipment().GetEquipStatus(cfgData->ID);
}

int64_t Pop_LiveStoreBuyEquip::SecondsLeft() const {
    auto* record = Record();
    // Never negative: with an end at 1060, 15 seconds are left at 1045 and 0 at 1100. Without a
    // record it is 0 too, so 0 alone does not mean that the piece has arrived.
    return record ? std::max<int64_t>(0, record->EndTimeStamp - TimeHelper::GetServerTime()) : 0;
}

// ---- how it looks

void Pop_LiveStoreBuyEquip::Refresh() {
    // Opening the pop can call this through RefreshUI before SetData has chosen a piece.
    if (!cfgData) return;
    KKTxt_EquipName->SetText("Lv." + cfgData->VerticalType + " " + _ToLanguage(cfgData->NameID));
    KKTxt_EquipDes->SetText(_ToLanguage(cfgData->DescriptionID));
    KKImg_EquipIcon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::roomequipicon, cfgData->ItemIcon));
    RefreshLists();
    RefreshBottom();
    // Refresh runs many times in the life of the pop. The timer goes by a fixed key, and CountDown
    // and Disabled end it by that key.
    if (SecondsLeft() > 0)
        TimerMgr::Instance().AddTimerRepeat(TimerKeyEnum::Pop_LiveStoreBuyEquip, 1,
                                            {this, &Pop_LiveStoreBuyEquip::CountDown});
}

void Pop_LiveStoreBuyEquip::RefreshLists() {
    RowsOf<ConditionTemplete> conditions{Sol_StoreEquipAffectOrCondition, Tran_ConditionContent},
        affects{Sol_StoreEquipAffectOrCondition, Tran_EquipAffectContent};
    // Emptied first, or each Refresh would add the same lines again.
    conditions.Clear();
    affects.Clear();
    for (auto& condition : cfgData->BuyConds) conditions.Add().InitData(condition);
    // Effects of type PerIncreaseAud are left out of the list.
    for (auto& affect : cfgData->Affects)
        if (affect.Type != ToText(EAffectType::PerIncreaseAud)) affects.Add().InitData(affect);

    // Conditions and price matter until the purchase; once there is a record, they are hidden.
    Tran_ConditionAndConsum->SetActive(!Record());
    // The first entry of BuyConsums is taken to be the coins, which the price text already shows,
    // and is skipped. Coins and two other goods give a list of two; coins alone hide it. The table
    // must therefore keep coins in front.
    const bool costsMore = cfgData->BuyConsums.size() > 1;
    Tran_KKTextConsum->SetActive(costsMore);
    Tran_ConsumContent->GetNode().SetActive(costsMore);
    if (costsMore)
        Tran_ConsumContent->SetConsume(
            std::vector(cfgData->BuyConsums.begin() + 1, cfgData->BuyConsums.end()));
}

void Pop_LiveStoreBuyEquip::RefreshBottom() {
    using enum EStoreRoomEquipStatus;
    const auto status = Status();
    auto* record = Record();
    UIBtn_Buy->GetNode().SetActive(status == NotBuy);
    // Between the end of the countdown and the change of status the piece still counts as on its
    // way, but there is no time left for an ad to save.
    UIBtn_AD->GetNode().SetActive(status == AreadyBuyNotHave && SecondsLeft() > 0);
    Tran_Wait->SetActive(status == AreadyBuyNotHave);
    Tran_InUse->SetActive(status == InUse);
    UIBtn_UseOrSign->GetNode().SetActive(status == AreadyHave);
    // Has to agree with OnUIBtn_UseOrSignClick, which goes by the same flag: set, the click puts
    // the piece to use; not set, it turns to the parcel.
    KKTxt_UseOrSign->SetText(_ToLanguage(record && record->isUnwrapping ? "StoreDecorate_Button_1002"
                                                                        : "StoreDecorate_Button_1003"));
    ImgTxt_Price->SetText(PriceOrFree(CoinPrice(*cfgData)));
    ImgTxt_EquipCountDown->SetText("<sprite=Timer_icon/>" + Tools::FormatTime1(int32_t(SecondsLeft())));
    RefreshShortfall();
}

void Pop_LiveStoreBuyEquip::RefreshShortfall() {
    const int64_t price = CoinPrice(*cfgData);
    int64_t missing = 0;
    // Once the piece is bought, missing coins no longer matter, so tip and ad button both stay
    // hidden.
    const bool isForSale = Status() == EStoreRoomEquipStatus::NotBuy,
               isShort = isForSale && !Bag().CheckConsum(GoodsID::ID_Coin, price, &missing);
    ImgTxt_Tip->GetNode().SetActive(isShort);
    if (isShort) {
        auto& goods = *GameDataMgr::InBagItemCfgs;
        ImgTxt_Tip->SetText(Format(_ToLanguage("{0}不足!还差<sprite={1}/>{2}"),
                                   _ToLanguage(goods.GetItemNameID(GoodsID::ID_Coin)),
                                   goods.GetItemIconRes(GoodsID::ID_Coin), missing));
    }
    // Offered when the ad would really complete the purchase: conditions met, nothing but coins
    // short, and a gap that GamePurchase lets an ad cover. The conditions are tested silently, as
    // the player has not tapped anything.
    UIBtn_ADFillCoin->GetNode().SetActive(
        isShort && IsMeetCondition(false) && IsOnlyGoldNotEnough(*cfgData) &&
        GamePurchase::CanAdPayRest(GoodsID::ID_Coin, price, cfgData->VideoFixCoin));
}

void Pop_LiveStoreBuyEquip::CountDown() {
    // While time is left, just the lower part is redrawn, which spares rebuilding the lists every
    // second.
    if (SecondsLeft() > 0) return RefreshBottom();
    // Ended before the full Refresh, which does not start it again because no seconds are left.
    TimerMgr::Instance().Destroy(TimerKeyEnum::Pop_LiveStoreBuyEquip);
    Refresh();
}

void Pop_LiveStoreBuyEquip::OnDeliverStatusChanged(const OnEquipDeliverStatusChangedArgs&) {
    Refresh();
    // A piece with no delivery time goes straight on to its parcel, as if the player had pressed
    // the button. One already being unwrapped is left alone, since that press would put it to use.
    if (!cfgData || cfgData->DeliverSecond != 0 || Status() != EStoreRoomEquipStatus::AreadyHave) return;
    if (auto* record = Record(); record && !record->isUnwrapping) OnUIBtn_UseOrSignClick();
}

// ---- what the player does

bool Pop_LiveStoreBuyEquip::IsMeetCondition(bool isShowMsg) const {
    auto* missing = ConditionHelper::GetNotMeetCondition(cfgData->BuyConds);
    // With isShowMsg the player is told one unmet condition, and a lack of fans has a text of its
    // own. Without it this is a plain test.
    if (missing && isShowMsg)
        UIMgr::ShowMessageCenter(missing->GetConditionType() == ToText(EConditionType::NeedFans)
                                     ? "Store_Tip_1005"
                                     : ConditionHelper::ConvertToString(*missing, true));
    return !missing;
}

void Pop_LiveStoreBuyEquip::OnUIBtn_BuyClick() {
    if (!cfgData) return Log::e("配置数据为空");
    // Checked again on the click, whatever the button showed. Conditions come before the price, so
    // their message wins when both fail.
    if (Status() != EStoreRoomEquipStatus::NotBuy || !IsMeetCondition(true)) return;
    std::string goods;
    int64_t missing = 0;
    if (!Bag().CheckConsum(cfgData->BuyConsums, &goods, &missing))
        return UIMgr::ShowMessageCenter(
            goods == GoodsID::ID_Coin
                ? "Store_Tip_1004"
                : Format(_ToLanguage("{0}还差{1}个"),
                         _ToLanguage(GameDataMgr::InBagItemCfgs->GetItemNameID(goods)), missing));
    // Paid first, granted after: a failed payment, which Pay reports itself, ends here with
    // nothing added.
    if (!Pay(*cfgData, false)) return;
    Grant(*cfgData);
    Refresh();
}

void Pop_LiveStoreBuyEquip::OnUIBtn_ADFillCoinClick() {
    if (!IsMeetCondition(true)) return;
    AdsPlayMgr::Reward().Play(
        [equip = cfgData] {
            // Bought plainly in the meantime: there is nothing left to pay for.
            if (Equipment().CheckHaveEquip(equip->ID)) return;
            if (Pay(*equip, true)) Grant(*equip);
        },
        "补足差价-硬币", "", {this, &Pop_LiveStoreBuyEquip::Refresh});
}

void Pop_LiveStoreBuyEquip::OnUIBtn_ADClick() {
    // The delivery may have ended since the button was drawn; then no ad is played and the buttons
    // are brought up to date.
    if (SecondsLeft() <= 0) return RefreshBottom();
    AdsPlayMgr::Reward().Play(
        [id = cfgData->ID] {
            // The end is moved to now before the deliveries are checked, so that the check finds
            // this piece due.
            Equipment().SetEquipEndTimeStampsAsNow(id);
            if (auto& deliveries = GameObserverMgr::Instance().liveEquip) deliveries->CheckEquipIsDone();
        },
        "立即到货", "", {this, [this] {
                             Ways::PresentParcel();
                             Close();
                         }});
}

void Pop_LiveStoreBuyEquip::OnUIBtn_UseOrSignClick() {
    auto* record = Record();
    // Without a record, or before arrival, the click does nothing and the pop stays open.
    if (!record || Status() != EStoreRoomEquipStatus::AreadyHave) return;
    if (record->isUnwrapping)
        Equipment().UseEquip(cfgData->ID);
    else if (Ways::PresentParcel)
        Ways::PresentParcel();
    Close();
}

}  // namespace Game
