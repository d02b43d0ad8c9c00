/*
 * Tests what stands between a player and the game: the agreement, the identity check and the hours
 * open to minors. Some tests play a whole RunningGame against a local server whose faults and
 * settings they change, while others call the number and age checks directly. Answers are kept in
 * the preferences, so a gate once passed lets the player through at once the next time. Where the
 * hour matters, the tests set the time themselves, either through an IServerTime of their own or
 * by moving the server time.
 */
#include <gmock/gmock.h>

#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/DateTimeExtension.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Services/Login/Pop_Authentication.h"
#include "Scripts/Services/Login/Pop_NonageTip.h"
#include "Scripts/Services/Login/Pop_PermissionsRequest.h"
#include "Scripts/UI/UIMgr.h"
#include "Tests/Scripts/RunningGame.h"
#include "Tests/Scripts/WritableServerTime.h"

namespace Game {
namespace {

using testing::ElementsAre;
using Answer = Phone::Permissions::Answer;

// Born on 1990-03-07, with a matching check digit: the weighted sum of the first 17 digits is 154,
// which leaves 0 when divided by 11, and 0 stands for a final 1.
constexpr const char* Adult = "110101199003070011";
// The same text for each kind of failure: a broken relay, a name that does not fit, a check
// without end or missing settings.
constexpr const char* Refused = "实名认证失败，请检查姓名与身份证号";

// A key that was never set reads as an empty text, which the tests use to show that nothing was
// stored.
std::string Preference(const char* key) {
    return Storage::Preferences().GetText(key);
}

TEST(Gates, APlayerPassesAllOfThemOnce) {
    RunningGame game;
    // Even a permission refused for good must not keep the player out.
    game.phone.permissions.script["android.permission.READ_PHONE_STATE"] = Answer::DeniedForever;
    game.WaitFor("Pop_PermissionsRequest");
    EXPECT_EQ(game.player.Read("Sol_PermissionCell/name"), "设备信息") << "a row for each thing asked for";

    game.player.Wait(0.2f);
    game.player.Tap("Btn_Refuse");
    game.player.Wait(0.1f);
    EXPECT_EQ(game.player.Read("uiFloatText"), "须同意才能进入游戏");
    // Refusing shows the toast and stores nothing, so the pop stays and can still be agreed to
    // below.
    EXPECT_EQ(Preference("IsAgreement"), "");
    game.player.Tap("m_Button1");
    game.WaitUntil([&] { return game.phone.dialogs.Top()->title == "用户协议"; }, "the terms of use");
    game.player.Wait(0.1f);
    game.player.Tap("PhoneButton_1");
    game.player.Wait(0.1f);

    game.player.Tap("Btn_Permissions");
    EXPECT_EQ(Preference("IsAgreement"), "1");
    game.WaitFor("Pop_Authentication");  // a refused permission is no obstacle
    EXPECT_FALSE(game.player.Sees("Pop_PermissionsRequest"));

    game.player.Tap("Inpt_Name");
    game.player.Type("张小明");
    game.player.Tap("Inpt_IDnumber");
    game.player.Type(Adult);
    game.player.Tap("Btn_IDcheck");
    // The check runs in the background, with a progress dialog on the phone until the answer is
    // there.
    EXPECT_EQ(game.phone.dialogs.Top()->kind, Phone::PendingDialog::Kind::Progress);
    game.WaitUntil([&] { return !game.player.Sees("Pop_Authentication"); }, "the check");
    EXPECT_TRUE(game.phone.dialogs.Empty());
    EXPECT_EQ(Preference("AuthenticationName"), "张小明");
    EXPECT_EQ(Preference("AuthenticationPi").size(), 38u);
    EXPECT_FALSE(game.player.Sees("Pop_NonageTip"));

    // The relay hears of every coming and going, and the next start knows the player.
    auto waitForReport = [&](size_t count, bool cameIn) {
        game.WaitUntil([&] { return game.server.PlayReports().size() == count; }, "a report");
        EXPECT_EQ(game.server.PlayReports().back().cameIn, cameIn);
    };
    waitForReport(1, true);
    game.phone.onPause(true);
    waitForReport(2, false);
    game.phone.onPause(false);
    waitForReport(3, true);
    bool passed = false;
    Pop_PermissionsRequest::IfNeedOpen({}, nullptr, std::make_shared<DefaultPermission>(),
                                       *UIMgr::Instance->m_StackPopContent, [&] { passed = true; });
    // The callback has run before IfNeedOpen returns, as no frame passes here. Resetting the flag
    // lets the second gate prove the same.
    EXPECT_TRUE(std::exchange(passed, false));
    Pop_Authentication::IfNeedOpen(std::make_shared<DefaultAuthentication>(),
                                   *UIMgr::Instance->m_StackPopContent, [&] { passed = true; });
    EXPECT_TRUE(passed);
}

TEST(Gates, ARefusedNameCanBeTriedAgain) {
    RunningGame game;
    // Only the agreement is given, so the game stops at the identity check.
    Storage::Preferences().Set("IsAgreement", std::string("1"));
    game.WaitFor("Pop_Authentication");
    game.player.Tap("Inpt_Name");
    game.player.Type("张小明");
    game.player.Tap("Inpt_IDnumber");
    game.player.Type(Adult);

    auto tryIt = [&](const char* what) {
        SCOPED_TRACE(what);
        game.player.Wait(3);  // until the last toast is gone
        game.player.Tap("Btn_IDcheck");
        // Without settings the check fails before anything is sent, so no progress dialog appears.
        // In the other cases one must be there right after the tap.
        EXPECT_EQ(game.phone.dialogs.Empty(), what == std::string("no settings for the relay"));
        game.WaitUntil([&] { return game.phone.dialogs.Empty(); }, what);
        game.player.Wait(0.1f);
        EXPECT_EQ(game.player.Read("uiFloatText"), Refused);
        EXPECT_TRUE(game.player.Sees("Pop_Authentication"));
        // A failed check leaves nothing behind that the next start could take for a passed one.
        EXPECT_EQ(Preference("AuthenticationPi"), "");
    };
    for (auto fault : {Backend::Fault::Refuse, Backend::Fault::Hang, Backend::Fault::BadBody}) {
        game.server.SetFault("/idcard", fault);
        tryIt("a broken relay");
    }
    game.server.SetFault("/idcard", Backend::Fault::None);
    game.server.Change([](auto& settings) { settings.refusedPeople = {Adult}; });
    tryIt("a name that does not fit");
    game.server.Change([](auto& settings) {
        settings.refusedPeople = {};
        // One more than the game puts up with: at 11 it gives up, and at 10, further down, the
        // check still succeeds.
        settings.checksStillRunning = 11;
    });
    tryIt("a check that never ends");
    {
        // Find is a static function that can be replaced. It is put back right after this try,
        // since the last check needs the settings.
        auto find = std::exchange(AuthenticationAsset::Find, [] { return nullptr; });
        tryIt("no settings for the relay");
        AuthenticationAsset::Find = find;
    }
    game.server.Change([](auto& settings) { settings.checksStillRunning = 10; });
    game.player.Tap("Btn_IDcheck");
    game.WaitUntil([&] { return !game.player.Sees("Pop_Authentication"); }, "the tenth query");
    EXPECT_NE(Preference("AuthenticationPi"), "");
}

TEST(Gates, KnowsNationalIdNumbers) {
    auto fits = &Pop_Authentication::CheckChinaIDCardNumberFormat;
    EXPECT_TRUE(fits(Adult));
    EXPECT_TRUE(fits("11010519491231002X"));
    EXPECT_TRUE(fits("11010519491231002x"));
    // Changes each of the first 17 digits in turn, which must break the check digit. Raising the
    // first 1 to 2, for example, makes the sum 161, which leaves 7 and calls for a final 5 instead
    // of 1.
    for (size_t i = 0; i < 17; i++) {
        std::string wrong = Adult;
        wrong[i] = wrong[i] == '9' ? '8' : char(wrong[i] + 1);
        EXPECT_FALSE(fits(wrong)) << wrong;
    }
    KeptLog log;
    Log::SetForceOpenLog(true);
    // In turn: nothing, 17 digits, the 30th of February, an unknown region and text that is no
    // number. None of these writes to the log.
    for (const char* wrong :
         {"", "11010119900307001", "110101199002300019", "990101199003070011", "身份证号码啊啊"})
        EXPECT_FALSE(fits(wrong)) << wrong;
    // The right length but with a letter among the digits, the one case here that is logged. Only
    // the first three and last two characters may be readable there.
    EXPECT_FALSE(fits("1101011990030700a1"));
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_THAT(log.lines[0], testing::HasSubstr("110*************a1")) << "who it is stays secret";
    Log::SetForceOpenLog(false);
}

TEST(Gates, CountsBirthdaysByTheDevicesClock) {
    auto today = [](int year, int month, int day) {
        return double(DateTimeExtension::ToTimestamp(DateTime::On(year, month, day, 12)));
    };
    // The day before the 18th birthday still counts as 17, and the birthday itself as 18.
    Engine::SystemClock::Held clock(today(2008, 3, 6));
    EXPECT_EQ(Pop_NonageTip::CalculateAge(Adult), 17);
    clock.SetWall(today(2008, 3, 7));
    EXPECT_EQ(Pop_NonageTip::CalculateAge(Adult), 18);
    // The final 2 does not match the check digit, and a number that does not hold gives the age 0.
    EXPECT_EQ(Pop_NonageTip::CalculateAge("110101199003070012"), 0);
}

TEST(Gates, MinorsPlayOnOpenEveningsOnly) {
    // Hands the gate any moment a test likes, without touching the clock of the running game.
    struct Time : IServerTime {
        int64_t now = 0;
        int64_t GetServerTime() override { return now; }
    } time;
    RunningGame game;
    game.PassGates();
    // Turns two days round: Wednesday the 16th becomes a holiday and Saturday the 19th a working
    // day.
    game.server.Change([](auto& settings) {
        settings.extraHolidays = {"20300116"};
        settings.workingWeekends = {"20300119"};
    });
    game.WaitFor("Window_Start");
    // Counts the requests since the game started, so the expected numbers in the cases add up.
    auto calendarRequests = [&] {
        auto requests = game.server.Requests();
        return std::count(requests.begin(), requests.end(), "GET /api/getHolidayDate.php");
    };
    struct Case {
        int day, hour, minute;
        bool open;
        int requests;
    };
    // 2030-01-18 is a Friday.
    for (auto& [day, hour, minute, open, requests] :
         {Case{18, 19, 59, false, 0}, Case{18, 21, 0, false, 0}, Case{18, 20, 0, true, 1},
          Case{18, 20, 59, true, 1}, Case{19, 20, 30, false, 2}, Case{20, 20, 30, true, 3},
          Case{17, 20, 30, false, 4}, Case{16, 20, 30, true, 5}}) {
        time.now = DateTimeExtension::ToTimestamp(DateTime::On(2030, 1, day, hour, minute));
        bool passed = false;
        Pop_NonageTip::IfNeedOpen(nullptr, time, *UIMgr::Instance->UINotificationForItemContent,
                                  [&] { passed = true; });
        game.WaitUntil([&] { return passed || Pop_NonageTip::instance; }, "a decision");
        EXPECT_EQ(passed, open) << day << " " << hour;
        EXPECT_EQ(calendarRequests(), requests) << "one a day";
        // The wait above takes an existing tip for a decision, so it must be gone before the next
        // case.
        if (Pop_NonageTip::instance) Pop_NonageTip::instance->GetNode().DestroyNow();
    }
    for (auto* answer : {"", "null", "[]", "5"}) {
        // A Friday.
        time.now = DateTimeExtension::ToTimestamp(DateTime::On(2030, 1, 25, 20, 30));
        // Plants a stored calendar dated to the very moment that is asked about, in an hour that
        // would be open on a Friday. An unusable answer must keep the gate shut.
        Storage::Preferences().Set("HolidayAndNotRestDay",
                                   R"({"getTime": )" + ToText(time.now) + R"(, "msg": ")" + answer + "\"}");
        bool passed = false;
        Pop_NonageTip::IfNeedOpen(nullptr, time, *UIMgr::Instance->UINotificationForItemContent,
                                  [&] { passed = true; });
        EXPECT_FALSE(passed) << answer << " is no calendar";
        if (Pop_NonageTip::instance) Pop_NonageTip::instance->GetNode().DestroyNow();
    }
    for (auto fault : {Backend::Fault::Refuse, Backend::Fault::Hang, Backend::Fault::BadBody}) {
        game.server.SetFault("/api/getHolidayDate", fault);
        // A week later is again a Friday at 20:30, but a day for which no calendar is stored, so
        // the faulty server has to be asked.
        time.now += 7 * 86400;
        Pop_NonageTip::IfNeedOpen(nullptr, time, *UIMgr::Instance->UINotificationForItemContent);
        game.WaitUntil([&] { return bool(Pop_NonageTip::instance); }, "the tip");
        // The tip of the last fault stays open for the button that is tapped below.
        if (fault != Backend::Fault::BadBody) Pop_NonageTip::instance->GetNode().DestroyNow();
    }
    game.player.Wait(0.1f);
    game.player.Tap("Btn_Know");
    EXPECT_THAT(game.phone.bridge.Calls().back().method, "exitGame");
}

TEST(Gates, AMinorWhoComesBackTooLateIsSentToRest) {
    RunningGame game;
    game.PassGates();
    game.WaitFor("Window_Start");
    auto comeBackAt = [&](int hour, const char* idNumber) {
        Storage::Preferences().Set("AuthenticationIdNumber", std::string(idNumber));
        // 2030-01-18 is a Friday.
        WritableServerTime::NTPServerTime +=
            DateTimeExtension::ToTimestamp(DateTime::On(2030, 1, 18, hour, 10)) - TimeHelper::GetServerTime();
        size_t asked = game.server.Requests().size();
        game.phone.onPause(true);
        game.phone.onPause(false);
        // Coming back ends either in the tip or in a request to the server, and the first of them
        // stops the wait. The half second after it leaves time for a tip that comes later.
        game.WaitUntil([&] { return Pop_NonageTip::instance || game.server.Requests().size() > asked; },
                       "a decision");
        game.player.Wait(0.5f);
        return bool(Pop_NonageTip::instance);
    };
    // An adult may return at 21:10, and someone born in 2012 at 20:10 but not at 21:10. The case
    // that opens the tip comes last, because nothing here closes it.
    EXPECT_FALSE(comeBackAt(21, Adult));
    EXPECT_FALSE(comeBackAt(20, "110101201203070016"));
    EXPECT_TRUE(comeBackAt(21, "110101201203070016"));
}

}  // namespace
}  // namespace Game
