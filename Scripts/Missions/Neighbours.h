#pragma once
#include "Scripts/Rules/Observers/ActionCondition.h"
#include "Scripts/UI/Neighbours.h"

/// What missions ask of the features beside them. These answer when they start.
namespace Game::Neighbours {

// ---- the guides answer

/// Whether the player can be led to where something is done; and leads there.
inline std::function<bool(EActionConditionType)> CheckCanJump = [](EActionConditionType) { return false; };
inline std::function<void(const ActionCondition&)> Jump = [](const ActionCondition&) {};

// ---- the live room answers

/// Something in the room already asks for the player's finger: a hand, or an event.
inline std::function<bool()> IsRoomAskingForTap = [] { return false; };
/// Lets in the visitor who brings a special task. False when nobody stands at the door.
inline std::function<bool()> OpenDoorToSpecialVisitor = [] { return false; };
/// Shows the special task that runs, and pays it when its time is up.
inline std::function<void(const std::string& eventId, Delegate<> onClose)> OpenSpecialTask =
    [](const std::string&, Delegate<>) {};
/// Nobody waits at the door for a special task any more.
inline std::function<void()> ResetDoorSpecialEvent = [] {};

}  // namespace Game::Neighbours
