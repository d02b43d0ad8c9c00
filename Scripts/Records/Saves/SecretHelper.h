#pragma once
#include <string>
#include <string_view>

namespace Game {

/// The cipher of the save files, and a few digests. Any thread may use it.
class SecretHelper {
public:
    /// The save key; cut or filled with zero bytes to 16. Files written with another one can't be read.
    static std::string saveKey;

    /// AES-128-CBC with the save key, as Base64. What fails gives an empty text and an error line.
    static std::string AESEncrypt(std::string_view text);
    static std::string AESDecrypt(std::string_view text);

    /// AES in single blocks with a key of 16, 24 or 32 characters, or the save key. What fails throws.
    static std::string AesEncrypt_ECB(std::string_view text, std::string_view key = {});
    static std::string AesDecrypt_ECB(std::string_view text, std::string_view key = {});

    /// `resultText` when it deciphers to the original; else tells the game (OnDataVerifyFailedArgs) and gives
    /// "".
    static std::string AESEncryptVerify(const std::string& orignText, const std::string& resultText,
                                        std::string_view secret);

    /// As Base64.
    static std::string SHA256Encrypt(std::string_view text);
    static std::string SHA512Encrypt(std::string_view text);

    /// For old texts only: DES protects nothing today. Keys and start vectors have 8 characters.
    static std::string DesEncode(std::string_view plain, std::string_view key, std::string_view iv);
    /// The first line of the text.
    static std::string DesDecode(std::string_view cipher, std::string_view key, std::string_view iv);

    static std::string Base64Encode(std::string_view bytes);
    static std::string Base64Decode(std::string_view bytes);

    /// Enciphers a known text there and back and logs the bytes.
    static void TestAES();
};

}  // namespace Game
