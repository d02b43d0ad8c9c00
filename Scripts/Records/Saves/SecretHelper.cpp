/*
 * Wraps the engine's ciphers and digests for text, with Base64 around the binary results.
 * AESEncrypt and AESDecrypt serve the save files through SaveText and turn exceptions into an
 * empty text; the ECB, DES and digest functions let them through. The save key is shared state,
 * used by the save functions and by ECB calls without a key.
 */
#include "Scripts/Records/Saves/SecretHelper.h"

#include <stdexcept>

#include "Engine/System/Ciphers.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"

namespace Game {

namespace Ciphers = Engine::Ciphers;
using Ciphers::Cipher;

// Read anew at each call, so a change counts from the next text on and shuts out files written
// before it.
std::string SecretHelper::saveKey = "Kq0cHd2oXq2eFk5h";

namespace {
// The start block for CBC, as long as an AES block. Because it is fixed, equal texts encipher
// equally, and SaveFile::Has depends on that.
const std::string zeroBlock(16, '\0');

// Makes any length fit AES-128: a key of 5 characters gets 11 zero bytes, one of 20 loses its last
// 4.
std::string KeyBytes(std::string_view key) {
    std::string bytes(key.substr(0, 16));
    bytes.resize(16, '\0');
    return bytes;
}
std::string EcbKey(std::string_view key) {
    // A key that is given goes on unchanged, neither cut nor filled, so its length is up to the
    // caller.
    return key.empty() ? KeyBytes(SecretHelper::saveKey) : std::string(key);
}
}  // namespace

std::string SecretHelper::AESEncrypt(std::string_view text) {
    try {
        return Ciphers::ToBase64(Ciphers::Encrypt(Cipher::AesCbc, KeyBytes(saveKey), zeroBlock, text));
    } catch (const std::exception& error) {
        Log::e(Engine::Format("==存档加密错误!:{0}", error.what()));
        return "";
    }
}

// A failure and an enciphered empty text look alike to the caller. SaveReader takes both as a copy
// without JSON.
std::string SecretHelper::AESDecrypt(std::string_view text) {
    try {
        return Ciphers::Decrypt(Cipher::AesCbc, KeyBytes(saveKey), zeroBlock, Ciphers::FromBase64(text));
    } catch (const std::exception& error) {
        Log::e(Engine::Format("==存档解密失败!:{0}", error.what()));
        return "";
    }
}

std::string SecretHelper::AesEncrypt_ECB(std::string_view text, std::string_view key) {
    // An empty text stays empty and never reaches the cipher; AesDecrypt_ECB does the same, so the
    // two still match.
    return text.empty() ? "" : Ciphers::ToBase64(Ciphers::Encrypt(Cipher::AesEcb, EcbKey(key), {}, text));
}

std::string SecretHelper::AesDecrypt_ECB(std::string_view text, std::string_view key) {
    return text.empty() ? "" : Ciphers::Decrypt(Cipher::AesEcb, EcbKey(key), {}, Ciphers::FromBase64(text));
}

std::string SecretHelper::AESEncryptVerify(const std::string& orignText, const std::string& resultText,
                                           std::string_view secret) {
    std::string deciphered;
    try {
        // The secret is cut or filled as the save key is, so a text from AESEncrypt passes when
        // the secret equals that key.
        deciphered =
            Ciphers::Decrypt(Cipher::AesCbc, KeyBytes(secret), zeroBlock, Ciphers::FromBase64(resultText));
    } catch (const std::exception&) {
        // Counts as a mismatch.
    }
    if (deciphered == orignText) return resultText;
    MEventCentre::Broadcast(MEventType::OnDataVerifyFailedArgs, OnDataVerifyFailedArgs{});
    return "";
}

std::string SecretHelper::SHA256Encrypt(std::string_view text) {
    // The 32 bytes of the digest become 44 characters; the 64 of SHA-512 become 88.
    return Ciphers::ToBase64(Ciphers::Sha256(text));
}
std::string SecretHelper::SHA512Encrypt(std::string_view text) {
    return Ciphers::ToBase64(Ciphers::Sha512(text));
}

std::string SecretHelper::DesEncode(std::string_view plain, std::string_view key, std::string_view iv) {
    // The added line feed marks the end at which DesDecode cuts.
    return Ciphers::ToBase64(Ciphers::Encrypt(Cipher::DesCbc, key, iv, std::string(plain) + "\n"));
}

std::string SecretHelper::DesDecode(std::string_view cipher, std::string_view key, std::string_view iv) {
    std::string text = Ciphers::Decrypt(Cipher::DesCbc, key, iv, Ciphers::FromBase64(cipher));
    // Without a line break the whole text is returned, as find_first_of then gives npos.
    // "ab\r\ncd" gives "ab", so a plain text of several lines comes back as its first.
    return text.substr(0, text.find_first_of("\r\n"));
}

std::string SecretHelper::Base64Encode(std::string_view bytes) {
    // Unlike the ECB functions, the Base64 pair refuses empty input with an exception.
    if (bytes.empty()) throw std::invalid_argument("source is not valid");
    return Ciphers::ToBase64(bytes);
}

std::string SecretHelper::Base64Decode(std::string_view bytes) {
    if (bytes.empty()) throw std::invalid_argument("source is not valid");
    return Ciphers::FromBase64(bytes);
}

// Uses its own key and start block, 16 characters each, and leaves the save key out. Nothing is
// compared: whoever reads the log must see the bytes 30 to 39 in both the first and the last line.
void SecretHelper::TestAES() {
    constexpr std::string_view original = "0123456789", key = "self-test-key-16", start = "self-test-start!";
    std::string crypted = Ciphers::Encrypt(Cipher::AesCfb128, key, start, original);
    Log::i("original " + Ciphers::ToHex(original));
    Log::i("crypted " + Ciphers::ToHex(crypted));
    Log::i("decrypted " + Ciphers::ToHex(Ciphers::Decrypt(Cipher::AesCfb128, key, start, crypted)));
}

}  // namespace Game
