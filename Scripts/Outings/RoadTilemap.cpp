/*
 * Takes the number of a dot from its node's name, and finds the point in a cell where a vehicle
 * stands.
 */
#include "Scripts/Outings/RoadTilemap.h"

#include "Engine/Core/ParseNumber.h"

namespace Game {
FOUND_BY_NAME(TileDot)
FOUND_BY_NAME(RoadTilemap)

void TileDot::Created() {
    std::string digits;
    for (char letter : GetNode().name)
        if (letter >= '0' && letter <= '9') digits += letter;
    // Digits are joined wherever they stand: "Dot1 (2)" gives 12.
    _Index = Engine::ParseNumber<int>(digits).value_or(_Index);
}

Vec2 RoadTilemap::PlaceOn(Cell cell) const {
    Vec2 corner = CellToWorld(cell), size = CellToWorld({cell.x + 1, cell.y + 1}) - corner;
    return corner + Vec2{size.x * 0.5f, size.y * 0.6f};
}

}  // namespace Game
