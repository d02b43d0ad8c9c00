/*
 * Builds and plays a digging board of two layers of hexagonal tiles with goods hidden under them.
 * CreateHex lays the tiles of both layers, then deals the goods out between them. A tap goes to
 * OnTileClick, which gathers the tapped tile and its neighbours, and DeleteTile wears them down
 * and hands out goods that are no longer covered. Within a layer, _Dictionary finds tiles by key
 * and grid marks the cells they fill, so both have to change together.
 */
#include "Scripts/MiniGames/Digging/HexagonGame.h"

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/Live/GetPotencyCfgs.h"

namespace Game {
FOUND_BY_NAME(HexagonGame)
FOUND_BY_NAME(HexagonGameFactory)

using ExtendMethods::_GetRandElement;

// ---- a layer

void HexagonGame::CreateTile(const Delegate<TileItem&>& callback, int32_t thrNum, bool isGray) {
    // Odd columns hold one tile less than even ones, because they are set off by half a row.
    for (int32_t x = 0; x < HexColumns; x++)
        for (int32_t y = 0; y < HexRows - x % 2; y++) {
            Node& node = _tile->GetNode().Clone(*_titleParent);
            node.SetActive(true);
            node.name = GetKey(x, y);
            node.SetAnchored(GetTileAnchoredPos(x, y));
            Ref<TileItem> tile = node.Get<TileItem>();
            tile->SetTouchNum(2);
            tile->SetGray(isGray);
            tile->x = x;
            tile->y = y;
            tile->OnClick = callback;
            _Dictionary[node.name] = tile;
            grid[size_t(x)][size_t(y)] = 1;
        }
    StackTiles();
    // Every tile has 2 touches by now; the ones drawn here are raised to 3.
    for (auto& tile : _GetRandElement(ExtendMethods::_ToList(_Dictionary), thrNum)) tile->SetTouchNum(3);
}

// Lower ones cover the rims of those above.
void HexagonGame::StackTiles() {
    for (int32_t y = 0; y < HexRows; y++)
        for (int32_t x : {0, 2, 4, 6, 1, 3, 5})
            if (auto tile = GetTile(x, y)) tile->GetNode().SetAsLastSibling();
}

void HexagonGame::CreateGoods(const std::vector<Ref<TileGoodsItem>>& goods) {
    // Goods are placed on a copy shared by the whole loop, so what SetGrid writes there leaves the
    // real grid to tell only where tiles lie. The tiles must therefore exist before this runs.
    HexGrid gridgoods = grid;
    for (auto& old : std::exchange(listGoodsItem, goods)) old->GetNode().Destroy();
    for (auto& item : listGoodsItem) {
        Node& node = item->GetNode();
        node.SetParent(*_awardGoodsParent, false);
        node.SetActive(true);
        const HexCell anchor = item->SetGrid(gridgoods);
        node.SetAnchored(GetTileAnchoredPos(anchor.x, anchor.y));
        node.SetLocalScale(1);
        item->SetXY(anchor);
    }
}

Vec2 HexagonGame::GetTileAnchoredPos(int32_t x, int32_t y) const {
    constexpr float ColumnWidth = 76, HalfRow = 44.5f;
    // Cell 3, 0 lies at 228, -44.5: three columns across, and shifted by half a row because 3 is
    // odd.
    return {ColumnWidth * float(x), sizeY * float(y) - (x % 2 ? HalfRow : 0)};
}

Ref<TileItem> HexagonGame::GetTile(int32_t x, int32_t y) const {
    auto* tile = _Dictionary.Find(GetKey(x, y));
    return tile ? *tile : nullptr;
}

std::vector<HexCell> HexagonGame::CellsAround(int32_t x, int32_t y) {
    // The half row decides which diagonal cells touch. Cell 2, 3 has 3, 3 and 3, 2 beside it, and
    // cell 3, 2 in turn has 2, 2 and 2, 3. Cells off the board are listed too, so callers look
    // them up with GetTile.
    const int32_t slant = x % 2 ? 1 : -1;
    return {{x, y + 1}, {x, y - 1}, {x + 1, y}, {x - 1, y}, {x + 1, y + slant}, {x - 1, y + slant}};
}

HexagonGame::Tiles HexagonGame::GetaAroundTile(int32_t x, int32_t y) const {
    Tiles around;
    // At the edge fewer than six remain: cell 0, 0 has only 0, 1 and 1, 0 on a full board.
    for (HexCell cell : CellsAround(x, y))
        if (auto tile = GetTile(cell.x, cell.y)) around.push_back(tile);
    return around;
}

void HexagonGame::DeleteTile(const Tiles& tiles) {
    for (auto& tile : tiles) {
        tile->CutDounTouchNum();
        if (tile->TouchNum() > 0) continue;
        grid[size_t(tile->x)][size_t(tile->y)] = 0;
        _Dictionary.erase(GetKey(tile->x, tile->y));
        tile->Destroy();
    }
    // Runs backwards, so erasing an entry does not shift those still to be checked. The copied Ref
    // keeps the item at hand after it has left the list, and the callback gets the icon before its
    // node is destroyed.
    for (size_t i = listGoodsItem.size(); i-- > 0;) {
        const Ref<TileGoodsItem> found = listGoodsItem[i];
        if (IsCovered(*found)) continue;
        listGoodsItem.erase(listGoodsItem.begin() + ptrdiff_t(i));
        OnGetDebrisCallBack(*found->GetNode().Find("IconImg"), found->_GoodsNum);
        found->GetNode().Destroy();
    }
}

// What found no place may lie over the edge, where no tile is.
bool HexagonGame::IsCovered(const TileGoodsItem& goods) const {
    return std::ranges::any_of(goods.ItemVector2s, [this](HexCell cell) {
        // The range check comes first, because grid may not be indexed with a cell outside it.
        return TileGoodsItem::IsInGrid(cell) && grid[size_t(cell.x)][size_t(cell.y)] != 0;
    });
}

// ---- the board

void HexagonGameFactory::CreateHex(const Delegate<Node&, int32_t>& OnGetDebrisCallBack) {
    const auto hard = int32_t(GameDataMgr::GetPotencyCfgs->GetNowCfgItem()->ShowThrClickNum);
    const Delegate<TileItem&> onClick{this, &HexagonGameFactory::OnTileClick};
    _TopHexGame->CreateTile(onClick, hard, false);
    _BottomHexGame->CreateTile(onClick, hard, true);
    std::vector<Ref<TileGoodsItem>> top, bottom;
    // Goods go to the layer that has fewer, and to the top one on a tie: 5 items become 3 on top
    // and 2 below.
    for (auto& item : CreateTileGoodsItem()) (top.size() > bottom.size() ? bottom : top).push_back(item);
    for (auto& layer : {_TopHexGame, _BottomHexGame}) layer->OnGetDebrisCallBack = OnGetDebrisCallBack;
    _TopHexGame->CreateGoods(top);
    _BottomHexGame->CreateGoods(bottom);
}

std::vector<Ref<TileGoodsItem>> HexagonGameFactory::CreateTileGoodsItem() {
    const auto& row = *GameDataMgr::GetPotencyCfgs->GetNowCfgItem();
    std::vector<Ref<TileGoodsItem>> all;
    auto add = [&](const std::string& style, const std::vector<Ref<TileGoodsItem>>& forms) {
        // A style such as "2#5" makes two goods worth 5 each, each with a form drawn at random.
        // Text without exactly one # adds nothing.
        const size_t mark = style.find('#');
        if (mark == style.npos || style.find('#', mark + 1) != style.npos) return;
        for (int32_t i = ExtendMethods::_ToInt(style.substr(0, mark)); i > 0; i--) {
            Node& made = _GetRandElement(forms)->GetNode().Clone(GetNode());
            all.push_back(made.Get<TileGoodsItem>());
            all.back()->_GoodsNum = ExtendMethods::_ToInt(style.substr(mark + 1));
        }
    };
    add(row.Style4, _TileGoodsItems4);
    add(row.Style3, _TileGoodsItems3);
    add(row.Style2, _TileGoodsItems2);
    add(row.Style1, _TileGoodsItems1);
    // Shuffled so that the dealing in CreateHex does not follow the order of sizes above.
    EngineExtensions::RandomSortList(all);
    return all;
}

void HexagonGameFactory::OnTileClick(TileItem& tile) {
    if (tile.TouchNum() <= 0 || !curVim || curVim() <= 0) return;
    Log::i(tile.GetNode().name);
    HexagonGame::Tiles top, bottom;
    // In each neighbouring cell only the uppermost tile is struck. Both lists are complete before
    // anything is removed, so a top tile that breaks now still shields the one below it from this
    // tap.
    for (HexCell cell : HexagonGame::CellsAround(tile.x, tile.y)) {
        if (auto upper = _TopHexGame->GetTile(cell.x, cell.y))
            top.push_back(upper);
        else if (auto lower = _BottomHexGame->GetTile(cell.x, cell.y))
            bottom.push_back(lower);
    }
    (_TopHexGame->GetTile(tile.x, tile.y) == &tile ? top : bottom).push_back(&tile);
    _TopHexGame->DeleteTile(top);
    _BottomHexGame->DeleteTile(bottom);
    // Called last, so the listener finds both layers already updated.
    OnClickCallBack();
}

bool HexagonGameFactory::IsGameOver() const {
    return (!_TopHexGame->HaveGoodsItem() && !_BottomHexGame->HaveGoodsItem()) ||
           (!_TopHexGame->HaveTile() && !_BottomHexGame->HaveTile());
}

std::vector<Ref<TileItem>> HexagonGameFactory::MustGoodsItems() const {
    std::vector<Ref<TileItem>> tiles;
    // Gives the tiles that still lie over one item of the top layer. Cleared cells and cells off
    // the board are left out, and without such an item the list is empty.
    if (auto first = _TopHexGame->GetOneItem())
        for (HexCell cell : first->ItemVector2s)
            if (auto tile = _TopHexGame->GetTile(cell.x, cell.y)) tiles.push_back(tile);
    return tiles;
}

}  // namespace Game
