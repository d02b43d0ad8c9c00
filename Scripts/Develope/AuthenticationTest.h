#pragma once
#include <string>

namespace Kestrum::Authentication {

/// The eight cases of the relay's test service. The code counts only when the settings are for tests; else
/// the live service is asked. What it answers stands in the log.
class AuthenticationTest {
    using Text = const std::string&;

public:
    void testcase01(Text testCode);
    void testcase02(Text testCode);
    void testcase03(Text testCode);
    void testcase04(Text testCode);
    void testcase05(Text testCode);
    void testcase06(Text testCode);
    void testcase07(Text testCode);
    void testcase08(Text testCode);
};

/// The same requests to the live service, for the made-up person of the resource "AuthenticationCases".
class AuthenticationTest2 {
public:
    void GetIdCard();
    void QueryIdCard();
    void LoginReport();
    void OutReport();
};

}  // namespace Kestrum::Authentication
