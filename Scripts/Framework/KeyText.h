#pragma once
#include <string>
#include <string_view>

#include "Engine/Core/Describe.h"

namespace Game {

/// A name that is either any text or a member of an enum, which stands for its own name.
template <class Enum>
struct KeyText : std::string {
    KeyText(std::string text) : std::string(std::move(text)) {}
    KeyText(std::string_view text) : std::string(text) {}
    KeyText(const char* text) : std::string(text) {}
    KeyText(Enum member) : std::string(Engine::ToText(member)) {}
};

}  // namespace Game
