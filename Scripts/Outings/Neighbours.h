#pragma once
#include "Scripts/UI/Neighbours.h"

/// What outings ask of the rooms beside them. These answer when they start.
namespace Game::Neighbours {

/// An outing is over: how many kinds of goods it has brought, or "退出" when the player left; and how many
/// chests were opened.
inline Neighbour<void(const std::string& result)> OnGoOutAwardResult{"OnGoOutAwardResult", "MStatistics"};
inline Neighbour<void(const std::string& result)> OnGoOutBoxAwardResult{"OnGoOutBoxAwardResult",
                                                                        "MStatistics"};

}  // namespace Game::Neighbours
