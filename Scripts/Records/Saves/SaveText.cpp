/*
 * Turns JSON into the text of a save file and back, leaving it plain for developers.
 */
#include "Scripts/Records/Saves/SaveText.h"

#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/Saves/SecretHelper.h"

namespace Game {

std::optional<std::string> SaveText::Encipher(const std::string& json) {
    if (Tools::IsDev()) return json;
    std::string text = SecretHelper::AESEncrypt(json);
    if (SecretHelper::AESDecrypt(text) != json) return {};
    return text;
}

std::string SaveText::Decipher(const std::string& text) {
    // Base64 has no brace, so the first character tells the two kinds apart.
    return text.starts_with('{') ? text : SecretHelper::AESDecrypt(text);
}

}  // namespace Game
