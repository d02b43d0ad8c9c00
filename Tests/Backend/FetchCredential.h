#pragma once
#include <string>

#include "Backend/Server.h"
#include "Engine/System/Ciphers.h"
#include "Engine/System/SystemClock.h"
#include "Tests/Engine/System/Fetch.h"

/// Asks for a credential to "get" or "put" with exactly this wish.
inline std::string FetchCredential(const Backend::Server& server, const std::string& action,
                                   const std::string& wish) {
    using namespace Engine;
    const std::string sealed =
        Ciphers::ToBase64(Ciphers::Encrypt(Ciphers::Cipher::AesEcb, Backend::Keys().cloudKey, "", wish));
    return Fetch({.url = server.Url() + "/cos/tmpkey",
                  .method = "POST",
                  .headers = {{"Content-Type", "application/json"}},
                  .body = R"({"action":")" + action + R"(","credential":")" + sealed + R"("})"})
        .body;
}

/// A genuine one for the saves of the player "me".
inline std::string FetchCredential(const Backend::Server& server, const std::string& action) {
    const auto now = static_cast<long>(Engine::SystemClock::Wall());
    return FetchCredential(server, action, "kestrum:" + std::to_string(now) + ":vella/data/me");
}
