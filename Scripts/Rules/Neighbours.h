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

/// Offers the player stamina for an ad.
inline Neighbour<void()> ShowAddPowerPop{"ShowAddPowerPop", "FBtn_Power"};

/// Whether a guide leads the player now.
inline Neighbour<bool()> IsGuiding{"IsGuiding", "GuideManager"};
/// Whether the player has been through a guide, such as "ThirdGuide". Without guides all ways are open.
inline Neighbour<bool(std::string_view guide)> IsGuideComplete{"IsGuideComplete", "GuideManager",
                                                               [](std::string_view) { return true; }};
/// Whether the player knows the live room, and the rest of the game opens.
inline bool HasLearntTheGame() {
    return IsGuideComplete("ThirdGuide");
}

/// Where the small game that viewers and streamer play just now keeps the mission of the tutorial that has
/// counted it; null without a game.
inline Neighbour<std::string*()> TutorialMissionOfSmallGame{"TutorialMissionOfSmallGame", "MiniGames"};

/// The friend whom the player has chosen while a live is being prepared, "" for nobody; none when no live is
/// being prepared.
inline Neighbour<std::optional<std::string>()> FriendInPreparation{"FriendInPreparation", "Live", AtTimes()};

/// Shows a banner at the top of the screen, after those that are waiting.
inline Neighbour<void(const Engine::AssetRef<Engine::Sprite>& icon, const std::string& title,
                      const std::string& msg)>
    OpenNotification{"OpenNotification", "NotificationMgr"};

}  // namespace Game::Neighbours
