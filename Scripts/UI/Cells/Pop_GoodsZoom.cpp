/*
 * Shows a list of goods in a table, five to a row, inside a body that shrinks when the rows are
 * few. Open takes the goods out of its arguments, RefreshUI sizes the body and reloads the table,
 * and the table asks back for the number of rows and for the content of each cell. Init has to run
 * before RefreshUI: it sets the table's source and the greatest height.
 */
#include "Scripts/UI/Cells/Pop_GoodsZoom.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_GoodsZoom)
FOUND_BY_NAME(Sol_GoodsZoomLayout)

namespace {
constexpr size_t PerRow = 5;
}

Ref<Pop_GoodsZoom> Pop_GoodsZoom::Open() {
    return PopMgr::Instance()->Open<Pop_GoodsZoom>();
}

void Pop_GoodsZoom::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_GoodsZoom::OnUIBtn_CloseClick});
    TV_Content->SetSource(this);
    // Read before RefreshUI first shrinks the body; a later reading would make the shrunken height
    // the limit.
    fullHeight = Tran_PopBody->Size().y;
}

void Pop_GoodsZoom::Open(const OpenData& args) {
    PopBase::Open(args);
    // Arguments of another type leave the data as it was.
    if (auto* given = std::any_cast<Pop_GoodsZoomOpenArgs>(&args)) data = *given;
}

void Pop_GoodsZoom::RefreshUI(const OpenData&) {
    if (!data.title.empty()) KKTxt_Title->SetText(data.title);
    constexpr float RowHeight = 102, Frame = 118;
    // Two rows are the least, so the body is 322 high for up to 10 goods and 424 for 11 to 15,
    // unless fullHeight is less.
    const int rows = std::max(2, numberOfCellsInTableView(*TV_Content));
    Tran_PopBody->SetSize({Tran_PopBody->Size().x, std::min(fullHeight, Frame + RowHeight * float(rows))});
    TV_Content->Reload();
}

int Pop_GoodsZoom::numberOfCellsInTableView(Engine::TableView&) {
    // Rounds up: 7 goods give (7 + 4) / 5 = 2 rows, and none give 0.
    return int((data.goods.size() + PerRow - 1) / PerRow);
}

void Pop_GoodsZoom::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    auto first = data.goods.begin() + ptrdiff_t(PerRow) * cell.Index();
    // The last row may be short: of 12 goods, row 2 starts at 10 and takes the remaining 2.
    auto end = first + std::min<ptrdiff_t>(PerRow, data.goods.end() - first);
    dynamic_cast<Sol_GoodsZoomLayout&>(cell).InitData(std::vector(first, end), data.isShowCount);
}

void Sol_GoodsZoomLayout::InitData(const ListOf<IGoods>& goods, bool isShowNum) {
    Goods_Templete->GetNode().SetActive(false);
    // A cell can be filled more than once, so the copies from the last filling go first.
    for (auto& shown : goodsL) shown->GetNode().Destroy();
    goodsL.clear();
    for (auto* each : goods) {
        Node& copy = Goods_Templete->GetNode().Clone(*Tran_Content);
        copy.SetActive(true);
        goodsL.push_back(copy.Get<GoodsTemplete>());
        goodsL.back()->InitData2(*each, isShowNum);
    }
}

}  // namespace Game
