#include "Backend/CloudStorage.h"

#include <httplib.h>

#include <cstdlib>

#include "Backend/Settings.h"
#include "Engine/Core/Json.h"
#include "Engine/System/Ciphers.h"
#include "Engine/System/Files.h"

namespace Backend {
namespace {

using namespace Engine;

constexpr int64_t ValidSeconds = 1800;
/// The client asks the time here first, so its clock can't be far off.
constexpr int64_t ClockTolerance = 300;

constexpr const char* Region = "local";
constexpr const char* Bucket = "local";

struct Wish {
    std::string action, credential;
    DESCRIBE(Wish, Plain, action, credential)
};

struct Credential {
    std::string secretid, secretkey, token;
    std::string region = Region, bucket = Bucket;
    int64_t expire_time = 0, start_time = 0;
    std::string err_msg;
    int err_code = 0;
    DESCRIBE(Credential, Plain, secretid, secretkey, token, region, bucket, expire_time, start_time, err_msg,
             err_code)
};

Credential Refuse(int code, const char* why) {
    Credential credential;
    credential.err_code = code;
    credential.err_msg = why;
    return credential;
}

/// The place that an enciphered wish "kestrum:SECONDS:PLACE" asks for, or nothing when it isn't genuine.
std::string ReadPlace(const std::string& enciphered, const Settings& settings, int64_t now) {
    std::string plain;
    try {
        plain = Ciphers::Decrypt(Ciphers::Cipher::AesEcb, settings.keys.cloudKey, "",
                                 Ciphers::FromBase64(enciphered));
    } catch (const std::invalid_argument&) {
        return "";
    }
    const size_t time = plain.find(':'), place = plain.find(':', time + 1);
    if (place == plain.npos || plain.substr(0, time) != "kestrum") return "";
    const int64_t seconds = std::strtoll(plain.c_str() + time + 1, nullptr, 10);
    return std::llabs(seconds - now) <= ClockTolerance ? plain.substr(place + 1) : "";
}

/// One player's saves or one device's crash logs.
bool IsPlace(const std::string& place) {
    for (const std::string_view kind : {"vella/data/", "vella/crashlog/"}) {
        const std::string_view owner = std::string_view(place).substr(std::min(kind.size(), place.size()));
        if (place.starts_with(kind) && !owner.empty() && owner.find_first_of("/\\.") == owner.npos)
            return true;
    }
    return false;
}

}  // namespace

std::string CloudStorage::IssueCredential(const httplib::Request& request, const Settings& settings,
                                          int64_t now) {
    const auto answer = [](const Credential& credential) { return WriteJson(credential, {.indent = 0}); };
    Wish wish;
    if (!ReadJson(request.body, wish)) return answer(Refuse(1, "the request can't be read"));
    if (wish.action != "get" && wish.action != "put") return answer(Refuse(2, "no such action"));
    const std::string place = ReadPlace(wish.credential, settings, now);
    if (!IsPlace(place)) return answer(Refuse(3, "the request is not genuine"));

    std::erase_if(permissions, [now](const auto& entry) { return entry.second.until < now; });
    Credential credential;
    credential.secretid = Ciphers::ToHex(Ciphers::RandomBytes(16));
    credential.secretkey = Ciphers::ToHex(Ciphers::RandomBytes(16));
    credential.token = Ciphers::ToHex(Ciphers::RandomBytes(32));
    credential.start_time = now;
    credential.expire_time = now + ValidSeconds;
    permissions[credential.secretid] = {credential.secretkey, credential.token, place, wish.action == "put",
                                        credential.expire_time};
    return answer(credential);
}

bool CloudStorage::Permits(const httplib::Request& request, int64_t now) const {
    const auto found = permissions.find(request.get_header_value("secretid"));
    if (found == permissions.end()) return false;
    const Permission& permission = found->second;
    const std::string sign = Ciphers::ToHex(
        Ciphers::Sha256(permission.key + request.method + request.path + Ciphers::Sha256(request.body)));
    return now <= permission.until && request.get_header_value("token") == permission.token &&
           request.get_header_value("sign") == sign && permission.mayWrite == (request.method == "PUT") &&
           request.path.starts_with(std::string("/obj/") + Bucket + "/" + permission.place + "/");
}

void CloudStorage::Serve(const httplib::Request& request, httplib::Response& response, int64_t now) const {
    const std::optional<Files::Path> file = Files::Below(folder, request.path);
    if (!file || !Permits(request, now)) {
        response.status = 403;
        return;
    }
    if (request.method == "PUT") {
        Files::Write(*file, request.body, {.durable = true, .ownerOnly = true});
        return;
    }
    const std::optional<std::string> bytes = Files::Read(*file);
    if (bytes)
        response.set_content(*bytes, "application/zip");
    else
        response.status = 404;
}

}  // namespace Backend
