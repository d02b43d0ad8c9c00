#pragma once
#include <string>

#include "Scripts/Framework/Neighbour.h"

/// What the rules themselves report to analytics.
namespace Game::Neighbours {

/// The player came by a notification; and has ended a live at once.
inline Neighbour<void(int32_t id)> OnClickNotification{"OnClickNotification", "MStatistics"};
inline Neighbour<void(const std::string& gameId)> OnImmediatelyEndLive{"OnImmediatelyEndLive", "MStatistics"};

}  // namespace Game::Neighbours
