#pragma once
#include "Engine/Core/Describe.h"

namespace Engine {

/// Where something stands in a box that is larger than it.
enum class Align : int32_t { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
DESCRIBE_ENUM(Align, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

/// The shares of free space to the left of it and below it.
constexpr Vec2 ShareOf(Align align) {
    return {float(int(align) % 3) / 2, 1 - float(int(align) / 3) / 2};
}

}  // namespace Engine
