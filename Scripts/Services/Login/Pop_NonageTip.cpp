/*
 * Decides whether a player may play now, and covers the game with a tip when not. IfNeedOpen lets
 * players of age through and hands the others to IsNotNonageTimeOpen, which looks at the hour
 * first and then at a calendar of holidays, kept in the preferences or fetched from the web.
 * NonageChecker repeats the check when the game comes back from the background, and reports
 * leaving and returning. The notice buttons at the end stand apart from this.
 */
#include "Scripts/Services/Login/Pop_NonageTip.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/DateTimeExtension.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/Services/KSDK.h"
#include "Scripts/Services/Login/Pop_Authentication.h"
#include "Scripts/Services/WWWRequest.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_NonageTip)
FOUND_BY_NAME(NonageRequest)

namespace {

constexpr const char* CalendarKey = "HolidayAndNotRestDay";
constexpr int OpenHour = 20, FullAge = 18;

/// Days on which the rule for their weekday doesn't hold, as "yyyyMMdd".
struct HolidayAndNotRestDay {
    std::vector<std::string> holiday, notrestday;
    DESCRIBE(HolidayAndNotRestDay, Plain, holiday, notrestday)
};

/// The calendar as it came, and when.
struct LocalHolidayAndNotRestDay {
    int64_t getTime = 0;
    std::string msg;
    DESCRIBE(LocalHolidayAndNotRestDay, Plain, getTime, msg)
};

bool Contains(const std::vector<std::string>& days, const std::string& day) {
    return std::find(days.begin(), days.end(), day) != days.end();
}

/// Whether minors may play in the evening of that day.
bool IsOpenDay(const std::string& calendarText, const DateTime& day) {
    auto calendar = JsonUtil::FromJson<HolidayAndNotRestDay>(calendarText, CalendarKey);
    // A calendar that can't be read makes the day a closed one, even at a weekend.
    if (!calendar) return false;
    std::string date = day.ToString("yyyyMMdd");
    // Holidays come first and open a day whatever its weekday, such as a Wednesday. After that
    // Friday (5), Saturday (6) and Sunday (0) are open, unless the calendar lists them in
    // notrestday.
    if (Contains(calendar->holiday, date)) return true;
    bool isWeekend = day.DayOfWeek() == 0 || day.DayOfWeek() >= 5;
    return isWeekend && !Contains(calendar->notrestday, date);
}

}  // namespace

void Pop_NonageTip::IfNeedOpen(IAuthentication* player, IServerTime& serverTime, Node& parent,
                               Delegate<> closeAction) {
    // Made before the other tests, so that the watching begins even for a player who is let
    // through at once.
    if (!NonageChecker::instance)
        Engine::Scene::Current().Root().AddChild("NonageChecker").Add<NonageChecker>();
    if (instance) return;
    std::string idNumber = player ? player->GetIDNumber() : "";
    // Without an ID number a player is never of age, whatever isInWhiteList says. The flag is
    // asked first and spares the reckoning of the age.
    bool isOfAge =
        !idNumber.empty() && (Pop_Authentication::isInWhiteList || CalculateAge(idNumber) >= FullAge);
    isOfAge ? closeAction() : IsNotNonageTimeOpen(serverTime, parent, std::move(closeAction));
}

int32_t Pop_NonageTip::CalculateAge(const std::string& idNumber) {
    if (!Pop_Authentication::CheckChinaIDCardNumberFormat(idNumber)) return 0;
    // Both dates as the number yyyyMMdd: the difference in whole ten thousands is the age.
    DateTime today = Tools::GetDateTime(GetServerTime::LocalTime(), true);
    // Someone born on 20060615 has 20240614 - 20060615 = 179999 on the day before the birthday,
    // which gives 17, and 180000 on the day itself, which gives 18.
    return (std::stoi(today.ToString("yyyyMMdd")) - std::stoi(idNumber.substr(6, 8))) / 10000;
}

