/*
 * Gives each TileDot its index from the digits in its node's name: "Dot (12)" gives 12.
 */
#include "Scripts/MiniGames/RoadTilemap.h"

#include "Engine/Core/ParseNumber.h"

namespace Game {
FOUND_BY_NAME(TileDot)
FOUND_BY_NAME(RoadTilemap)

void TileDot::Created() {
    std::string digits;
    for (char letter : GetNode().name)
        if (letter >= '0' && letter <= '9') digits += letter;
    // A failed parse keeps the old _Index.
    _Index = Engine::ParseNumber<int>(digits).value_or(_Index);
}

}  // namespace Game
