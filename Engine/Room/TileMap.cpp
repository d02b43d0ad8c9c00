/*
 * Finds, places and draws tiles that are given as rows of letters. World points become cells
 * through the node's transform and the cell size, and TileAt turns a cell into an index of the
 * tiles, which Draw uses too.
 */
#include "Engine/Room/TileMap.h"

#include <cmath>

#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(TileMap)

TileMap::Cell TileMap::WorldToCell(Vec2 world) const {
    Vec2 at = GetNode().FromWorld(world).XY();
    // Rounds down, not toward zero: with cells 100 wide, x = -30 belongs to cell -1, not 0.
    return {int(std::floor(at.x / cellSize.x)), int(std::floor(at.y / cellSize.y))};
}

Vec2 TileMap::CellToWorld(Cell cell) const {
    return GetNode().ToWorld() * Scale({float(cell.x), float(cell.y)}, cellSize);
}

int TileMap::TileAt(Cell cell) const {
    // Rows are stored from the top but cells count upward: with three rows and first.y = 0, cell.y
    // = 0 reads row 2 and cell.y = 2 reads row 0.
    int row = int(rows.size()) - 1 - (cell.y - int(first.y)), column = cell.x - int(first.x);
    if (row < 0 || row >= int(rows.size()) || column < 0 || column >= int(rows[size_t(row)].size()))
        return -1;
    char letter = rows[size_t(row)][size_t(column)];
    return letter >= 'a' && letter < 'a' + int(tiles.size()) ? letter - 'a' : -1;
}

bool TileMap::Covers(const Rect& window) const {
    size_t columns = 0;
    // Rows may differ in length, so the longest sets the width.
    for (auto& row : rows) columns = std::max(columns, row.size());
    Vec2 corner = Scale(first, cellSize), size = Scale({float(columns), float(rows.size())}, cellSize);
    return GetNode().ToWorld().Around({corner.x, corner.y, size.x, size.y}).Overlaps(window);
}

void TileMap::Draw(DrawList& list, const Color& shade) {
    for (int y = int(rows.size()) - 1; y >= 0; y--)
        for (int x = 0; x < int(rows[rows.size() - 1 - size_t(y)].size()); x++) {
            Cell cell{x + int(first.x), y + int(first.y)};
            int tile = TileAt(cell);
            if (tile < 0 || !tiles[size_t(tile)]) continue;
            Vec2 corner = Scale({float(cell.x), float(cell.y)}, cellSize);
            list.AddSprite(*tiles[size_t(tile)], Rect{corner.x, corner.y, cellSize.x, cellSize.y},
                           GetNode().ToWorld(), shade);
        }
}

}  // namespace Engine
