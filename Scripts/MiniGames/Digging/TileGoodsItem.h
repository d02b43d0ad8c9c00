#pragma once
#include <array>

#include "Scripts/Game.h"

namespace Game {

/// The columns and rows of the board. Odd columns sit half a row lower and have one tile less.
constexpr int32_t HexColumns = 7, HexRows = 6;
/// A number for each cell.
using HexGrid = std::array<std::array<int32_t, HexRows>, HexColumns>;

struct HexCell {
    int32_t x = 0, y = 0;
    bool operator==(const HexCell&) const = default;
};

/// The shape of something buried; the digit after "Tile" says how many cells it covers.
enum class TileGoodsType { Tile1, Tile2_1, Tile2_2, Tile2_3, Tile3_1, Tile3_2, Tile4_1, Tile4_2, Tile4_3 };
DESCRIBE_ENUM(TileGoodsType, Tile1, Tile2_1, Tile2_2, Tile2_3, Tile3_1, Tile3_2, Tile4_1, Tile4_2, Tile4_3)

/// Something that lies buried. It is found when no tile covers any of its cells.
class TileGoodsItem : public Component {
public:
    /// How the placing marks cells.
    enum Mark { NoTile, Free, Taken };

    /// The debris that it is worth.
    int32_t _GoodsNum = 0;
    /// The cells that it covers.
    std::vector<HexCell> ItemVector2s;

    /// Chooses any place where it fits, marks its cells there and returns its first one. Without a place that
    /// is (0, 0).
    HexCell SetGrid(HexGrid& gridgoods) const;
    void SetXY(HexCell anchor);

    bool IsCanUse(HexCell anchor, const HexGrid& gridgoods) const;
    HexCell GetUseVector2(const std::vector<HexCell>& candidates, HexGrid& gridgoods) const;
    /// The cell that lies so far from the anchor. Shapes keep their shape on every column as long as their
    /// cells in the next column are half a row off, and those in the column after that are not.
    static HexCell GetVec(HexCell anchor, Vec2 offset);
    static bool IsInGrid(HexCell cell);

private:
    TileGoodsType _TileGoodsType = TileGoodsType::Tile1;
    /// Its cells, counted from the first one.
    std::vector<Vec2> _OffsetVec2;

    DESCRIBE(TileGoodsItem, Component, _TileGoodsType, _OffsetVec2, _GoodsNum)
};

}  // namespace Game
