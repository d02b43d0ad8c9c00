#include "Scripts/Framework/Neighbour.h"

#include "Scripts/Game.h"

namespace Game {

namespace {
std::vector<const NeighbourBase*>& All() {
    static std::vector<const NeighbourBase*> neighbours;
    return neighbours;
}
}  // namespace

NeighbourBase::NeighbourBase(std::string_view name, std::string_view whoJoins)
    : name(name), whoJoins(whoJoins) {
    All().push_back(this);
}

std::vector<std::string> NeighbourBase::Unjoined() {
    std::vector<std::string> names;
    for (auto* neighbour : All())
        if (!neighbour->isJoined) names.push_back(Format("{0} ({1})", neighbour->name, neighbour->whoJoins));
    return names;
}

}  // namespace Game
