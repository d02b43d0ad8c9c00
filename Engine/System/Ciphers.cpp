/*
 * Wraps OpenSSL's digests, ciphers, key derivation and random bytes in functions that take and
 * return strings, and converts bytes to and from hexadecimal and Base64. Encrypt and Decrypt share
 * Run, which differs only in a direction flag. Seal and Unseal use AES-GCM and agree on one
 * layout: nonce, enciphered text, tag. Library calls mostly go through Check, which turns a
 * failure into an exception, so a result is returned only when its steps succeeded.
 */
#include "Engine/System/Ciphers.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace Engine::Ciphers {
namespace {

constexpr size_t NonceLength = 12, TagLength = 16;

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

// The pointer carries its free function, so the context is released also when a Check throws
// halfway.
Context NewContext() {
    return {EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};
}

unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}
const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

// The library's calls used here report success as 1; 0 and negative results both count as failure.
void Check(int result, const char* complaint) {
    if (result != 1) throw std::invalid_argument(complaint);
}

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
    // The library writes straight into the string, so it must have the digest's full size
    // beforehand: 16 bytes for MD5, 32 for SHA-256, 64 for SHA-512.
    std::string digest(size_t(EVP_MD_size(kind)), '\0');
    Check(EVP_Digest(bytes.data(), bytes.size(), Bytes(digest), nullptr, kind, nullptr), "no digest");
    return digest;
}

/// The AES of a key's length among those for 16, 24 and 32 bytes.
const EVP_CIPHER* Aes(std::string_view key, const EVP_CIPHER* aes128, const EVP_CIPHER* aes192,
                      const EVP_CIPHER* aes256) {
    switch (key.size()) {
        case 16:
            return aes128;
        case 24:
            return aes192;
        case 32:
            return aes256;
        default:
            throw std::invalid_argument("an AES key has 16, 24 or 32 bytes");
    }
}

const EVP_CIPHER* AesGcm(std::string_view key) {
    return Aes(key, EVP_aes_128_gcm(), EVP_aes_192_gcm(), EVP_aes_256_gcm());
}

const EVP_CIPHER* Find(Cipher cipher, std::string_view key) {
    switch (cipher) {
        case Cipher::AesEcb:
            return Aes(key, EVP_aes_128_ecb(), EVP_aes_192_ecb(), EVP_aes_256_ecb());
        case Cipher::AesCbc:
            return Aes(key, EVP_aes_128_cbc(), EVP_aes_192_cbc(), EVP_aes_256_cbc());
        case Cipher::AesCfb128:
            return Aes(key, EVP_aes_128_cfb128(), EVP_aes_192_cfb128(), EVP_aes_256_cfb128());
        case Cipher::DesCbc:
            // The key's length isn't looked at here; Run has checked it and tripled the key.
            return EVP_des_ede3_cbc();
    }
    // Reached only by a value outside the enumeration, for instance one cast from a number.
    throw std::invalid_argument("no such cipher");
}

std::string Run(bool encrypt, Cipher cipher, std::string_view key, std::string_view vector,
                std::string_view text) {
    std::string wholeKey(key);
    if (cipher == Cipher::DesCbc) {
        // Three times the same key makes triple DES, which every build of the library has, plain DES.
        if (key.size() != 8) throw std::invalid_argument("a DES key has 8 bytes");
        // Triple DES enciphers, deciphers and enciphers again. With equal keys the first two steps
        // cancel out, which leaves a single DES pass.
        wholeKey = wholeKey + wholeKey + wholeKey;
    }
    const EVP_CIPHER* kind = Find(cipher, key);
    // The library takes the vector as a bare pointer and reads as many bytes as the cipher needs,
    // so a short one must be caught here. AES-CBC and CFB need 16 bytes, DES 8 and ECB none.
    if (vector.size() != size_t(EVP_CIPHER_iv_length(kind)))
        throw std::invalid_argument("the start vector has the wrong length");

    const Context context = NewContext();
    // Padding can add up to one block, so the buffer starts larger than the text and is cut at the
    // end. Enciphering 20 bytes with AES-CBC gives 16 from the update and 16 from the final call,
    // 32 in all.
    std::string result(text.size() + EVP_MAX_BLOCK_LENGTH, '\0');
    int body = 0, end = 0;
    Check(EVP_CipherInit_ex(context.get(), kind, nullptr, Bytes(wholeKey), Bytes(vector), encrypt),
          "no cipher");
    Check(EVP_CipherUpdate(context.get(), Bytes(result), &body, Bytes(text), int(text.size())),
          "the text can't be ciphered");
    // Writes the last block behind what the update produced. When deciphering a padded mode it
    // also checks the padding; CFB has none, so there this call adds nothing and finds no damage.
    Check(EVP_CipherFinal_ex(context.get(), Bytes(result) + body, &end),
          "the text is damaged or was enciphered with another key");
    result.resize(size_t(body + end));
    return result;
}

// Takes digits of either case and throws for everything else, so FromHex needs no check of its own
// for them.
int HexValue(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
    if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
    throw std::invalid_argument("not a hexadecimal digit");
}

}  // namespace

std::string Md5(std::string_view bytes) {
    return Digest(EVP_md5(), bytes);
}
std::string Sha256(std::string_view bytes) {
    return Digest(EVP_sha256(), bytes);
}
std::string Sha512(std::string_view bytes) {
    return Digest(EVP_sha512(), bytes);
}

std::string Encrypt(Cipher cipher, std::string_view key, std::string_view vector, std::string_view plain) {
    return Run(true, cipher, key, vector, plain);
}

