#pragma once
#include <string>
#include <vector>

#include "Engine/Assets/Bundle.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Scene/Drawable.h"

namespace Engine {

/// A ground of equal cells, laid out by letters: 'a' is the first of its tiles, anything that is no letter
/// stays empty. Cell 0 0 begins at the node's position; cells count to the right and up.
class TileMap : public Drawable {
public:
    struct Cell {
        int x = 0, y = 0;
        bool operator==(const Cell&) const = default;
    };
    Cell WorldToCell(Vec2 world) const;
    /// The lower left corner of the cell.
    Vec2 CellToWorld(Cell cell) const;
    /// Which of the tiles lies there, or -1.
    int TileAt(Cell cell) const;

private:
    void Draw(DrawList& list, const Color& shade) override;
    bool Covers(const Rect& window) const override;

    Vec2 cellSize{100, 100};
    /// The cell that the last row begins with.
    Vec2 first;
    std::vector<AssetRef<Sprite>> tiles;
    /// From the top row down.
    std::vector<std::string> rows;

    DESCRIBE(TileMap, Drawable, cellSize, first, tiles, rows)
};

}  // namespace Engine
