#pragma once
#include <string>
#include <string_view>

namespace Kestrum::Core {

/// Seals texts with AES-GCM: Base64 of a fresh nonce of 12 bytes, the cipher text and a tag of 16 bytes. The
/// key is given in hexadecimal. What can't be opened with it, or was changed, throws.
struct AesGcm {
    static std::string Encrypt(std::string_view plainText, std::string_view secretKey);
    static std::string Decrypt(std::string_view cipherText, std::string_view secretKey);
};

}  // namespace Kestrum::Core