std::string Decrypt(Cipher cipher, std::string_view key, std::string_view vector, std::string_view sealed) {
    return Run(false, cipher, key, vector, sealed);
}

std::string Seal(std::string_view key, std::string_view plain) {
    const EVP_CIPHER* kind = AesGcm(key);
    // GCM must never see the same nonce twice under one key, so a new one is drawn for each call.
    // It isn't secret and travels in front of the text.
    const std::string nonce = RandomBytes(NonceLength);
    std::string sealed(plain.size(), '\0'), tag(TagLength, '\0');
    const Context context = NewContext();
    int length = 0;
    Check(EVP_EncryptInit_ex(context.get(), kind, nullptr, Bytes(key), Bytes(nonce)), "no cipher");
    Check(EVP_EncryptUpdate(context.get(), Bytes(sealed), &length, Bytes(plain), int(plain.size())),
          "the text can't be sealed");
    Check(EVP_EncryptFinal_ex(context.get(), nullptr, &length), "the text can't be sealed");
    // The tag exists only after the final call. GCM doesn't pad, so 5 bytes of text come out as 12
    // + 5 + 16 = 33.
    Check(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, TagLength, tag.data()), "no tag");
    return nonce + sealed + tag;
}

std::string Unseal(std::string_view key, std::string_view sealed) {
    const EVP_CIPHER* kind = AesGcm(key);
    // Exactly 28 bytes are allowed: an empty text with its nonce and tag. Anything shorter would
    // make the lengths below wrap around.
    if (sealed.size() < NonceLength + TagLength) throw std::invalid_argument("the sealed text is too short");
    const std::string_view nonce = sealed.substr(0, NonceLength);
    const std::string_view body = sealed.substr(NonceLength, sealed.size() - NonceLength - TagLength);
    std::string tag(sealed.substr(sealed.size() - TagLength)), plain(body.size(), '\0');
    const Context context = NewContext();
    int length = 0;
    Check(EVP_DecryptInit_ex(context.get(), kind, nullptr, Bytes(key), Bytes(nonce)), "no cipher");
    Check(EVP_DecryptUpdate(context.get(), Bytes(plain), &length, Bytes(body), int(body.size())),
          "the text can't be unsealed");
    // The expected tag must be set before the final call, which compares it with the one computed
    // from the text.
    Check(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, TagLength, tag.data()), "no tag");
    // Until this succeeds the deciphered bytes are unproven. A mismatch throws, so the caller
    // never gets them.
    Check(EVP_DecryptFinal_ex(context.get(), nullptr, &length),
          "the text was changed or was sealed with another key");
    return plain;
}

// The same password, salt, rounds and length give the same key again, so the last three must be
// kept or fixed by whoever needs it later. For use with the AES functions `length` must be 16, 24
// or 32.
std::string KeyFromPassword(std::string_view password, std::string_view salt, int rounds, size_t length) {
    std::string key(length, '\0');
    Check(PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), Bytes(salt), int(salt.size()), rounds,
                            EVP_sha256(), int(length), Bytes(key)),
          "no key can be made from this");
    return key;
}

std::string RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    // Throws runtime_error and not Check's invalid_argument, as the failure isn't taken to be the
    // caller's. Seal passes it on.
    if (RAND_bytes(Bytes(bytes), int(count)) != 1)
        throw std::runtime_error("the system gives no random bytes");
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    std::string digits;
    digits.reserve(2 * bytes.size());
    for (const char byte : bytes) {
        // The mask matters where char is signed: byte 0xE9 is -23, shifted it is -2, and only & 15
        // makes that 14, the digit e.
        digits += "0123456789abcdef"[(byte >> 4) & 15];
        digits += "0123456789abcdef"[byte & 15];
    }
    return digits;
}

std::string FromHex(std::string_view digits) {
    if (digits.size() % 2 != 0) throw std::invalid_argument("a hexadecimal digit is missing");
    std::string bytes;
    bytes.reserve(digits.size() / 2);
    // Two digits make one byte, the higher half first: "7f" gives 7 * 16 + 15 = 127. An empty text
    // gives no bytes.
    for (size_t i = 0; i < digits.size(); i += 2)
        bytes += char(HexValue(digits[i]) * 16 + HexValue(digits[i + 1]));
    return bytes;
}

std::string ToBase64(std::string_view bytes) {
    // The library ends its text with a zero byte.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    // Each started group of 3 bytes takes 4 letters: 4 bytes need 8, plus the zero byte. The
    // library returns the count without that zero, so resizing drops it.
    text.resize(size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

std::string FromBase64(std::string_view text) {
    // If nothing but '=' is found, npos + 1 wraps to 0, so all of the text counts as padding. An
    // empty text passes and gives no bytes.
    const size_t letters = text.find_last_not_of('=') + 1;
    const size_t padding = text.size() - letters;
    const bool plain =
        text.substr(0, letters)
            .find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/") ==
        text.npos;
    // The alphabet is checked here because the library's decoder skips white space at the ends. An
    // '=' between letters fails this check too.
    if (!plain || padding > 2 || text.size() % 4 != 0) throw std::invalid_argument("not a Base64 text");
    std::string bytes(text.size() / 4 * 3, '\0');
    Check(EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size())) == int(bytes.size()),
          "not a Base64 text");
    // The decoder counts padding as zero bytes, which are cut off here: "TWE=" decodes to 3 bytes,
    // and without the last one "Ma" remains.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

}  // namespace Engine::Ciphers
