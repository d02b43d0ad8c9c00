/*
 * Lists the goods of the game in rows of four and changes how many of the chosen one are in the
 * bag. Opening copies the list of rows, chooses the first and makes the pop the source of the
 * table. The table asks for a row, the row clones a cell for each of its goods, and a tap on a
 * cell comes back to the pop, which stores the ID and reloads. The choice is kept only as that ID,
 * and the cells work out anew from it whether they are selected.
 */
#include "Scripts/Develope/Pop_DevAddGoods.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/PopMgr.h"

namespace Develope {
FOUND_BY_NAME(Sol_DevAddGoods)
FOUND_BY_NAME(Sol_DevAddGoodsLayout)
FOUND_BY_NAME(Pop_DevAddGoods)

// ---- the list

void Sol_DevAddGoods::InitData(const InBagItemCfgsItem& goods, const std::string& curSelect,
                               const Ref<Engine::TableView>& tableView) {
    item = &goods;
    isSelected = goods.ID == curSelect;
    SetTable(tableView);
    KKImg_Select->SetActive(isSelected);
    ExtendMethods::SetOnClick(UIBtn_Select, {this, &Sol_DevAddGoods::OnUIBtn_SelectClick});
    Goods_Templete->InitData2(DefaultGoods(goods.ID, "0"), false);
}

// The first tap reports a touch, which makes the pop choose these goods and reload. Once selected,
// the tap is passed on to the button of the goods' own cell instead.
void Sol_DevAddGoods::OnUIBtn_SelectClick() {
    isSelected ? Goods_Templete->Get<UIButton>()->onClick.Raise() : Touch();
}

void Sol_DevAddGoodsLayout::InitData(const Goods& goods, const std::string& curSelectGoods) {
    Sol_DevAddGoods->SetActive(false);
    // The same row may be filled more than once, so the copies of the last filling go first;
    // otherwise the new goods would be added behind the old ones.
    for (auto& cell : _solDevAddGoodsList) cell->Destroy();
    _solDevAddGoodsList.clear();
    for (auto* row : goods) {
        Node& copy = Sol_DevAddGoods->GetNode().Clone(*Tran_Content);
        // The template was hidden above, so its copy has to be switched on.
        copy.SetActive(true);
        // The copy sits inside a row and is not made by the table, so it is handed the row's table
        // for its touches.
        copy.Get<Develope::Sol_DevAddGoods>()->InitData(*row, curSelectGoods, Table());
        _solDevAddGoodsList.push_back(&copy);
    }
}

// ---- the pop

Ref<Pop_DevAddGoods> Pop_DevAddGoods::Open() {
    return PopMgr::Instance()->Open<Pop_DevAddGoods>();
}

void Pop_DevAddGoods::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_DevAddGoods::Close});
    // The amount is captured as a copy, since the pair it comes from is gone when the button is
    // pressed.
    for (auto& [button, amount] :
         {std::pair(UIBtn_Add1, 1), {UIBtn_Add10, 10}, {UIBtn_Add100, 100}, {UIBtn_Add1000, 1000}})
        ExtendMethods::SetOnClick(button, {this, [this, amount = amount] { Add(amount); }});
    ExtendMethods::SetOnClick(UIBtn_AddCus, {this, [this] { Add(cusAddAmount); }});
    ExtendMethods::SetOnClick(UIBtn_Clear, {this, &Pop_DevAddGoods::OnUIBtn_ClearClick});
    // Clearing first leaves this pop as the only listener, even if Init runs again.
    Inpt_AddCus->onEndEdit.Clear();
    Inpt_AddCus->onEndEdit.Add({this, &Pop_DevAddGoods::OnInpt_AddCusEndEdit});
}

void Pop_DevAddGoods::Open(const OpenData& data) {
    PopBase::Open(data);
    inBagItemCfgsItems = GameDataMgr::InBagItemCfgs->GetListCopy();
    // With no goods at all the ID stays empty, which Add and the clear button take as nothing
    // chosen.
    curSelectGoodsId = inBagItemCfgsItems.empty() ? "" : inBagItemCfgsItems.front()->ID;
    TV_Content->SetSource(this);
    // The field may already hold a text that nobody edits again, so the amount is read from it at
    // once.
    OnInpt_AddCusEndEdit(Inpt_AddCus->GetText());
}

void Pop_DevAddGoods::Add(int64_t amount) const {
    if (!curSelectGoodsId.empty()) GameDataMgr::_InBagItemUserData->AddItem(curSelectGoodsId, amount);
}

void Pop_DevAddGoods::OnUIBtn_ClearClick() {
    if (!curSelectGoodsId.empty()) GameDataMgr::_InBagItemUserData->ForceSetItemAmount(curSelectGoodsId, 0);
}

void Pop_DevAddGoods::OnInpt_AddCusEndEdit(const std::string& text) {
    cusAddAmount = EngineExtensions::ToLong(text);
}

int Pop_DevAddGoods::numberOfCellsInTableView(Engine::TableView&) {
    // Rounds up, so that a last row that is not full counts too: 9 goods give (9 + 3) / 4 = 3
    // rows, 8 give 2.
    return int((inBagItemCfgsItems.size() + GoodsInRow - 1) / GoodsInRow);
}

void Pop_DevAddGoods::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    // The end is cut at the size of the list. With 9 goods, row 2 starts at 8 and ends at min(12,
    // 9) = 9, so it holds one.
    const size_t first = size_t(cell.Index()) * GoodsInRow,
                 end = std::min(first + GoodsInRow, inBagItemCfgsItems.size());
    auto at = [&](size_t place) { return inBagItemCfgsItems.begin() + ptrdiff_t(place); };
    dynamic_cast<Sol_DevAddGoodsLayout&>(cell).InitData({at(first), at(end)}, curSelectGoodsId);
}

void Pop_DevAddGoods::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    auto* touched = dynamic_cast<Sol_DevAddGoods*>(&cell);
    // Rows are cells as well, so a touch that does not come from goods is ignored.
    if (!touched) return;
    curSelectGoodsId = touched->item->ID;
    TV_Content->Reload();
}

}  // namespace Develope
