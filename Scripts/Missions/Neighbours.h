#pragma once
#include "Scripts/Rules/Observers/ActionCondition.h"
#include "Scripts/UI/Neighbours.h"

/// What missions ask of the features beside them. These answer when they start.
namespace Game::Neighbours {

// ---- the guides answer

/// Whether the player can be led to where something is done; and leads there.
inline Neighbour<bool(EActionConditionType)> CheckCanJump{"CheckCanJump", "GuideManager"};
inline Neighbour<void(const ActionCondition&)> Jump{"Jump", "GuideManager"};

// ---- the live room answers

/// Something in the room already asks for the player's finger: a hand, an event, or somebody at the door.
inline Neighbour<bool()> IsRoomAskingForTap{"IsRoomAskingForTap", "Live"};
/// Lets in the visitor who brings a special task. False when nobody stands at the door.
inline Neighbour<bool()> OpenDoorToSpecialVisitor{"OpenDoorToSpecialVisitor", "Live"};
/// Shows the special task that runs, and pays it when its time is up.
inline Neighbour<void(const std::string& eventId, Delegate<> onClose)> OpenSpecialTask{"OpenSpecialTask",
                                                                                       "Live"};
/// Nobody waits at the door for a special task any more.
inline Neighbour<void()> ResetDoorSpecialEvent{"ResetDoorSpecialEvent", "Live"};

}  // namespace Game::Neighbours
