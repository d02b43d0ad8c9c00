/*
 * Sends fixed requests to the authentication service and writes the answers to the log. The first
 * class passes a test code with fixed people and ids, the second leaves the code out and takes its
 * person from a resource. Both go through the same three calls of Authentication: check a person,
 * ask for the result, report coming or going.
 */
#include "Scripts/Develope/AuthenticationTest.h"

#include "Engine/Assets/Resources.h"
#include "Engine/Core/Json.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/Login/Authentication.h"

namespace Kestrum::Authentication {
namespace {

/// Whom the cases are about: a made-up person, and the player's ids for the two sets.
struct AuthenticationCases {
    std::string name, idNumber, firstPi, secondPi;
    DESCRIBE(AuthenticationCases, Engine::Plain, name, idNumber, firstPi, secondPi)
};

// Read at the first call and kept from then on, so a changed resource shows only after a restart.
// If the resource is not found, all four texts are empty.
const AuthenticationCases& Cases() {
    static const AuthenticationCases cases = [] {
        AuthenticationCases read;
        if (auto text = Engine::Resources::Load<Engine::TextAsset>("AuthenticationCases"))
            Engine::ReadJson(text->text, read);
        return read;
    }();
    return cases;
}

// The lambda keeps only the pointer, and the answer may come later, so the text must be a literal
// or live as long. Only error code 0 logs it; otherwise the service's own message is logged.
Authentication::Callback Tell(const char* success) {
    return [=](const ResponseData& answer) { Game::Log::i(answer.errcode == 0 ? success : answer.errmsg); };
}

constexpr const char *First = "100000000000000001", *Second = "200000000000000001",
                     *Third = "300000000000000001";
constexpr int32_t Out = 0, In = 1;

// The player's id is derived from the id number, so all four requests of AuthenticationTest2 speak
// of the same player.
std::string Ai() {
    return K_SDK::Tools::md5(Cases().idNumber);
}

}  // namespace

void AuthenticationTest::testcase01(Text testCode) {
    Authentication::GetIdCard("某一一", "110000190101010001", First, Tell("认证成功"), testCode);
}
void AuthenticationTest::testcase02(Text testCode) {
    Authentication::GetIdCard("某二一", "110000190201010009", Second, Tell("认证成功"), testCode);
}
// Uses an id of its own; Third appears only in the query and the two reports.
void AuthenticationTest::testcase03(Text testCode) {
    Authentication::GetIdCard("某一", "110099190101010001", "100000009990000001", Tell("认证成功"), testCode);
}
void AuthenticationTest::testcase04(Text testCode) {
    Authentication::QueryIdCard(First, Tell("认证成功"), testCode);
}
void AuthenticationTest::testcase05(Text testCode) {
    Authentication::QueryIdCard(Second, Tell("认证成功"), testCode);
}
void AuthenticationTest::testcase06(Text testCode) {
    Authentication::QueryIdCard(Third, Tell("认证成功"), testCode);
}
// Reports take no callback here, so Tell logs nothing for them.
void AuthenticationTest::testcase07(Text testCode) {
    Authentication::Loginout(Third, Cases().firstPi, In, testCode);
}
void AuthenticationTest::testcase08(Text testCode) {
    Authentication::Loginout(Third, Cases().firstPi, Out, testCode);
}

void AuthenticationTest2::GetIdCard() {
    Authentication::GetIdCard(Cases().name, Cases().idNumber, Ai(), Tell("认证成功"));
}
void AuthenticationTest2::QueryIdCard() {
    Authentication::QueryIdCard(Ai(), Tell("查询成功"));
}
void AuthenticationTest2::LoginReport() {
    Authentication::Loginout(Ai(), Cases().secondPi, In);
}
void AuthenticationTest2::OutReport() {
    Authentication::Loginout(Ai(), Cases().secondPi, Out);
}

}  // namespace Kestrum::Authentication
