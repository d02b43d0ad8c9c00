#pragma once

namespace Engine {

/// Chance that only the eye sees: where a spark flies. It leaves the random sources of the game alone.
float Scatter(float least, float most);

}  // namespace Engine
