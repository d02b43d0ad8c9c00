#pragma once
#include "Scripts/Rules/Neighbours.h"

/// What the interface asks of the guides; they answer when they start.
namespace Game::Neighbours {

/// Lets the player go through a guide, once no other is running. False when that is behind him.
inline std::function<bool(std::string_view guide)> StartGuide = [](std::string_view) { return false; };
/// Hides the hand that shows where to tap, when no guide is running.
inline std::function<void()> HideHandTipClick = [] {};

/// A hand that points at something three times. The player may follow it or not.
inline std::function<void(const Ref<Node>& target)> ShowWeekHand = [](const Ref<Node>&) {};
/// A hand that points at something until it is hidden, under a name.
inline std::function<void(const Ref<Node>& target, const std::string& name)> ShowHandTipClick =
    [](const Ref<Node>&, const std::string&) {};
/// Whether a hand shows; and the name of the one that does, or did last.
inline std::function<bool()> IsHandTipShown = [] { return false; };
inline std::function<std::string()> HandTipName = [] { return std::string(); };

}  // namespace Game::Neighbours