void Pop_NonageTip::IsNotNonageTimeOpen(IServerTime& serverTime, Node& parent, Delegate<> closeAction) {
    // Read once, here. The callbacks below keep the values and not serverTime, which may be a
    // local variable of the caller, as in OnApplicationPause, and gone when the calendar arrives.
    int64_t now = serverTime.GetServerTime();
    DateTime today = Tools::GetDateTime(now, true);
    // Used at once for a known calendar and later for a fetched one, so it holds copies. The day
    // judged is the one on which the question was asked.
    auto decide = [=, parent = Ref(&parent)](const std::string& calendar) {
        IsOpenDay(calendar, today) ? closeAction() : void(Open(*parent, closeAction));
    };
    // Outside this hour the answer is no on every day, so no calendar is needed.
    if (today.Hour() != OpenHour) return void(Open(parent, closeAction));

    LocalHolidayAndNotRestDay known;
    // A stored calendar serves only on the day it was fetched. One from yesterday, or an entry
    // that can't be read, leads to a new request.
    if (Engine::ReadJson(Storage::Preferences().GetText(CalendarKey), known) &&
        Tools::GetDateTime(known.getTime, true).Date() == today.Date())
        return decide(known.msg);

    auto& request = Engine::Scene::Current().Root().AddChild("RequestRestTime").Add<WWWRequest>();
    auto onCalendar = [=](const std::string& text) {
        // Stored together with the time of asking, so that later checks on the same day need no
        // request.
        Storage::Preferences().Set(CalendarKey, JsonUtil::ToJson(LocalHolidayAndNotRestDay{now, text}));
        decide(text);
    };
    request.StartRoutine(
        WWWRequest::IRequest(Addresses::Current().maker + "/api/getHolidayDate.php", onCalendar, 15));
}

Ref<Pop_NonageTip> Pop_NonageTip::Open(Node& parent, Delegate<> closeAction) {
    // While a tip is shown, a second call changes nothing: the closeAction of the first stays and
    // the new one is dropped.
    if (instance) return instance;
    instance = OpenBuiltIn<Pop_NonageTip>("Prefab/Pop_NonageTip", parent);
    instance->closeAction = std::move(closeAction);
    return instance;
}

void Pop_NonageTip::Enabled() {
    ExtendMethods::SetOnClick(Btn_Know, {this, &Pop_NonageTip::OnKnowClick});
}
void Pop_NonageTip::Disabled() {
    Btn_Know->onClick.Clear();
}

void Pop_NonageTip::OnKnowClick() {
    instance = nullptr;
    GetNode().Destroy();
    // The caller hears of it before the game is left.
    closeAction();
    Tools::ExitGame();
}

void NonageChecker::OnApplicationPause(bool paused) {
    if (!instance) return;
    // This player reads from the preferences, not from the object that was given to IfNeedOpen.
    IAuthentication* player = &instance->defaultAuthentication;
    if (paused) return Pop_Authentication::OutReport(player);
    DefaultServerTime serverTime;
    // Someone without a stored number would be taken for a minor and could get the tip, so the
    // check is left out for them.
    if (!player->GetIDNumber().empty())
        Pop_NonageTip::IfNeedOpen(player, serverTime, *UIMgr::Instance->UINotificationForItemContent);
    // Reported after the check, whether or not that has opened the tip. Report itself drops
    // players without a number or pi.
    Pop_Authentication::LoginReport(player);
}

void NonageRequest::Enabled() {
    for (auto& button : {m_Button1, m_Button2})
        ExtendMethods::SetOnClick(button, {this, &NonageRequest::OnClickButton});
}
void NonageRequest::Disabled() {
    for (auto& button : {m_Button1, m_Button2}) button->onClick.Clear();
}

void NonageRequest::OnClickButton() {
    Log::i("点击 未成年通知 按钮");
    // Both buttons lead to the same page.
    KSDK::ShowWeb(m_Url1);
}

}  // namespace Game
