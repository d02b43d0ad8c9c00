/*
 * Talks to the real-name service: it submits an identity, asks for the result of a check, and
 * reports logins and logouts. Each request first calls LoadSetting, which fills the ids, the key
 * and the test flag that the later steps rely on. It then picks an address and signs the body
 * exactly as it is sent; posted bodies are enciphered JSON inside a second JSON object. Replies to
 * checks and queries pass through GetResult. DefaultAuthentication keeps name, number and pi in
 * the preferences.
 */
#include "Scripts/Services/Login/Authentication.h"

#include "Engine/System/Ciphers.h"
#include "Scripts/Framework/Files/AesGcm.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Framework/Web/HttpRequest.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/UI/UIMgr.h"

namespace Kestrum::Authentication {

using namespace Game;

namespace {

constexpr const char* TestDevice = "k3v8r1ta6ynq0zc4m7wd2xhs9beu5gfj";

// What is sent and received. Keys go out in this order.
struct Identity {
    std::string name, idNum, ai;
    DESCRIBE(Identity, Plain, name, idNum, ai)
};
// The part that live and test reports share. Loginout fills in si, bt and ot; no keeps its 1, as
// each request carries a single visit.
struct VisitHead {
    int32_t no = 1;
    std::string si;
    int32_t bt = 0;
    int64_t ot = 0;
    DESCRIBE(VisitHead, Plain, no, si, bt, ot)
};
struct Visit : VisitHead {
    int32_t ct = 0;
    std::string pi;
    DESCRIBE(Visit, VisitHead, ct, pi)
};
// A type of its own because a test report has one key more, di, and starts with another ct.
struct TestVisit : VisitHead {
    std::string di = TestDevice;
    int32_t ct = 2;
    std::string pi;
    DESCRIBE(TestVisit, VisitHead, di, ct, pi)
};
template <class T>
struct Visits {
    std::vector<T> collections;
    DESCRIBE(Visits, Plain, collections)
};
struct Body {
    std::string data;
    DESCRIBE(Body, Plain, data)
};

// Read apart from Reply, so the code of a refused request still comes through when the rest of the
// text has another shape. The -1 keeps a reply without a code from looking like success, which is
// 0.
struct ReplyCode {
    int32_t errcode = -1;
    DESCRIBE(ReplyCode, Plain, errcode)
};
struct Reply {
    struct Result {
        std::string pi;
        int32_t status = -1;
        DESCRIBE(Result, Plain, pi, status)
    };
    struct Data {
        Result result;
        DESCRIBE(Data, Plain, result)
    } data;
    DESCRIBE(Reply, Plain, data)
};

template <class T>
std::string Compact(const T& value) {
    return Engine::WriteJson(value, {.indent = 0});
}

/// Turns whatever comes back into an answer.
HttpRequest::Callback Answering(const Authentication::Callback& callback) {
    // The bool is ignored and only the presence of a response counts, so an error page with a body
    // is still read by GetResult. The callback is captured as a copy, since the request ends after
    // the caller has returned.
    return [=](bool, const HttpRequest::Response* response) {
        callback(response ? Authentication::GetResult(response->body)
                          : ResponseData{.errmsg = "实名认证接口 请求错误"});
    };
}

}  // namespace

// A variable rather than a plain function, so another source can be put in its place. A failed
// load is tried again at the next call. The object stays owned here; callers only borrow the
// pointer.
std::function<const AuthenticationAsset*()> AuthenticationAsset::Find = [] {
    static std::unique_ptr<AuthenticationAsset> found;
    if (!found) found = LoadResource<AuthenticationAsset>("AuthenticationAsset");
    return found.get();
};

bool Authentication::LoadSetting() {
    const AuthenticationAsset* asset = AuthenticationAsset::Find();
    if (!asset) {
        Log::e("未发现实名认证配置文件");
        return false;
    }
    // Can turn test mode on but not off, so a flag set elsewhere survives. The ids and the key
    // below go by the asset's own flag alone.
    isTest |= asset->isTest;
    appID = asset->isTest ? asset->appID_test : asset->appID;
    secretKey = asset->isTest ? asset->secretKey_test : asset->secretKey;
    bizId = asset->isTest ? asset->bizId_test : asset->bizId;
    return true;
}

// Needs the key from LoadSetting. The result is the final body, the very text that SignedHeaders
// has to sign.
std::string Authentication::Encipher(const std::string& json) {
    return Compact(Body{Kestrum::Core::AesGcm::Encrypt(json, secretKey)});
}

HttpRequest::Headers Authentication::SignedHeaders(const std::string& ai, const std::string& body) {
    // The digits are appended as text: a stamp of 5 becomes "5123". The same string must go into
    // the signature and into the header.
    std::string time = std::to_string(Tools::GetNowTimeStamp()) + "123", text = secretKey;
    if (!ai.empty()) text += "ai" + ai;
    // Names and values follow the key without separators, in alphabetical order, and the body
    // comes last. With ai "x", appID "A", bizId "B" and a stamp of 5, the key is followed by
    // aixappIdAbizIdBtimestamps5123 and then the body. Another order would give another hash.
    text += "appId" + appID + "bizId" + bizId + "timestamps" + time + body;
    return {{"Content-Type", "application/json;charset=utf-8"},
            {"appId", appID},
            {"bizId", bizId},
            {"timestamps", time},
            {"sign", Engine::Ciphers::ToHex(Engine::Ciphers::Sha256(text))}};
}

void Authentication::GetIdCard(const std::string& name, const std::string& idNumber, const std::string& ai,
                               Callback callback, const std::string& testCode) {
    // Without settings no request goes out and the callback is not called; the log entry is the
    // only sign.
    if (!LoadSetting()) return;
    auto& hosts = Addresses::Current();
    // The test address needs both the test flag and a code, which becomes the last part of the
    // path. Test mode without a code uses the regular address.
    std::string url = isTest && !testCode.empty()
                          ? hosts.realNameTest + "/test/authentication/check/" + testCode
                          : hosts.realNameCheck + "/idcard/authentication/check";
    std::string body = Encipher(Compact(Identity{name, idNumber, ai}));
    // The ai is left out of the signed names because it already travels inside the body.
    HttpRequest::Post(url, body, SignedHeaders("", body), Answering(callback));
}

void Authentication::QueryIdCard(const std::string& ai, Callback callback, const std::string& testCode) {
    if (!LoadSetting()) return;
    auto& hosts = Addresses::Current();
    std::string url = isTest && !testCode.empty()
                          ? hosts.realNameTest + "/test/authentication/query/" + testCode
                          : hosts.realNameReport + "/idcard/authentication/query";
    // Here ai is part of the address, so it has to be signed by name; a GET has no body to sign.
    HttpRequest::Get(url + "?ai=" + ai, SignedHeaders(ai, ""), Answering(callback));
}

void Authentication::Loginout(const std::string& ai, const std::string& pi, int32_t behaviorType,
                              const std::string& testCode) {
    if (!LoadSetting()) return;
    auto& hosts = Addresses::Current();
    std::string url = isTest && !testCode.empty()
                          ? hosts.realNameTest + "/test/collection/loginout/" + testCode
                          : hosts.realNameReport + "/behavior/collection/loginout";
    // Takes either form of visit and wraps it in a list of one. It captures by reference, which
    // holds because it runs before this method returns.
    auto report = [&](auto visit) {
        // Derived from ai alone, so login and logout of the same player carry the same si.
        visit.si = Tools::md5("kestrum" + ai);
        visit.bt = behaviorType;
        visit.ot = GetServerTime::LocalTime();
        visit.pi = pi;
        return Compact(Visits<decltype(visit)>{{visit}});
    };
    // The form depends on the test flag only, while the address above also asks for a code.
    std::string body = Encipher(isTest ? report(TestVisit()) : report(Visit()));
    // The empty callback means that nobody hears whether the report arrived.
    HttpRequest::Post(url, body, SignedHeaders("", body), {});
}

ResponseData Authentication::GetResult(const std::string& text) {
    // The whole reply is kept in errmsg, on success too. A reply with errcode 0, status 1 and pi
    // "x" yields exactly these values; with errcode 5 only the code is taken, and pi and status
    // keep their defaults.
    ResponseData answer{.errmsg = text};
    ReplyCode code;
    Reply reply;
    if (Engine::ReadJson(text, code)) answer.errcode = code.errcode;
    if (answer.errcode == 0 && Engine::ReadJson(text, reply)) {
        answer.pi = reply.data.result.pi;
        answer.status = reply.data.result.status;
    }
    return answer;
}

// The getters below read the same keys, so a key renamed in one place only would lose what players
// have stored.
void DefaultAuthentication::SaveAuthentication(const std::string& name, const std::string& idNumber) {
    Storage::Preferences().Set("AuthenticationName", name);
    Storage::Preferences().Set("AuthenticationIdNumber", idNumber);
}
// Stored apart from name and number, so it can be added later without writing those again.
void DefaultAuthentication::SavePi(const std::string& pi) {
    Storage::Preferences().Set("AuthenticationPi", pi);
}
std::string DefaultAuthentication::GetName() {
    return Storage::Preferences().GetText("AuthenticationName");
}
std::string DefaultAuthentication::GetIDNumber() {
    return Storage::Preferences().GetText("AuthenticationIdNumber");
}
std::string DefaultAuthentication::GetPi() {
    return Storage::Preferences().GetText("AuthenticationPi");
}
void DefaultAuthentication::ShowMsg(const std::string& text) {
    UIMgr::ShowMessageCenter(text, 1.5f);
}

}  // namespace Kestrum::Authentication
