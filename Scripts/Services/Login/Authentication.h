#pragma once
#include <functional>
#include <string>
#include <vector>

#include "Scripts/Game.h"

/// The client of the relay that checks real names for the play-time rules.
namespace Kestrum::Authentication {

using Game::Delegate;

/// Who the game is at the relay, from the resource "AuthenticationAsset". The key is hexadecimal text.
struct AuthenticationAsset {
    std::string appID, secretKey, bizId;
    bool isTest = false;
    std::string appID_test, secretKey_test, bizId_test;

    /// The settings, or null when the game has none.
    static std::function<const AuthenticationAsset*()> Find;

    DESCRIBE(AuthenticationAsset, Engine::Plain, appID, secretKey, bizId, isTest, appID_test, secretKey_test,
             bizId_test)
};

/// What the relay answered.
struct ResponseData {
    int32_t errcode = -1;  ///< 0: the request was accepted
    int32_t status = -1;   ///< 0 success, 1 still checking, 2 failed
    std::string pi;        ///< the player's id there
    std::string errmsg;    ///< the whole answer
};

/// Sends the requests. Without settings nothing is sent and nobody is called back. A test code asks the
/// relay's test service; it counts only when the settings are for tests.
class Authentication {
public:
    using Callback = Delegate<const ResponseData&>;

    static void GetIdCard(const std::string& name, const std::string& idNumber, const std::string& ai,
                          Callback callback, const std::string& testCode = "");
    /// Asks for the result of a check that was still running.
    static void QueryIdCard(const std::string& ai, Callback callback, const std::string& testCode = "");
    /// Tells that a player came (1) or went (0).
    static void Loginout(const std::string& ai, const std::string& pi, int32_t behaviorType,
                         const std::string& testCode = "");

    static ResponseData GetResult(const std::string& text);

private:
    static bool LoadSetting();
    static std::string Encipher(const std::string& json);
    static std::vector<std::pair<std::string, std::string>> SignedHeaders(const std::string& ai,
                                                                          const std::string& body);

    static inline std::string appID, secretKey, bizId;
    static inline bool isTest = false;
};

struct AuthenticationWhiteListItem {
    std::string name, idNumber;
    DESCRIBE(AuthenticationWhiteListItem, Engine::Plain, name, idNumber)
};

/// Players who need no check: none.
struct AuthenticationWhite {
    std::vector<AuthenticationWhiteListItem> authenticationWhiteList;

    bool CheckIsInWhiteList(const std::string& /*idNumber*/, const std::string& /*name*/) const {
        return false;
    }

    DESCRIBE(AuthenticationWhite, Engine::Plain, authenticationWhiteList)
};

/// Where the player's identity is kept, and how the player hears of the check.
struct IAuthentication {
    virtual ~IAuthentication() = default;
    virtual void SaveAuthentication(const std::string& name, const std::string& idNumber) = 0;
    virtual void SavePi(const std::string& pi) = 0;
    virtual std::string GetName() = 0;
    virtual std::string GetIDNumber() = 0;
    virtual std::string GetPi() = 0;
    virtual void ShowMsg(const std::string& text) = 0;
};

/// In the preferences, and with toasts.
struct DefaultAuthentication : IAuthentication {
    void SaveAuthentication(const std::string& name, const std::string& idNumber) override;
    void SavePi(const std::string& pi) override;
    std::string GetName() override;
    std::string GetIDNumber() override;
    std::string GetPi() override;
    void ShowMsg(const std::string& text) override;
};

}  // namespace Kestrum::Authentication

namespace Game {
using namespace Kestrum::Authentication;
}
