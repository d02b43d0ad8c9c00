#pragma once
#include "Engine/Room/TileMap.h"
#include "Scripts/Game.h"

namespace Game {

/// One place on the road of an outing. Its number is the one in its name; 0 is the start.
class TileDot : public Component {
public:
    int Index() const { return _Index; }

private:
    void Created() override;

    int _Index = 0;

    DESCRIBE(TileDot, Component, _Index)
};

/// The road of an outing, cell by cell.
class RoadTilemap : public Component {
public:
    using Cell = Engine::TileMap::Cell;
    Cell WorldToCell(Vec2 world) const { return _RoadTilemap->WorldToCell(world); }
    /// The lower left corner of the cell.
    Vec2 CellToWorld(Cell cell) const { return _RoadTilemap->CellToWorld(cell); }
    /// Where a vehicle stands on it: a little above its middle.
    Vec2 PlaceOn(Cell cell) const;

private:
    Ref<Engine::TileMap> _RoadTilemap;

    DESCRIBE(RoadTilemap, Component, _RoadTilemap)
};

}  // namespace Game
