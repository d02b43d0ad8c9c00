#pragma once
#include <string>

#include "Engine/Core/Math.h"
#include "Scripts/Framework/Neighbour.h"

/// What a live asks of the rooms and screens that show it. Without them it runs all the same.
namespace Game::Neighbours {

// ---- the live room and the live's window answer

/// Only while one of the rooms is in sight.
inline Neighbour<void()> OpenLiveWindow{"OpenLiveWindow", "Live"};
/// Comments and gifts stand still while a guide explains something, and go on.
inline Neighbour<void()> PauseLiveRoom{"PauseLiveRoom", "Live"};
inline Neighbour<void()> ContinueLiveRoom{"ContinueLiveRoom", "Live"};
/// All gifts that were still to come appear and are collected, with a fanfare.
inline Neighbour<void()> RushGifts{"RushGifts", "Live"};
/// The energy bar tells what came or went, or that it is full.
inline Neighbour<void(int64_t change)> ShowEnergyChange{"ShowEnergyChange", "Live"};
inline Neighbour<void()> ShowEnergyFull{"ShowEnergyFull", "Live"};
/// A point of energy flies from there, a place of the world, to the energy bar. Without the live's window
/// nothing flies, and nothing lands.
inline Neighbour<void(Engine::Vec2 from, std::function<void()> onLanded)> FlyEnergyPoint{"FlyEnergyPoint",
                                                                                         "Live"};
/// The live's energy is seen above all pops while a game with viewers is open, and sinks back.
inline Neighbour<void()> RaiseLiveWindow{"RaiseLiveWindow", "Live"};
inline Neighbour<void()> LowerLiveWindow{"LowerLiveWindow", "Live"};
/// Such a game has closed: who was led to it by a guide sees where the energy goes.
inline Neighbour<void()> HintAfterInteractGame{"HintAfterInteractGame", "GuideFingerContent", AtTimes()};
/// The streamer is happy about a big gift, in the words of that language key.
inline Neighbour<void(const std::string& words)> ThankForGift{"ThankForGift", "Live"};
/// The streamer plays, with the friend of that id beside the chair if there is one; and rests again.
inline Neighbour<void(const std::string& friendId)> PlayCharacterLiveAnim{"PlayCharacterLiveAnim", "Live"};
inline Neighbour<void()> EndCharacterLiveAnim{"EndCharacterLiveAnim", "Live"};
/// The bubble beside the streamer says something; with an empty text it is a plain button again.
inline Neighbour<void(const std::string& text)> ShowStreamerBubble{"ShowStreamerBubble", "Live"};
/// A banner says that the live of that game is over.
inline Neighbour<void(const std::string& gameId)> ShowLiveIsOver{"ShowLiveIsOver", "Live"};

// ---- the studio answers

/// The room manager deals with comments and gifts from now on, or no longer.
inline Neighbour<void()> StartAutoDeal{"StartAutoDeal", "Studio"};
inline Neighbour<void()> StopAutoDeal{"StopAutoDeal", "Studio"};

// ---- the small games answer

inline Neighbour<bool()> IsPlayingInteractGame{"IsPlayingInteractGame", "MiniGames"};
inline Neighbour<void()> EndInteractGame{"EndInteractGame", "MiniGames"};
/// Whether a guide has led the player to that game.
inline Neighbour<bool()> IsInteractGameOfGuide{"IsInteractGameOfGuide", "MiniGames"};

// ---- the guides answer

/// Time to show the games with viewers, when a live runs and the player has fans enough.
inline Neighbour<void()> GuideToInteract{"GuideToInteract", "GuideManager"};

}  // namespace Game::Neighbours
