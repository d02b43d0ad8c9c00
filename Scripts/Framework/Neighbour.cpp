/*
 * Names the listed neighbours whose isJoined is still false, such as "OnEvent (MStatistics)", in
 * list order.
 */
#include "Scripts/Framework/Neighbour.h"

#include "Scripts/Game.h"

namespace Game {

std::vector<std::string> NeighbourBase::Unjoined() {
    std::vector<std::string> names;
    for (auto* neighbour : All())
        if (!neighbour->isJoined) names.push_back(Format("{0} ({1})", neighbour->name, neighbour->whoJoins));
    return names;
}

}  // namespace Game
