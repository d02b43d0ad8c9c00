/*
 * Runs the wardrobe tab: a rail of costumes, a figure that tries on the chosen one, and a button
 * that buys it. SetCurrentTag chooses a tab's list and its worn costume; RefreshUI then fills the
 * rail through the table callbacks and dresses the figure, so it has to follow. A touch on a
 * costume that isn't locked, or a purchase, changes the choice or the wardrobe and ends in
 * RefreshUI as well. The choice, the tab and the scroll place are static, so a group opened anew
 * goes on from them.
 */
#include "Scripts/Store/Group_StoreDress.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/UI/Cells/PriceText.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Sol_StoreDressInfo)
FOUND_BY_NAME(Group_StoreDress)

namespace {

using ExtendMethods::_ToLanguage;

CharacterDressUserData& Wardrobe() {
    return *GameDataMgr::_CharacterDressUserData;
}

// Indexed by Tag, so the order has to match it. There is no range check here; SetCurrentTag makes
// it before the call.
ECostumeType TypeOf(int32_t tag) {
    constexpr ECostumeType types[] = {ECostumeType::Clothes, ECostumeType::Hair, ECostumeType::Wing};
    return types[tag];
}

const std::string& WornOf(int32_t tag) {
    auto& worn = Wardrobe();
    return tag == Group_StoreDress::Clothes ? worn.DressClothes
           : tag == Group_StoreDress::Hair  ? worn.DressHair
                                            : worn.DressWing;
}

}  // namespace

// ---- on the rail

void Sol_StoreDressInfo::InitData(const CostumeCfgsItem& wanted, const std::string& curCostumeId) {
    costume = &wanted;
    ExtendMethods::SetOnClick(UIBtn_Dress, {this, &Sol_StoreDressInfo::Touch});
    // Kept as of this filling; tableCellTouched decides by it, so the rail has to be reloaded once
    // the wardrobe changes.
    storeCostumeStatus = Wardrobe().GetCostumeStatus(wanted.ID);
    Tran_HighLight->SetActive(wanted.ID == curCostumeId);
    std::string name = _ToLanguage(wanted.NameID), status;
    switch (storeCostumeStatus) {
        case EStoreCostumeStatus::Lock:
            name = "？？？";
            status = "<sprite=Lock_icon/><color=#CE4979>" + _ToLanguage("Store_UI_1009") + "</color>";
            break;
        case EStoreCostumeStatus::NotBuy:
            status = PriceText(wanted.Price);
            break;
        case EStoreCostumeStatus::AreadyHave:
            status = "<color=#8B7AA8>" + _ToLanguage("Store_UI_1015") + "</color>";
            break;
        case EStoreCostumeStatus::Dressing:
            name = "<sprite=Cloth_icon/>" + name;
            status = "<color=#1FB3A3>" + _ToLanguage("Store_UI_1014") + "</color>";
            break;
    }
    ImgTxt_Name->SetText(name);
    ImgTxt_Status->SetText(status);
    // Set in either case, or a cell filled again would keep the tint of a locked costume.
    ShowPicture(storeCostumeStatus == EStoreCostumeStatus::Lock ? lockColor : Color());
}

void Sol_StoreDressInfo::ShowPicture(Color tint) {
    const auto type = FromText<ECostumeType>(costume->Type);
    const bool isHair = type == ECostumeType::Hair;
    // Both are switched each time, as the cell may have shown the other kind before.
    SK_Hair->GetNode().SetActive(isHair);
    KKImg_DressIcon->GetNode().SetActive(!isHair);
    if (isHair) {
        SK_Hair->GetNode().Get<ChangeHairSkinCtr>()->Equip(costume->ID);
        SK_Hair->SetColor(tint);
    } else {
        KKImg_DressIcon->SetSprite(LoadAsset<Engine::Sprite>(
            type == ECostumeType::Wing ? ABNames::character : ABNames::charactericon, costume->IconRes));
        KKImg_DressIcon->SetColor(tint);
    }
}

// ---- the tab

int32_t Group_StoreDress::TagOf(const CostumeCfgsItem& costume) {
    return costume.Type == "Hair" ? Hair : costume.Type == "Wing" ? Wing : Clothes;
}

