#pragma once
#include <optional>
#include <string_view>

#include "Engine/Core/Math.h"

namespace Engine {

/// Reads "#RRGGBB", "#RRGGBBAA", their short forms "#RGB" and "#RGBA", or a plain name such as "red".
std::optional<Color> ParseColor(std::string_view text);
/// The same for a text that must name one: throws std::runtime_error when it does not.
Color NeedColor(std::string_view text);

}  // namespace Engine
