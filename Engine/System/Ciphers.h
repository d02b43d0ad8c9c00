#pragma once
#include <string>
#include <string_view>

/// Digests, ciphers and their texts, over the system's crypto library. Bytes travel in strings.
/// A key, a text or a padding that doesn't fit is thrown as std::invalid_argument.
namespace Engine::Ciphers {

std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string Sha512(std::string_view bytes);

enum class Cipher {
    AesEcb,     // padded to whole blocks, no start vector
    AesCbc,     // padded to whole blocks
    AesCfb128,  // as long as the text
    DesCbc,     // padded to whole blocks; only for old texts, it protects nothing today
};

/// The length of the key picks AES-128, -192 or -256. The start vector has one block; ECB takes none.
std::string Encrypt(Cipher cipher, std::string_view key, std::string_view vector, std::string_view plain);
std::string Decrypt(Cipher cipher, std::string_view key, std::string_view vector, std::string_view sealed);

/// AES-GCM: a fresh nonce of 12 bytes, the enciphered text, a tag of 16 bytes.
std::string Seal(std::string_view key, std::string_view plain);

/// Gives the text back only when neither it nor the key was changed.
std::string Unseal(std::string_view key, std::string_view sealed);

/// A key made from a password by PBKDF2 with HMAC-SHA-256.
std::string KeyFromPassword(std::string_view password, std::string_view salt, int rounds, size_t length);

/// Bytes that nobody can guess.
std::string RandomBytes(size_t count);

/// Two lower-case digits a byte.
std::string ToHex(std::string_view bytes);
std::string FromHex(std::string_view digits);

/// The standard alphabet with padding. Reading refuses everything else, white space too.
std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);

}  // namespace Engine::Ciphers
