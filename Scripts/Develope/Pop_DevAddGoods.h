#pragma once
#include "Engine/UI/InputField.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Develope {

using namespace Game;

/// Some goods in the list. A tap chooses them; a second one tells what they are good for.
class Sol_DevAddGoods : public Engine::TableViewCell {
public:
    void InitData(const InBagItemCfgsItem& goods, const std::string& curSelect,
                  const Ref<Engine::TableView>& tableView);
    const InBagItemCfgsItem* item = nullptr;

private:
    void OnUIBtn_SelectClick();

    Ref<KKImage> KKImg_Select;
    Ref<GoodsTemplete> Goods_Templete;
    Ref<UIButton> UIBtn_Select;
    bool isSelected = false;

    DESCRIBE(Sol_DevAddGoods, TableViewCell, KKImg_Select, Goods_Templete, UIBtn_Select)
};

/// A row with up to four of them.
class Sol_DevAddGoodsLayout : public Engine::TableViewCell {
public:
    using Goods = std::vector<const InBagItemCfgsItem*>;
    void InitData(const Goods& goods, const std::string& curSelectGoods);

private:
    /// The hidden one that all are copied from.
    Ref<Develope::Sol_DevAddGoods> Sol_DevAddGoods;
    Ref<Node> Tran_Content;
    std::vector<Ref<Node>> _solDevAddGoodsList;

    DESCRIBE(Sol_DevAddGoodsLayout, TableViewCell, Sol_DevAddGoods, Tran_Content)
};

/// Adds any goods of the game to the bag, or takes them away. For developers.
class Pop_DevAddGoods : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_DevAddGoods> Open();

    int numberOfCellsInTableView(Engine::TableView& table) override;
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    static constexpr size_t GoodsInRow = 4;

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { TV_Content->Reload(); }
    void Add(int64_t amount) const;
    void OnUIBtn_ClearClick();
    void OnInpt_AddCusEndEdit(const std::string& text);

    Ref<UIButton> UIBtn_Close, UIBtn_Add1, UIBtn_Add10, UIBtn_Add100, UIBtn_Add1000, UIBtn_AddCus,
        UIBtn_Clear;
    Ref<Engine::TableView> TV_Content;
    Ref<Engine::InputField> Inpt_AddCus;

    Sol_DevAddGoodsLayout::Goods inBagItemCfgsItems;
    std::string curSelectGoodsId;
    int64_t cusAddAmount = 0;

    DESCRIBE(Pop_DevAddGoods, PopBase, UIBtn_Close, UIBtn_Add1, UIBtn_Add10, UIBtn_Add100, UIBtn_Add1000,
             UIBtn_AddCus, UIBtn_Clear, TV_Content, Inpt_AddCus)
};

}  // namespace Develope
