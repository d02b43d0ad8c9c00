#pragma once
#include "Engine/Draw/Picture.h"

namespace Engine {

/// The picture half as wide and high, as it lies in a larger one from (x, y) on, and cut to what has room
/// there.
Picture Halve(const Picture& picture, int x, int y, int roomX, int roomY);

}  // namespace Engine
