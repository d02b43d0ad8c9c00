#pragma once
#include "Engine/Core/Describe.h"

namespace Game {

/// The rooms of the world that the player can look into.
enum class EGameView { View_LiveRoom, View_CheckRoom, View_Studio, View_ActivityGame, View_Warehouse };
DESCRIBE_ENUM(EGameView, View_LiveRoom, View_CheckRoom, View_Studio, View_ActivityGame, View_Warehouse)

}  // namespace Game
