/*
 * Turns a text into a sealed one in Base64 and back. Decrypt undoes the steps of Encrypt in
 * reverse order, and both decode the hexadecimal key anew on each call.
 */
#include "Scripts/Framework/Files/AesGcm.h"

#include "Engine/System/Ciphers.h"

namespace Kestrum::Core {

using namespace Engine::Ciphers;

std::string AesGcm::Encrypt(std::string_view plainText, std::string_view secretKey) {
    return ToBase64(Seal(FromHex(secretKey), plainText));
}

std::string AesGcm::Decrypt(std::string_view cipherText, std::string_view secretKey) {
    return Unseal(FromHex(secretKey), FromBase64(cipherText));
}

}  // namespace Kestrum::Core
