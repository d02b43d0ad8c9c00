#pragma once
#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

#include "Engine/Core/Describe.h"
#include "Engine/Core/Json.h"

namespace Engine {

/// A value as the game writes it: numbers plainly, enums by their member's name.
inline std::string ToText(std::string_view text) {
    return std::string(text);
}
template <std::integral T>
std::string ToText(T value) {
    if constexpr (std::is_same_v<T, bool>)
        return value ? "True" : "False";
    else
        return std::to_string(value);
}
template <std::floating_point T>
std::string ToText(T value) {
    return NumberToText(value);
}

/// Puts the values in the places {0}, {1} … of the pattern. A place without a value stays as it is.
std::string Format(std::string_view pattern, std::initializer_list<std::string> values);

template <class... Args>
std::string Format(std::string_view pattern, const Args&... args) {
    return Format(pattern, std::initializer_list<std::string>{ToText(args)...});
}

}  // namespace Engine
