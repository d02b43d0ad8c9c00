/*
 * Finds room for a buried shape on the grid and works out which cells it covers. SetGrid gathers
 * the anchors where the whole shape fits, and GetUseVector2 draws one and marks its cells as
 * taken, so shapes placed later on the same grid keep clear of it. The item itself stays unchanged
 * until SetXY is given the anchor.
 */
#include "Scripts/MiniGames/Digging/TileGoodsItem.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"

namespace Game {
FOUND_BY_NAME(TileGoodsItem)

bool TileGoodsItem::IsInGrid(HexCell cell) {
    return cell.x >= 0 && cell.x < HexColumns && cell.y >= 0 && cell.y < HexRows;
}

HexCell TileGoodsItem::GetVec(HexCell anchor, Vec2 offset) {
    const auto ox = int32_t(offset.x), oy = int32_t(offset.y);
    const bool isOdd = anchor.x % 2 != 0;
    // Corrects the row for the half-row shift of odd columns. Offset (1, -1) from (1, 2) gives row
    // 2 - 1 + 1 = 2, and (1, 1) from (2, 2) gives 2 + 1 - 1 = 2.
    const int32_t d = ox == 0 ? 0 : isOdd && oy < 0 ? 1 : !isOdd && oy > 0 ? -1 : 0;
    return {anchor.x + ox, anchor.y + oy + d};
}

bool TileGoodsItem::IsCanUse(HexCell anchor, const HexGrid& gridgoods) const {
    return std::ranges::all_of(_OffsetVec2, [&](Vec2 offset) {
        const HexCell cell = GetVec(anchor, offset);
        // The range check must come first, as it guards the indexing.
        return IsInGrid(cell) && gridgoods[size_t(cell.x)][size_t(cell.y)] == Free;
    });
}

HexCell TileGoodsItem::SetGrid(HexGrid& gridgoods) const {
    std::vector<HexCell> candidates;
    for (int32_t x = 0; x < HexColumns; x++)
        for (int32_t y = 0; y < HexRows; y++)
            if (gridgoods[size_t(x)][size_t(y)] == Free && IsCanUse({x, y}, gridgoods))
                candidates.push_back({x, y});
    return GetUseVector2(candidates, gridgoods);
}

HexCell TileGoodsItem::GetUseVector2(const std::vector<HexCell>& candidates, HexGrid& gridgoods) const {
    const HexCell anchor = ExtendMethods::_GetRandElement(candidates);
    std::string cells;
    for (Vec2 offset : _OffsetVec2) {
        const HexCell cell = GetVec(anchor, offset);
        cells += Format("{0},{1}   ", cell.x, cell.y);
        if (IsInGrid(cell) && gridgoods[size_t(cell.x)][size_t(cell.y)] == Free)
            gridgoods[size_t(cell.x)][size_t(cell.y)] = Taken;
        else
            Log::e(Format("点{0},{1} 越界", cell.x, cell.y));
    }
    Log::w(cells);
    return anchor;
}

void TileGoodsItem::SetXY(HexCell anchor) {
    ItemVector2s.clear();
    for (Vec2 offset : _OffsetVec2) ItemVector2s.push_back(GetVec(anchor, offset));
}

}  // namespace Game
