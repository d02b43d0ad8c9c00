/*
 * Carries requests for one cloud object through their stages. Begin stores the request and its
 * callback, then GetToken asks for the time and posts an enciphered body to get a credential.
 * Complete adds paths and names to that credential, and the phone's Java class receives it as
 * JSON. The phone reports back through the NativeCall methods, which end in Answer. The members
 * args and actions are shared by all these stages, so a new request must wait until the former one
 * is answered.
 */
#include "Scripts/Services/Cloud/CosAdapter.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Framework/Web/HttpRequest.h"
#include "Scripts/Records/Saves/SecretHelper.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/Services/Cloud/ZipUserData.h"
#include "Scripts/Services/Masked.h"

namespace K_SDK {
namespace {

using Type = CosResult::Type;

/// What the game shares with whoever hands out credentials, from the resource "CosAsset".
struct CosAsset {
    std::string key, bucket;
    DESCRIBE(CosAsset, Engine::Plain, key, bucket)
};

const CosAsset& Asset() {
    // Being a static local, the resource is read at the first use only, and a failed read is
    // logged once and leaves both fields empty.
    static const CosAsset asset = [] {
        auto read = Game::LoadResource<CosAsset>("CosAsset");
        if (!read) Log::e("==Cos 配置文件[CosAsset]错误");
        return read ? *read : CosAsset();
    }();
    return asset;
}

Phone::NativeValue Call(const char* method, Phone::NativeArguments arguments = {}) {
    return Phone::SimulatedPhone::Current().bridge.Call(CosAdapter::javaClass, method, std::move(arguments));
}

std::string GetBytes(int64_t seconds, const std::string& accessPath, COSPostData::Type action) {
    // For second 1000 and account "abc" the text to encipher is "kestrum:1000:vella/data/abc";
    // only the action goes beside it in readable form.
    std::string plain = "kestrum:" + std::to_string(seconds) + ":" + accessPath;
    COSPostData data{ToText(action), Game::SecretHelper::AesEncrypt_ECB(plain, Asset().key)};
    return Game::JsonUtil::ToJson(data);
}

}  // namespace

std::string COSPostData::GetAccessPath(const CosArgs& args) {
    // Whatever isn't Data counts as a crash log here; Begin has turned away None before this path
    // is needed.
    const char* type = args.type == CosArgs::Type::Data ? "data" : "crashlog";
    return ToText(args.projectName) + "/" + type + "/" + args.openID;
}
std::string COSPostData::GetCosBytes(int64_t seconds, const CosArgs& args) {
    return GetBytes(seconds, GetAccessPath(args), Type::get);
}
std::string COSPostData::PutCosBytes(int64_t seconds, const CosArgs& args) {
    return GetBytes(seconds, GetAccessPath(args), Type::put);
}

// ---- requests

void CosAdapter::HeadData(const CosArgs& args, Callback callBack) {
    Begin(Head, args, std::move(callBack),
          [](const std::string& credential) { Call("headData", {credential}); });
}

void CosAdapter::GetData(const CosArgs& args, Callback callBack) {
    Begin(Get, args, std::move(callBack),
          [](const std::string& credential) { Call("getData", {credential}); });
}

void CosAdapter::PutData(const CosArgs& args, Callback callBack) {
    // Packing starts only once a credential is there, so a refused request costs no work on the
    // folders. The credential is captured by value because the upload needs it after packing has
    // ended.
    auto upload = [this](const std::string& credential) {
        auto onPacked = [this, credential](bool isPacked) {
            // On a phone the dialog stays open here, and NativeCallPutData closes it after the
            // transfer. In the editor the request ends with the packing, without a transfer.
            if (isPacked && !AndroidJavaClassMgr::IsEditor()) return void(Call("putData", {credential}));
            HideProgressDialog();
            isPacked ? Answer(Put, Type::Suc, "存档上传成功") : Answer(Put, Type::Fail, "本地存档压缩失败");
        };
        // This is the member that Begin has filled, not the parameter of PutData, which the lambda
        // doesn't capture.
        ZipUserData::ZipCloudData(this->args, {this, onPacked});
    };
    Begin(Put, args, std::move(callBack), {this, upload});
}

void CosAdapter::Begin(Kind kind, const CosArgs& wanted, Callback callBack,
                       Delegate<const std::string&> onCredential) {
    // The texts stand in the order of Kind, which is their index: Head is 0, Get is 1, Put is 2.
    static constexpr const char* badArguments[] = {
        "用户信息不正确,不能查询云存档", "用户信息不正确,不能下载云存档", "用户信息不正确,不能上传云存档"};
    // Later stages read the request from the member: the path and the address in GetToken, the
    // overrides in Complete, the type in NativeCallPutData.
    args = wanted;
    actions[kind] = std::move(callBack);
    // Bad arguments are answered at once, before PutData or its siblings return and before a
    // dialog is shown.
    if (!CheckArgs(args)) return Answer(kind, Type::NetWorkError, badArguments[kind]);
    // Looking for an object needs no more than leave to read, so Head asks for the same credential
    // as Get.
    GetToken(kind == Put ? COSPostData::Type::put : COSPostData::Type::get,
             {this, [=, this](const std::string& credential) {
                  // After a credential the dialog stays open for the transfer; without one it is
                  // closed here, since no answer from the phone will follow.
                  if (!credential.empty()) return onCredential(credential);
                  HideProgressDialog();
                  Answer(kind, Type::NetWorkError, "网络错误");
              }});
}

bool CosAdapter::CheckArgs(const CosArgs& args) {
    // All three values are parts of the object's path, so a missing one would point to a wrong
    // place.
    return !args.openID.empty() && args.type != CosArgs::Type::None &&
           args.projectName != CosArgs::ProjectName::None;
}

/// Calls back with the credential as JSON, or with an empty text.
void CosAdapter::GetToken(COSPostData::Type action, Delegate<const std::string&> onCredential) {
    // Two requests follow each other: first the server's time, as it is part of the enciphered
    // text, then the credential itself. Failing at either stage gives an empty text, which Begin
    // turns into NetWorkError.
    ShowProgressDialog("提示", "同步服务器...");
    auto onReply = [=, this](bool, const HttpRequest::Response* response) {
        if (!response) return onCredential("");
        CosTempToken token{.bucket = Asset().bucket};
        // When the reply can't be read, the token is built anew, so nothing half read remains, and
        // the raw reply goes into otherStr.
        if (!Engine::ReadJson(response->body, token))
            token = {.bucket = Asset().bucket, .otherStr = response->body};
        if (token.err_code > 0) return onCredential("");
        Complete(token);
        if (args.isShowLog) Log::i("==Cos " + token.cosPath + " " + Game::Masked(token.secretid));
        onCredential(Game::JsonUtil::ToJson(token));
    };
    auto onTime = [=, this](int32_t seconds) {
        // A time of zero or less means there is none to put into the body, so no credential is
        // asked for.
        if (seconds <= 0) return onCredential("");
        std::string body = GetBytes(seconds, COSPostData::GetAccessPath(args), action);
        if (args.isShowLog) Log::i("==Cos " + ToText(action) + " " + Game::Masked(body));
        std::string url =
            args.url.empty() ? Game::Addresses::Current().cloudCredentials + "/cos/tmpkey" : args.url;
        HttpRequest::Post(url, body, {this, onReply});
    };
    HttpRequest::GetKestrumTime({this, onTime});
}

void CosAdapter::Complete(CosTempToken& token) const {
    // These come after the reply was read, so a bucket or region named in the request wins over
    // the reply's.
    if (!args.bucket.empty()) token.bucket = args.bucket;
    if (!args.region.empty()) token.region = args.region;
    token.userID = args.openID;
    // Saves replace each other; of crash logs all are kept.
    std::string time = args.type == CosArgs::Type::CrashLog ? Tools::GetStringTime("yyyyMMddHHmmss") : "";
    // A save of account "abc" always gets "vella/data/abc/clouddata.zip". A crash log gets 14
    // digits of time before ".zip", so a later one has another name.
    token.cosPath = COSPostData::GetAccessPath(args) + "/clouddata" + time + ".zip";
    token.updateFilePath = ZipUserData::putCloudDataPath();
    token.savePathDir = ZipUserData::getCloudDataPath();
    token.savedFileName = ZipUserData::getCloudDataSaveFileName;
}

void CosAdapter::Answer(Kind kind, CosResult::Type type, const std::string& text) {
    // The slot is emptied before the callback runs. The callback may therefore begin another
    // request of the same kind; emptying the slot afterwards would lose the new callback.
    std::exchange(actions[kind], {})({type, text});
}

// ---- what the phone does and answers

void CosAdapter::ShowProgressDialog(const std::string& title, const std::string& message) {
    using Game::ExtendMethods::_ToLanguage;
    Call("showProgressDialog", {_ToLanguage(title), _ToLanguage(message)});
}
void CosAdapter::HideProgressDialog() {
    Call("hideProgressDialog");
}

void CosAdapter::Created() {
    auto& bridge = Phone::SimulatedPhone::Current().bridge;
    // The phone addresses its answers to this object path and these method names, so they have to
    // match what the Java side sends.
    std::string object(PathInHierarchy);
    bridge.Listen(object, "NativeCallHeadData", {this, &CosAdapter::NativeCallHeadData});
    bridge.Listen(object, "NativeCallGetData", {this, &CosAdapter::NativeCallGetData});
    bridge.Listen(object, "NativeCallPutData", {this, &CosAdapter::NativeCallPutData});
}

void CosAdapter::NativeCallHeadData(const std::string& success) {
    HideProgressDialog();
    // Three outcomes are told apart: "true" is a save, "error" is a network failure, and any other
    // text means that no save was found.
    if (success == "true") return Answer(Head, Type::Suc, "查询存档成功");
    // Whoever takes silence for "no save" would later overwrite one.
    success == "error" ? Answer(Head, Type::NetWorkError, "网络错误")
                       : Answer(Head, Type::Fail, "未查询到存档");
}

void CosAdapter::NativeCallGetData(const std::string& success) {
    if (success != "true") {
        HideProgressDialog();
        return Answer(Get, Type::Fail, "下载存档失败");
    }
    // A download counts as a success only after unpacking, so the dialog stays until then.
    ZipUserData::UnZipCloudData({this, [this](bool isUnpacked) {
                                     HideProgressDialog();
                                     if (!actions[Get]) Log::i("==getAction is Null");
                                     isUnpacked ? Answer(Get, Type::Suc, "下载存档并解压成功")
                                                : Answer(Get, Type::Fail, "下载存档成功,但解压失败");
                                 }});
}

void CosAdapter::NativeCallPutData(const std::string& success) {
    HideProgressDialog();
    if (success != "true") return Answer(Put, Type::Fail, "存档上传失败");
    // The crash logs are deleted only after the phone has confirmed the upload; after a failure
    // they are still there for another attempt.
    if (args.type == CosArgs::Type::CrashLog)
        FileUtil::DeleteDirectory(Storage::PersistentFolder() / "kestrum/CrashLog", true);
    Answer(Put, Type::Suc, "存档上传成功");
}

}  // namespace K_SDK
