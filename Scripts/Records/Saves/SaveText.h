#pragma once
#include <optional>
#include <string>

/// What stands in a save file: JSON, which only developers can read as it is.
namespace Game::SaveText {

/// None when the cipher does not give back what it was given.
std::optional<std::string> Encipher(const std::string& json);
/// Takes both kinds of text. Empty when it is neither.
std::string Decipher(const std::string& text);

}  // namespace Game::SaveText