void Group_StoreDress::InitData() {
    for (auto& tab : {Tog_Dress1st, Tog_Dress2nd, Tog_Dress3rd})
        ExtendMethods::SetOnValueChanged(tab, {this, &Group_StoreDress::OnTabChanged});
    ExtendMethods::SetOnClick(UIBtn_BuyOrDress, {this, &Group_StoreDress::OnUIBtn_BuyOrDressClick});
    SK_Character->Play(0, "Stand_Idle", true);
    SK_Character->Play(1, "EyesWink", true);
    TV_Dress->SetSource(this);
    // Coming back, the player finds the costume that was chosen last.
    const std::string last = curCostume;
    // Puts the worn costume into curCostume, hence the copy before it. The last choice comes back
    // only if this tab's list has it.
    SetCurrentTag(showTag);
    if (std::ranges::count(costumeCfgsItems, last, &CostumeCfgsItem::ID)) curCostume = last;
}

void Group_StoreDress::SetCurrentTag(int32_t type) {
    if (type < Clothes || type > Wing) return Log::e("未经处理的类型");
    showTag = type;
    costumeCfgsItems = GameDataMgr::CostumeCfgs->GetDatabyType(TypeOf(type), false);
    curCostume = WornOf(type);
    // SetOn may call OnTabChanged; the flag keeps that from choosing the tab again and from
    // setting Position to 0.
    isSettingTab = true;
    Ref<UITab> tabs[] = {Tog_Dress1st, Tog_Dress2nd, Tog_Dress3rd};
    tabs[type]->SetOn(true);
    isSettingTab = false;
}

void Group_StoreDress::OnTabChanged(bool isOn) {
    if (!isOn || isSettingTab) return;
    Ref<UITab> tabs[] = {Tog_Dress1st, Tog_Dress2nd, Tog_Dress3rd};
    for (int32_t i = Clothes; i <= Wing; i++)
        if (tabs[i]->IsOn()) SetCurrentTag(i);
    // Set before RefreshUI, which scrolls to it: a newly opened tab starts at its beginning.
    Position = 0;
    RefreshUI();
}

void Group_StoreDress::RefreshUI() {
    // Read before Reload, so that filling the rail can't change the place to return to.
    const float place = Position;
    TV_Dress->Reload();
    TV_Dress->SetScroll(place);
    RefreshCharacter();
}

void Group_StoreDress::RefreshCharacter() {
    auto* skin = SK_Character->GetNode().Get<ChangeCharacterSkinCtr>();
    // A copy, so trying on adds the chosen costume to the figure without noting it in the wardrobe
    // as worn.
    auto worn = Wardrobe().GetNowDressSkinId();
    if (!curCostume.empty()) worn.push_back(curCostume);
    skin->Equip(worn);

    auto* row = curCostume.empty() ? nullptr : GameDataMgr::CostumeCfgs->GetDataById(curCostume);
    Tran_DressStatusBg->SetActive(row);
    Tran_PropertyContent->SetActive(row);
    Rail->SetActive(!row || (row->CostumeAffects.empty() && row->CostumeConsumes.empty()));
    KKTxt_DressName->SetText(row ? _ToLanguage(row->NameID) : "");
    if (!row) return Tran_DressNeedConsum->SetActive(false);
    const auto status = Wardrobe().GetCostumeStatus(curCostume);
    const bool isForSale = status == EStoreCostumeStatus::NotBuy,
               isWorn = status == EStoreCostumeStatus::Dressing;
    // For sale, the button can be pressed; worn, it shows but can't be; locked or merely owned, it
    // is hidden. For sale at 300, Tran_Buy and the price show; at 0, Tran_Free does.
    UIBtn_BuyOrDress->GetNode().SetActive(isForSale || isWorn);
    UIBtn_BuyOrDress->SetInteractable(isForSale);
    Tran_Using->SetActive(isWorn);
    Tran_Buy->SetActive(isForSale && row->Price > 0);
    Tran_Free->SetActive(isForSale && row->Price < 1);
    ImgTxt_CurPrice->GetNode().SetActive(isForSale && row->Price > 0);
    ImgTxt_CurPrice->SetText(PriceText(row->Price));
    ImgTxt_DressBuyNotEnough->GetNode().SetActive(isForSale);
    if (isForSale) ImgTxt_DressBuyNotEnough->SetTxt(GoodsID::ID_Coin, row->Price);
    // A locked costume shows its goods too, so the player sees them before it can be bought; an
    // owned one no longer does.
    const bool costsMore =
        (isForSale || status == EStoreCostumeStatus::Lock) && !row->CostumeConsumes.empty();
    Tran_DressNeedConsum->SetActive(costsMore);
    if (costsMore) Tran_DressConsumContent->SetConsume(row->CostumeConsumes);
    RefreshProperties(*row);
}

void Group_StoreDress::RefreshProperties(const CostumeCfgsItem& costume) {
    RowsOf<PropertyChangeTemplete> rows{ChangeInfo_DressProp, Tran_PropertyContent};
    rows.Clear();
    for (auto& affect : costume.CostumeAffects)
        rows.Add().InitData({AffectHelper::ConvertToString(affect, false), ""});
}

