#pragma once
#include <string>
#include <vector>

#include "Engine/UI/InputField.h"
#include "Scripts/Game.h"

namespace Game {

/// Checks the name that the player writes into the field beside it, wherever people are named.
class InputFieldHelp : public Component {
public:
    /// The first banned word in it, or "".
    std::string GetSensitiveWords() const;
    /// The first character that belongs in no name, such as a space, or "". Emoji are welcome.
    std::string GetNotNameWords() const;

    /// How wide a name of the streamer may be, for CutStr.
    static constexpr int32_t NameWidth = 18;

    /// Whether the name in a field can be taken. The player has been told when it can't.
    static bool CheckName(const Engine::InputField& field);
    /// The text, if it is at most that wide, else cut to three less. Chinese characters are two wide.
    static std::string CutStr(int32_t maxLength, const std::string& text);

private:
    static const std::vector<std::string>& SensitiveWords();

    DESCRIBE(InputFieldHelp, Component)
};

/// Makes names out of common Chinese characters.
struct GenerateChineseWordHelper {
    /// The same seed makes the same name; -1 makes any.
    static std::string GenerateChineseWord(int32_t count, int32_t seed);
};

}  // namespace Game
