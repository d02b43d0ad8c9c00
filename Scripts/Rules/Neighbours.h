#pragma once
#include "Scripts/Records/Neighbours.h"

/// What the rules ask of the rooms above them. The screens and features answer when they start; until then
/// the answer is that there are none.
namespace Game::Neighbours {

/// Offers the player stamina for an ad. The stamina button of the main window answers.
inline std::function<void()> ShowAddPowerPop = [] {};

/// The friend whom the player has chosen while a live is being prepared, "" for nobody; none when no live is
/// being prepared. The preparation of a live answers.
inline std::function<std::optional<std::string>()> FriendInPreparation = []() -> std::optional<std::string> {
    return {};
};

}  // namespace Game::Neighbours
