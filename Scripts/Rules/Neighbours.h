#pragma once
#include "Scripts/Records/Neighbours.h"

namespace Engine {
template <class T>
class AssetRef;
struct Sprite;
}  // namespace Engine

/// What the rules ask of the rooms above them. The screens and features answer when they start; until then
/// the answer is that there are none.
namespace Game::Neighbours {

/// Offers the player stamina for an ad. The stamina button of the main window answers.
inline std::function<void()> ShowAddPowerPop = [] {};

/// Whether a guide leads the player now.
inline std::function<bool()> IsGuiding = [] { return false; };
/// Whether the player has been through a guide, such as "ThirdGuide". Without guides all ways are open.
inline std::function<bool(std::string_view guide)> IsGuideComplete = [](std::string_view) { return true; };

/// Where the small game that viewers and streamer play just now keeps the mission of the tutorial that has
/// counted it; null without a game. The small games answer.
inline std::function<std::string*()> TutorialMissionOfSmallGame = []() -> std::string* { return nullptr; };

/// The friend whom the player has chosen while a live is being prepared, "" for nobody; none when no live is
/// being prepared. The preparation of a live answers.
inline std::function<std::optional<std::string>()> FriendInPreparation = []() -> std::optional<std::string> {
    return {};
};

/// Shows a banner at the top of the screen, after those that are waiting. The interface answers.
inline std::function<void(const Engine::AssetRef<Engine::Sprite>& icon, const std::string& title,
                          const std::string& msg)>
    OpenNotification = [](auto&, const std::string&, const std::string&) {};

}  // namespace Game::Neighbours
