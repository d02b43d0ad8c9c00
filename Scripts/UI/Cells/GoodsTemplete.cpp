/*
 * Shows goods as an icon with an amount and, after a tap, a box with their name, use, source and
 * the count in the bag. Both ways to set the goods end in Show, which copies them, looks up their
 * row and lets RefreshUI draw from that state. The box follows isShowDetail, which a click sets
 * and Update clears, and a bag event keeps its count current while the cell is enabled.
 * GoodsItemsGroup fills a row with copies of one template cell.
 */
#include "Scripts/UI/Cells/GoodsTemplete.h"

#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/PopBase.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(GoodsTemplete)
FOUND_BY_NAME(GoodsItemsGroup)

using ExtendMethods::_ToLanguage;

void GoodsTemplete::InitData(const IGoods& wanted, bool showCurAndNeed) {
    // Sets this flag alone; InitData2 sets only the other one, so each keeps what was chosen
    // before.
    m_showCurAndNeed = showCurAndNeed;
    Show(wanted);
}

void GoodsTemplete::InitData2(const IGoods& wanted, bool isShowAmountTxt) {
    m_isShowAmountTxt = isShowAmountTxt;
    Show(wanted);
}

void GoodsTemplete::Show(const IGoods& wanted) {
    // The click is bound only when the button is first found, so a cell that is filled again
    // doesn't bind it twice.
    if (!btn && (btn = Get<UIButton>())) ExtendMethods::SetOnClick(btn, {this, &GoodsTemplete::OnbtnClick});
    // A copy, because later refreshes need the goods when the caller's object may be gone.
    shown.emplace(wanted.GetGoodsID(), wanted.GetGoodsCount());
    cfg = GameDataMgr::InBagItemCfgs->GetDataById(wanted.GetGoodsID());
    isShowDetail = false;
    RefreshUI();
}

void GoodsTemplete::SetIsShowAmountTxt(bool on) {
    m_isShowAmountTxt = on;
    RefreshUI();
}

void GoodsTemplete::RefreshUI() {
    KKTxt_GoodAmount->GetNode().SetActive(m_isShowAmountTxt);
    // SetIsShowAmountTxt may come before any goods are set; then only the number's visibility
    // changes.
    if (!shown) return;
    auto icon = cfg ? LoadAsset<Engine::Sprite>(ABNames::ui, cfg->IconResName) : nullptr;
    for (auto& image : {KKImg_GoodIcon, detalieIcon}) {
        image->SetSprite(icon);
        image->GetNode().SetActive(bool(icon));
    }
    if (m_isShowAmountTxt) RefreshAmount();
    RefreshDetailUI();
}

void GoodsTemplete::RefreshAmount() {
    auto& bag = *GameDataMgr::_InBagItemUserData;
    std::string count = shown->GetGoodsCount();
    // Needing 5 and having 3, the text is "3/5" with m_showCurAndNeed and "5" without. Unknown
    // goods have no row to compare with: they show the plain count in enoughColor.
    bool isShort = m_needCheckEnough && cfg && !bag.CheckConsum(*shown);
    KKTxt_GoodAmount->SetColor(isShort ? notEnoughColor : enoughColor);
    KKTxt_GoodAmount->SetText(m_showCurAndNeed && cfg ? Format("{0}/{1}", bag.GetAmountById(cfg->ID), count)
                                                      : count);
}

// ---- what the goods are good for

void GoodsTemplete::OnbtnClick() {
    // Goods without a row never open the box, which is why RefreshDetailUI can use cfg unchecked
    // once isShowDetail is set.
    isShowDetail = cfg;
    RefreshDetailUI();
    if (isShowDetail) PopEffectHelper::SetPopTweeningFast(*detaile);
}

void GoodsTemplete::Update() {
    if (!isShowDetail || !GetScene().Get<Engine::Input>().Pressed()) return;
    isShowDetail = false;
    RefreshDetailUI();
}

void GoodsTemplete::RefreshDetailUI() {
    detaile->SetActive(isShowDetail);
    if (!isShowDetail) return;
    auto text = [](const std::string& key, const char* ifNone) {
        return _ToLanguage(key.empty() ? ifNone : key);
    };
    if (!cfg->NameID.empty()) nameTxt->SetText(_ToLanguage(cfg->NameID));
    affectTxt->SetText(text(cfg->AffectDescriptionID, "<color=#00E7FF>道具作用：</color>无"));
    getTypeTxt->SetText(text(cfg->AccessDescriptionID, "<color=#00E7FF>获取方式：</color>无"));
    RefreshCurAmount();
    // It opens towards the middle of the screen, where there is room for it.
    Vec2 cell = GetNode().WorldPosition().XY(),
         middle = UIMgr::Instance->uiCamera->GetNode().WorldPosition().XY();
    // A cell right of and below the middle gets the pivot (1, 0), so the box hangs by its lower
    // right corner and grows left and up.
    detaile->SetPivot({cell.x > middle.x ? 1.f : 0.f, cell.y > middle.y ? 1.f : 0.f});
    detaile->SetAnchored({0, 0});
}

void GoodsTemplete::RefreshCurAmount() {
    curHaveTxt->SetText(_ToLanguage("当前拥有:") +
                        std::to_string(GameDataMgr::_InBagItemUserData->GetAmountById(cfg->ID)));
}

void GoodsTemplete::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnBagGoodsItemCountChangedArgs,
                              &GoodsTemplete::OnBagItemCountChanged);
}

void GoodsTemplete::Disabled() {
    MEventCentre::RemoveListener(this);
}

void GoodsTemplete::OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args) {
    if (cfg && args.id == cfg->ID) RefreshCurAmount();
}

// ---- a row of them

void GoodsItemsGroup::SetGoods(const ListOf<IGoods>& goods) {
    // Clearing comes first, so an empty list leaves an empty row.
    ClearAllInstances();
    for (auto* each : goods)
        if (ConsumeHelper::IsNull(*each))
            Log::e("遇到空消耗，跳过");
        else
            CreateInstance(*each);
}

void GoodsItemsGroup::SetGoodsNoCheck(const ListOf<IGoods>& goods) {
    ClearAllInstances();
    for (auto* each : goods) CreateInstance(*each);
}

void GoodsItemsGroup::ClearAllInstances() {
    _Rendering.clear();
    // The copies hang under the group's own node; the template is named here so that it stays.
    EngineExtensions::RemoveAllChild(GetNode(), &cell->GetNode());
}

void GoodsItemsGroup::CreateInstance(const IGoods& goods) {
    Node& copy = cell->GetNode().Clone(GetNode());
    copy.SetActive(true);
    auto* made = copy.Get<GoodsTemplete>();
    // Must precede InitData2, whose refresh applies the colours. Both become the same, so a
    // shortage doesn't show in these rows.
    made->SetColorWhite();
    made->InitData2(goods, true);
    _Rendering.push_back(made);
}

}  // namespace Game
