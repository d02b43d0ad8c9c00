/*
 * Checks digests, key derivation, ciphers, seals and Base64 against published values and by
 * turning results back into their input. Raw bytes travel in std::string, and ToHex and FromHex
 * translate them for comparison. Input that does not fit is expected to throw
 * std::invalid_argument instead of giving a result.
 */
#include "Engine/System/Ciphers.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace Engine::Ciphers;

TEST(Ciphers, DigestsMatchThePublishedOnes) {
    EXPECT_EQ(ToHex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(ToHex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    // Only the first 32 hex digits are compared, 16 of the 64 bytes.
    EXPECT_EQ(ToHex(Sha512("")).substr(0, 32), "cf83e1357eefb8bdf1542850d66d8007");
    EXPECT_EQ(ToHex(KeyFromPassword("password", "salt", 4096, 32)),
              "c5e478d59288c841aa530db6845c4c8d962893a001ce4e11a4963873aa98134a");
}

TEST(Ciphers, CiphersMatchThePublishedExamples) {
    const std::string aesKey = FromHex("2b3f4c92420bce57e3989dce43c2c7c5");
    const std::string vector = FromHex("000102030405060708090a0b0c0d0e0f");
    const std::string block = FromHex("6bc1bee22e409f96e93d7e117393172a");
    struct {
        Cipher cipher;
        std::string key, vector, plain, firstBlock;
    } const cases[] = {
        {Cipher::AesEcb, aesKey, "", block, "3aacfe979310d85510e0d59509aa53e9"},
        {Cipher::AesCbc, aesKey, vector, block, "766e1d2344cee6c9f973e46b917fd80f"},
        {Cipher::AesCfb128, aesKey, vector, block, "3b420a462d99bfed8418e894ae50dc4d"},
        {Cipher::DesCbc, FromHex("0123456789abcdef"), FromHex("1234567890abcdef"), "Now is the time for all ",
         "e5c7cdde872bf27c"},
    };
    for (const auto& [cipher, key, start, plain, firstBlock] : cases) {
        const std::string sealed = Encrypt(cipher, key, start, plain);
        EXPECT_EQ(ToHex(sealed).substr(0, firstBlock.size()), firstBlock);
        // CFB keeps the length. The block modes pad even a text that fills its blocks: 16 + 16 =
        // 32 for AES, 24 + 8 = 32 for DES. A start vector is one block long, so its size gives the
        // padding; ECB has none and adds 16.
        EXPECT_EQ(sealed.size(), cipher == Cipher::AesCfb128
                                     ? plain.size()
                                     : plain.size() + start.size() + (start.empty() ? 16 : 0));
        EXPECT_EQ(Decrypt(cipher, key, start, sealed), plain);
    }
}

TEST(Ciphers, ASealShowsEveryChange) {
    const std::string key(16, 'k');
    for (const std::string plain : {"", "实名认证"}) {
        std::string sealed = Seal(key, plain);
        EXPECT_EQ(sealed.size(), 28 + plain.size());
        // Sealing the same text twice gives different bytes, so seals cannot be compared to find
        // equal texts.
        EXPECT_NE(Seal(key, plain), sealed);
        EXPECT_EQ(Unseal(key, sealed), plain);
        EXPECT_THROW(Unseal(std::string(16, 'K'), sealed), std::invalid_argument);
        for (char& byte : sealed) {
            // Flips one bit and below flips it back, so exactly one byte is wrong at a time and
            // each position is tried.
            byte ^= 1;
            EXPECT_THROW(Unseal(key, sealed), std::invalid_argument);
            byte ^= 1;
        }
    }
    EXPECT_THROW(Unseal(key, "short"), std::invalid_argument);
}

TEST(Ciphers, RefuseWhatDoesNotFit) {
    const std::string key(16, 'k'), vector(16, '\0');
    EXPECT_THROW(Encrypt(Cipher::AesCbc, "short", vector, "x"), std::invalid_argument);
    EXPECT_THROW(Encrypt(Cipher::AesCbc, key, "", "x"), std::invalid_argument);
    EXPECT_THROW(Decrypt(Cipher::AesCbc, key, vector, "no whole block"), std::invalid_argument);
    // CBC itself does not notice a wrong key; it shows in the padding after decryption. Key,
    // vector and text are fixed, so the outcome is the same in each run.
    EXPECT_THROW(
        Decrypt(Cipher::AesCbc, std::string(16, 'K'), vector, Encrypt(Cipher::AesCbc, key, vector, "x")),
        std::invalid_argument);
}

TEST(Ciphers, Base64IsStrict) {
    // The lengths 0, 1, 2, 3 and 5 cover each remainder by three and so each form of padding.
    for (const std::string bytes : {"", "a", "ab", "abc", "abcd\xFF"})
        EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
    // The length is given because a plain literal would end at its first zero byte.
    EXPECT_EQ(ToBase64(std::string("\0\0", 2)), "AAA=");
    EXPECT_EQ(FromBase64("AAA="), std::string("\0\0", 2));
    // Covers missing and misplaced padding, spaces, line ends and the URL alphabet with - and _.
    for (const char* text : {"AAA", "A===", "====", "AA=A", "AA A", "AAAA\n", "AA-_", "{}"}) {
        EXPECT_THROW(FromBase64(text), std::invalid_argument) << text;
    }
}
