#pragma once
#include <functional>
#include <string>

#include "Engine/Core/Math.h"

/// What a live asks of the rooms and screens that show it. Without them it runs all the same.
namespace Game::Neighbours {

// ---- the live room and the live's window answer

/// Only while one of the rooms is in sight.
inline std::function<void()> OpenLiveWindow = [] {};
/// Comments and gifts stand still while a guide explains something, and go on.
inline std::function<void()> PauseLiveRoom = [] {};
inline std::function<void()> ContinueLiveRoom = [] {};
/// All gifts that were still to come appear and are collected, with a fanfare.
inline std::function<void()> RushGifts = [] {};
/// The energy bar tells what came or went, or that it is full.
inline std::function<void(int64_t change)> ShowEnergyChange = [](int64_t) {};
inline std::function<void()> ShowEnergyFull = [] {};
/// A point of energy flies from there, a place of the world, to the energy bar. Without the live's window
/// nothing flies, and nothing lands.
inline std::function<void(Engine::Vec2 from, std::function<void()> onLanded)> FlyEnergyPoint =
    [](Engine::Vec2, const std::function<void()>&) {};
/// The streamer is happy about a big gift, in the words of that language key.
inline std::function<void(const std::string& words)> ThankForGift = [](const std::string&) {};
/// The streamer plays, with the friend of that id beside the chair if there is one; and rests again.
inline std::function<void(const std::string& friendId)> PlayCharacterLiveAnim = [](const std::string&) {};
inline std::function<void()> EndCharacterLiveAnim = [] {};
/// The bubble beside the streamer says something; with an empty text it is a plain button again.
inline std::function<void(const std::string& text)> ShowStreamerBubble = [](const std::string&) {};
/// A banner says that the live of that game is over.
inline std::function<void(const std::string& gameId)> ShowLiveIsOver = [](const std::string&) {};

// ---- the studio answers

/// The room manager deals with comments and gifts from now on, or no longer.
inline std::function<void()> StartAutoDeal = [] {};
inline std::function<void()> StopAutoDeal = [] {};

// ---- the small games answer

inline std::function<bool()> IsPlayingInteractGame = [] { return false; };
inline std::function<void()> EndInteractGame = [] {};

// ---- the guides answer

/// A live of a player with some fans runs: time to show the games with viewers.
inline std::function<void()> GuideToInteract = [] {};

}  // namespace Game::Neighbours
