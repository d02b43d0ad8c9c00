#pragma once
#include "Scripts/Rules/Neighbours.h"

/// What the interface asks of the guides; they answer when they start.
namespace Game::Neighbours {

/// Lets the player go through a guide, once no other is running. False when that is behind him.
inline Neighbour<bool(std::string_view guide)> StartGuide{"StartGuide", "GuideManager"};
/// Hides the hand that shows where to tap, when no guide is running.
inline Neighbour<void()> HideHandTipClick{"HideHandTipClick", "GuideManager"};
/// The player touches the screen: a hand that only made a suggestion goes.
inline Neighbour<void()> WaveHandAway{"WaveHandAway", "GuideManager"};

/// A hand that points at something three times. The player may follow it or not.
inline Neighbour<void(const Ref<Node>& target)> ShowWeekHand{"ShowWeekHand", "GuideManager"};
/// A hand that points at something until it is hidden, under a name.
inline Neighbour<void(const Ref<Node>& target, const std::string& name)> ShowHandTipClick{"ShowHandTipClick",
                                                                                          "GuideManager"};
/// Whether a hand shows; and the name of the one that does, or did last.
inline Neighbour<bool()> IsHandTipShown{"IsHandTipShown", "GuideManager"};
inline Neighbour<std::string()> HandTipName{"HandTipName", "GuideManager"};

}  // namespace Game::Neighbours
