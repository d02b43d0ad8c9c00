#pragma once

namespace Engine {

/// How much of its colours what can't be used loses: it should look asleep, not dead.
constexpr float GreyShare = 0.85f;

}  // namespace Engine