void Group_StoreDress::LateUpdate() {
    // Follows the scroll all the time, so that RefreshUI and a later opening find the place.
    Position = TV_Dress->Scroll();
}

int Group_StoreDress::numberOfCellsInTableView(Engine::TableView&) {
    return int(costumeCfgsItems.size());
}

void Group_StoreDress::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    // Index counts in costumeCfgsItems, so once SetCurrentTag has changed that list the rail must
    // be reloaded.
    static_cast<Sol_StoreDressInfo&>(cell).InitData(*costumeCfgsItems[size_t(cell.Index())], curCostume);
}

void Group_StoreDress::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    auto& touched = static_cast<Sol_StoreDressInfo&>(cell);
    const std::string id = touched.costume->ID;
    // A touch on a locked costume only names a condition that isn't met; the choice and the figure
    // stay as they were.
    if (touched.storeCostumeStatus == EStoreCostumeStatus::Lock) {
        if (auto* missing = ConditionHelper::GetNotMeetCondition(touched.costume->Unlock))
            UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*missing, true));
        return;
    }
    // Compared before curCostume changes, so that touching the chosen costume again plays no
    // effect. An owned costume is put on at once, one for sale is just tried on.
    const bool isNew = curCostume != id;
    curCostume = id;
    if (touched.storeCostumeStatus == EStoreCostumeStatus::AreadyHave) return Wear(id);
    RefreshUI();
    if (isNew) dressChangeFX->Play();
}

void Group_StoreDress::Wear(const std::string& costumeId) {
    Wardrobe().DressCostume(costumeId);
    RefreshUI();
    dressChangeFX->Play();
}

void Group_StoreDress::OnUIBtn_BuyOrDressClick() {
    auto* row = curCostume.empty() ? nullptr : GameDataMgr::CostumeCfgs->GetDataById(curCostume);
    // Asks the wardrobe again rather than the cell, so a press on a costume already bought takes
    // nothing.
    if (!row || Wardrobe().GetCostumeStatus(curCostume) != EStoreCostumeStatus::NotBuy) return;
    std::vector<DefaultGoods> price;
    // Goods and coins go into one list, checked and taken together: 2 of one good and a Price of
    // 300 make two entries. A free costume still adds an entry of 0 coins.
    for (auto& goods : row->CostumeConsumes) price.emplace_back(goods.GoodsID, goods.GetGoodsCount());
    price.emplace_back(GoodsID::ID_Coin, std::to_string(row->Price));
    auto& bag = *GameDataMgr::_InBagItemUserData;
    std::string missing;
    if (!bag.CheckConsum(price, &missing))
        return UIMgr::ShowMessageCenter(missing == GoodsID::ID_Coin ? "Store_Tip_1004" : "Store_Tip_1006");
    // Before AddCostume, so a payment that fails gives no costume.
    if (!bag.ReleaseItem(price, &missing)) return Log::e(Format("扣除物品:{0}失败", missing));
    Wardrobe().AddCostume(row->ID, false);
    MAudioMgr::Instance()->PlayBought();
    Wear(row->ID);
}

void Group_StoreDress::FocusTo(const std::string& id) {
    constexpr float WayThere = 0.1f;
    auto place = std::ranges::find(costumeCfgsItems, id, &CostumeCfgsItem::ID);
    // An id that isn't in this tab sends the rail to the first cell, yet still becomes the chosen
    // costume.
    const int cell = place == costumeCfgsItems.end() ? 0 : int(place - costumeCfgsItems.begin());
    curCostume = id;
    TV_Dress->JumpTo(cell, WayThere);
    // Group and cell are parameters, not captures: the lambda is gone once the routine waits,
    // while parameters live in its frame. The group may go during the wait, so it is tested
    // afterwards.
    StartRoutine(
        [](Ref<Group_StoreDress> self, int cell) -> Routine {
            co_await Seconds(WayThere);
            if (!self) co_return;
            self->RefreshUI();
            // Filled anew, the rail stands where it was a frame ago, on the way there.
            self->TV_Dress->JumpTo(cell);
        }(this, cell),
        "FocusTo");
}

void Group_StoreDress::SelectTo(const std::string& ID) {
    auto* row = GameDataMgr::CostumeCfgs->GetDataById(ID);
    // Comes first, because FocusTo searches the open tab's list and its choice must win over the
    // worn costume. An ID without a row opens the clothes.
    SetCurrentTag(row ? TagOf(*row) : Clothes);
    FocusTo(ID);
}

}  // namespace Game
