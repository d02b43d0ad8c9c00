#pragma once
#include <optional>

#include "Engine/UI/TableView.h"
#include "Scripts/Tables/GoodsItem.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

struct OnBagGoodsItemCountChangedArgs;

/// An amount of goods, won or to be paid: a picture and a number, "goods" in templates. A tap opens what the
/// goods are good for, and the next press anywhere closes it.
class GoodsTemplete : public Engine::TableViewCell, protected AssetUser {
public:
    /// With `showCurAndNeed` the number says how much the player has of how much is needed.
    void InitData(const IGoods& wanted, bool showCurAndNeed);
    void InitData2(const IGoods& wanted, bool isShowAmountTxt);
    void InitData(const GoodsItem& wanted, bool isShowAmountTxt) { InitData2(wanted, isShowAmountTxt); }

    /// What it shows; none before the first InitData.
    const IGoods* goods() const { return shown ? &*shown : nullptr; }
    bool isShowAmountTxt() const { return m_isShowAmountTxt; }
    void SetIsShowAmountTxt(bool on);

    // ---- count from the next refresh
    /// Whether the number says by its colour that the player can't pay.
    bool needCheckEnough() const { return m_needCheckEnough; }
    void SetNeedCheckEnough(bool on) { m_needCheckEnough = on; }
    void SetColor(Color color) { enoughColor = notEnoughColor = color; }
    void SetColorWhite() { SetColor({}); }

    void RefreshUI();

private:
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void Show(const IGoods& wanted);
    void OnbtnClick();
    void RefreshAmount();
    void RefreshDetailUI();
    void RefreshCurAmount();
    void OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args);

    Ref<KKImage> KKImg_GoodsIconBg, KKImg_GoodIcon, detalieIcon;
    Ref<KKText> KKTxt_GoodAmount;
    /// What the goods are good for.
    Ref<Node> detaile;
    Ref<KKText> nameTxt, affectTxt, getTypeTxt, curHaveTxt;
    bool m_isShowAmountTxt = true, m_showCurAndNeed = false, m_needCheckEnough = true;
    Color enoughColor{96 / 255.f, 200 / 255.f, 253 / 255.f}, notEnoughColor{1, 97 / 255.f, 155 / 255.f};

    Ref<UIButton> btn;
    std::optional<DefaultGoods> shown;
    /// None for goods that nobody knows.
    const InBagItemCfgsItem* cfg = nullptr;
    bool isShowDetail = false;

    DESCRIBE(GoodsTemplete, TableViewCell, KKImg_GoodsIconBg, KKImg_GoodIcon, KKTxt_GoodAmount,
             m_isShowAmountTxt, m_showCurAndNeed, m_needCheckEnough, enoughColor, notEnoughColor, detaile,
             nameTxt, affectTxt, getTypeTxt, curHaveTxt, detalieIcon)
};

/// A row of goods.
class GoodsItemsGroup : public Component {
public:
    /// Leaves out what is none, with an error line.
    void SetGoods(const ListOf<IGoods>& goods);
    void SetAwards(const ListOf<IGoods>& goods) { SetGoods(goods); }
    void SetConsume(const ListOf<IGoods>& goods) { SetGoods(goods); }
    void SetGoodsNoCheck(const ListOf<IGoods>& goods);
    void ClearAllInstances();

private:
    void CreateInstance(const IGoods& goods);

    /// The hidden cell that all are copied from.
    Ref<GoodsTemplete> cell;
    std::vector<Ref<GoodsTemplete>> _Rendering;

    DESCRIBE(GoodsItemsGroup, Component, cell)
};

}  // namespace Game
