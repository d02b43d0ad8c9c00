/*
 * Serves the game's cloud storage calls over HTTP. The constructor maps three native methods to
 * HEAD, GET and PUT, which all run through Ask: it reads the credential, loads the file for an
 * upload, signs the request and sends it. The answer reaches the game later, when the response is
 * there, or at once if the request can't be made.
 */
#include "Phone/CloudDisk.h"

#include "Engine/Core/Describe.h"
#include "Engine/Core/Json.h"
#include "Engine/Core/Log.h"
#include "Engine/System/Ciphers.h"
#include "Engine/System/Files.h"
#include "Phone/AppUtils.h"

namespace Phone {
namespace {

using namespace Engine;

constexpr const char* Class = "com.kestrum.tencent.qcloud.CosSDK";
constexpr const char* Receiver = "K_SDK/CosAdapter";
/// With what the game asks before, a player waits for less than a minute and a half.
constexpr double Patience = 50;

struct CloudCredential {
    std::string secretid, secretkey, token, bucket, cosPath, savePathDir, savedFileName, updateFilePath;
    DESCRIBE(CloudCredential, Plain, secretid, secretkey, token, bucket, cosPath, savePathDir, savedFileName,
             updateFilePath)
};

/// Only someone with the secret key can sign a request.
Http::Request Sign(const CloudCredential& credential, const std::string& host, const std::string& method,
                   std::string body) {
    const std::string path = "/obj/" + credential.bucket + "/" + credential.cosPath;
    // The server has to build the same text to compare the sign, so the order of key, method, path
    // and body digest is fixed. The key itself isn't among the headers. The digest must be taken
    // before the body is moved into the request below.
    const std::string sign =
        Ciphers::ToHex(Ciphers::Sha256(credential.secretkey + method + path + Ciphers::Sha256(body)));
    return {.url = host + path,
            .method = method,
            .headers = {{"secretid", credential.secretid}, {"token", credential.token}, {"sign", sign}},
            .body = std::move(body),
            .timeout = Patience};
}

}  // namespace

CloudDisk::CloudDisk(NativeBridge& bridge, AppUtils& utils, std::string host)
    : bridge(bridge), host(std::move(host)) {
    struct {
        const char *name, *method, *receiver;
    } constexpr Actions[] = {{"headData", "HEAD", "NativeCallHeadData"},
                             {"getData", "GET", "NativeCallGetData"},
                             {"putData", "PUT", "NativeCallPutData"}};
    // Each handler copies its action. That is enough after the constructor ends, since the struct
    // holds only pointers to string literals.
    for (const auto& action : Actions)
        bridge.Offer(Class, action.name,
                     [this, action](auto& it) { Ask(action.method, action.receiver, it.at(0).Text()); });
    bridge.Offer(Class, "showProgressDialog",
                 [&utils](auto& it) { utils.ShowProgress(it.at(0).Text(), it.at(1).Text()); });
    bridge.Offer(Class, "hideProgressDialog", [&utils](auto&) { utils.HideProgress(); });
}

void CloudDisk::Ask(const char* method, const char* receiver, const std::string& text) {
    const auto answer = [this, receiver](bool success, bool isCertain = true) {
        bridge.Answer(Receiver, receiver, success ? "true" : isCertain ? "false" : "error");
    };
    CloudCredential credential;
    const bool isUpload = std::string_view(method) == "PUT", isDownload = std::string_view(method) == "GET";
    // Holds a value from the start, so that HEAD and GET pass the check below. Only an upload
    // replaces it, and it is null if the file couldn't be read.
    std::optional<std::string> file = "";
    if (!ReadJson(text, credential) ||
        (isUpload && !Guard("an upload", [&] { file = Files::Read(credential.updateFilePath); })) || !file) {
        answer(false);
        return;
    }
    // The two texts are joined as they are, so the folder has to bring its own separator: "a/b"
    // and "c" would give "a/bc".
    const Files::Path target = credential.savePathDir + credential.savedFileName;
    requests.Send(Sign(credential, host, method, *file), [=](const Http::Response& response) {
        const bool isQuestion = !isUpload && !isDownload;
        // A download succeeds only if the file could be written too. For HEAD, success gives
        // "true", a 404 gives "false" and any other failure "error", as it doesn't show whether
        // the object exists. GET and PUT answer "false" to every failure.
        answer(response.Ok() &&
                   (!isDownload || Guard("a download", [&] { Files::Write(target, response.body); })),
               !isQuestion || response.status == 404);
    });
}

}  // namespace Phone
