#pragma once
#include <string>

#include "Scripts/Framework/Neighbour.h"

/// What the training tells to analytics.
namespace Game::Neighbours {

/// How many kinds of goods a training has brought; "退出" when the player left it.
inline Neighbour<void(const std::string& result)> OnTaskAllocAwardResult{"OnTaskAllocAwardResult",
                                                                         "MStatistics"};
/// How many chests.
inline Neighbour<void(const std::string& chests)> OnTaskAllocBoxAwardResult{"OnTaskAllocBoxAwardResult",
                                                                            "MStatistics"};

}  // namespace Game::Neighbours
