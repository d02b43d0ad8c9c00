/*
 * Collects the service layer's helpers for time, text digests, the sales channel and the device.
 * Times start from GetNowTimeStamp, are shifted by an offset where a zone matters, and pass
 * through GetDateTime to become calendar dates or texts. The channel is worked out once and kept
 * in `channelID`, which the channel queries share. The device id is compared between the
 * preferences and up to two files. Much of the rest hands the call on to DeviceBridge.
 */
#include "Scripts/Framework/Tools.h"

#include <cstdlib>

#include "Engine/Core/ParseColor.h"
#include "Engine/System/Ciphers.h"
#include "Engine/System/Files.h"
#include "Scripts/Framework/BuildSetting.h"
#include "Scripts/Framework/DeviceBridge.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/GetServerTime.h"

namespace K_SDK {

namespace Ciphers = Engine::Ciphers;

namespace {

constexpr int64_t SecondsPerDay = 86400;
// C_None means "not worked out yet", so the next GetChannelID runs the detection.
ChannelID channelID = ChannelID::C_None;

/// Where the device itself keeps the id; empty where there is no such place.
std::string InternalDeviceFile() {
    std::string folder = DeviceBridge::Instance().GetInternalPath();
    return folder.empty() ? "" : folder + "/device";
}

/// The device's id as a file keeps it. A file without one, damaged or missing, gives an empty text.
std::string ReadDeviceId(const std::string& text) {
    // The length must be exactly 32, so even a line break after the digits makes the text count as
    // no id. md5() writes ids of this form.
    bool isId = text.size() == 32 && text.find_first_not_of("0123456789abcdefABCDEF") == text.npos;
    return isId ? text : "";
}

/// The first moment of that date on the device's own clock.
int64_t Midnight(const DateTime& date) {
    // Date() cuts off the time of day, and the kind Local makes the conversion read the date on
    // the device's clock, whatever kind it had before.
    return DateTimeExtension::ToTimestamp({date.Date().ticks, DateTime::Kind::Local});
}

// A shift in seconds from the preferences, apart from GetServerTime::UTC_Offset. Here only the two
// GetStringTime texts use it, so it does not move day limits or day numbers.
int64_t PreferredOffset() {
    return Storage::Preferences().GetInt("utcOffset");
}

}  // namespace

// ---- time

int64_t Tools::GetNowTimeStamp() {
    return GetServerTime::Now();
}

bool Tools::IsGetServerTime() {
    return GetServerTime::IsGetServerTime;
}

DateTime Tools::GetDateTime(int64_t timeStamp, bool toLocal) {
    return DateTimeExtension::ToDateTime(timeStamp, toLocal).value_or(DateTime::On(1970, 1, 1));
}

// The date is taken in the zone of UTC_Offset, but its midnight on the device's clock. With offset
// 0 and a device at UTC+8, 20:00 UTC on 1 January gives the 2nd, whose local midnight was 16:00
// UTC and is over, so the loop goes on to the 3rd.
int64_t Tools::GetNow24TimeStamp(bool isUTC_Offset) {
    int64_t now = GetNowTimeStamp();
    DateTime date = GetDateTime(now + (isUTC_Offset ? GetServerTime::UTC_Offset : 0));
    int64_t end;
    // Where the device is in another zone than the one that days are counted in, midnight there may be over.
    do {
        date = date.AddDays(1);
        end = Midnight(date) + 1;
    } while (end <= now);
    return end;
}

int64_t Tools::GetNextWeekMondayTime() {
    int64_t now = GetNowTimeStamp();
    DateTime date = GetDateTime(now + GetServerTime::UTC_Offset);
    // With Sunday as 0, this steps to the coming Monday: Sunday adds 1 day, Monday 7, Saturday 2.
    // The loop below adds whole weeks, so the day stays a Monday.
    date = date.AddDays((7 - date.DayOfWeek()) % 7 + 1);
    while (Midnight(date) <= now) date = date.AddDays(7);
    return Midnight(date);
}

// The date's ticks are read back as UTC, so the device's zone has no part in the result. Part days
// are cut off: 172799 gives 1 and 172800 gives 2. A stamp outside the calendar becomes 1970 and
// gives 0.
int32_t Tools::GetDayFormTimeStamp(int64_t timeStamp) {
    return int32_t(std::abs(
        DateTimeExtension::ToTimestamp({GetDateTime(timeStamp).ticks, DateTime::Kind::Utc}) / SecondsPerDay));
}

int32_t Tools::GetTotalDay(bool isLocal) {
    // Dividing and multiplying again cuts the offset to whole hours: 19800 becomes 18000.
    int64_t shift = isLocal ? GetServerTime::UTC_Offset / 3600 * 3600 : 0;
    return GetDayFormTimeStamp(GetNowTimeStamp() + shift);
}

int32_t Tools::InstallDay() {
    int32_t today = GetTotalDay(), first = Storage::Preferences().GetInt("kestInstallDay");
    // A stored 0 stands for "no first day yet". Then today is saved and the answer is 0, as it is
    // for every later call on the same day.
    if (first != 0) return today - first;
    Storage::Preferences().Set("kestInstallDay", int64_t(today));
    return 0;
}

std::string Tools::GetStringTime(int64_t offsetTime) {
    return GetDateTime(GetNowTimeStamp() + offsetTime + PreferredOffset()).ToString();
}

std::string Tools::GetStringTime(std::string_view format) {
    return GetDateTime(GetNowTimeStamp() + PreferredOffset()).ToString(format);
}

// Hours are taken modulo 24 and get no leading zero: 90065 seconds are 25 hours, 1 minute and 5
// seconds, and give "1:01:05". A negative value counts as 0.
std::string Tools::FormatTime1(int32_t value, bool isHMSFomart) {
    value = std::max(value, 0);
    int32_t hours = value / 3600 % 24;
    std::string text = ExtendMethods::_ToMinSecond(value % 3600);
    if (hours > 0) return std::to_string(hours) + ":" + text;
    return isHMSFomart ? "00:" + text : text;
}

// The sign and the days are split off first, so the remainder is below one day and can be
// formatted as a time on 1 January 1970. 93784 gives "1.02:03:04", and -5 gives "-00:00:05".
std::string Tools::FormatTime(int64_t time) {
    int64_t rest = std::abs(time), days = rest / SecondsPerDay;
    return (time < 0 ? "-" : "") + (days > 0 ? std::to_string(days) + "." : "") +
           GetDateTime(rest % SecondsPerDay).ToString("HH:mm:ss");
}

// ---- texts

int32_t Tools::Str2Int(std::string_view text) {
    int64_t number = EngineExtensions::ToLong(text);
    // A number that changes when narrowed does not fit: 2147483648 gives 0, not a wrapped negative
    // value.
    return number == int32_t(number) ? int32_t(number) : 0;
}

// An empty text comes back empty, with a log entry, and is not hashed. Callers that expect 32
// digits must allow for that.
std::string Tools::md5(const std::string& text) {
    if (text.empty()) {
        Log::e("需要 MD5 的字符串为空");
        return text;
    }
    return Ciphers::ToHex(Ciphers::Md5(text));
}

std::string Tools::md5file(const std::string& path) {
    try {
        auto bytes = Engine::Files::Read(path);
        // Thrown inside the try block, so a missing file reaches the caller with the same
        // "md5file() fail" prefix as other errors.
        if (!bytes) throw std::runtime_error("there is no file " + path);
        return Ciphers::ToHex(Ciphers::Md5(*bytes));
    } catch (const std::exception& error) {
        throw std::runtime_error(std::string("md5file() fail, error:") + error.what());
    }
}

std::string Tools::Base64Encode(std::string_view text) {
    return Ciphers::ToBase64(text);
}

std::string Tools::Base64Decode(std::string_view text) {
    return Ciphers::FromBase64(text);
}

std::string Tools::AesEncrypt(std::string_view text, std::string_view key) {
    if (text.empty() || key.empty()) return "";
    // ECB takes no initialisation vector, hence the empty argument. AesDecrypt must use the same
    // cipher and undo the two steps in reverse order.
    return Ciphers::ToBase64(Ciphers::Encrypt(Ciphers::Cipher::AesEcb, key, "", text));
}

std::string Tools::AesDecrypt(std::string_view text, std::string_view key) {
    if (text.empty() || key.empty()) return "";
    return Ciphers::Decrypt(Ciphers::Cipher::AesEcb, key, "", Ciphers::FromBase64(text));
}

std::string Tools::RandomString(int32_t size, bool lowerCase) {
    SeededRandom random(Random::FreshSeed());
    std::string text;
    // NextDouble stays below 1, so the added number is 0 to 25 and the letter lies within a to z
    // or A to Z. A size of 0 or less gives an empty text.
    for (int32_t i = 0; i < size; i++) text += char((lowerCase ? 'a' : 'A') + int(random.NextDouble() * 26));
    return text;
}

Color Tools::GetColorHex(std::string_view text) {
    return Engine::ParseColor(text).value_or(Color{0, 0, 0, 0});
}

// ---- channel, device and app

ChannelID Tools::GetChannelID() {
    return channelID == ChannelID::C_None ? GetChannel() : channelID;
}

// Overwrites `channelID` even if SetChannelID chose it. It ends with C_Other at the latest, so
// C_None never remains and GetChannelID need not detect again.
ChannelID Tools::GetChannel() {
    // Parts of package names, in the order in which they count.
    static constexpr std::pair<const char*, ChannelID> parts[] = {
        {".nearme.gamecenter", ChannelID::C_OPPO},
        {".vivo", ChannelID::C_VIVO},
        {".huawei", ChannelID::C_HuaWei},
        {".mi", ChannelID::C_MI},
        {".tx", ChannelID::C_TX},
        {".uc", ChannelID::C_UC},
        {".mz", ChannelID::C_MZ},
        {".m4399", ChannelID::C_M4399},
        {".m3839", ChannelID::C_M3839},
        {".samsung", ChannelID::C_Samsung},
        {".baidu", ChannelID::C_Baidu},
        {".nubia", ChannelID::C_Nubia},
        {".qihoo", ChannelID::C_Qihoo360},
        {".yyh", ChannelID::C_YYH},
        {".vud", ChannelID::C_VUD},
        {".aibei", ChannelID::C_TapTap},
        {".tt", ChannelID::C_TapTap},
        {".quick", ChannelID::C_TapTap},
    };
    // These must match the whole probe, while the parts above may stand anywhere in it. Among the
    // parts the earlier row wins: "com.studio.mi.tx" gives C_MI.
    static constexpr std::pair<std::string_view, ChannelID> names[] = {
        {"taptap", ChannelID::C_TapTap},
        {"&ios&", ChannelID::C_IOS},
        {"googleplay", ChannelID::C_GooglePlay}};

    // The neighbour's name counts only if it is exactly "GooglePlay" or "TapTap"; otherwise the
    // package name is examined. Neither name has a dot, so both pass the parts and are found in
    // `names`.
    std::string probe = Neighbours::ChannelName();
    if (probe != "GooglePlay" && probe != "TapTap") probe = DeviceBridge::Instance().GetPackageName();
    // The parts and names are in lower case, so the probe must be too. The parameter is an
    // unsigned char because tolower is undefined for negative values.
    std::transform(probe.begin(), probe.end(), probe.begin(),
                   [](unsigned char c) { return std::tolower(c); });
    for (auto [part, id] : parts)
        if (probe.find(part) != probe.npos) return channelID = id;
    for (auto [name, id] : names)
        if (probe == name) return channelID = id;
    return channelID = ChannelID::C_Other;
}

// The choice holds until GetChannel runs again. Setting C_None brings the detection back at the
// next GetChannelID.
void Tools::SetChannelID(ChannelID id) {
    channelID = id;
    Engine::WriteLog(Engine::LogKind::Info, Format("-------Set渠道ID:{0}", int(id)));
}

bool Tools::IsGooglePlayOrIOS() {
    return GetChannelID() == ChannelID::C_GooglePlay || GetChannelID() == ChannelID::C_IOS;
}

bool Tools::IsShowLuckyBtn() {
    return GetChannelID() != ChannelID::C_HuaWei && GetChannelID() != ChannelID::C_MI;
}

bool Tools::IsChinese() {
    std::string language = DeviceBridge::Instance().GetSystemLanguage();
    // The code must match in full: "zh-Hant" gives false.
    return language == "zh" || language == "zh-Hans";
}

std::string Tools::GetPlatformName() {
    switch (DeviceBridge::Instance().GetRuntimePlatform()) {
        case RuntimePlatform::Android:
            return "Android";
        case RuntimePlatform::IPhone:
            return "IOS";
        case RuntimePlatform::WebGL:
            return "WebGL";
        case RuntimePlatform::OSX:
            return "OSX";
        case RuntimePlatform::Windows:
            return "Windows";
        case RuntimePlatform::None:
            break;
    }
    return "";
}

std::string Tools::GetAppVersion() {
    return DeviceBridge::Instance().GetAppVer();
}

std::string Tools::GetAppVersionCode() {
    return DeviceBridge::Instance().GetAppVersionCode();
}

std::string Tools::GetPermisions() {
    return DeviceBridge::Instance().GetPermisions();
}

bool Tools::IsDev() {
    return Kestrum::Core::BuildSetting::IsDB();
}

std::string Tools::GetDeviceID() {
    auto& preferences = Storage::Preferences();
    std::string known = preferences.GetText("kestrum_device"), internalFile = InternalDeviceFile();
    std::string stored = ReadDeviceId(FileUtil::ReadFile("device"));
    // The internal file is read only when the first file has no valid id.
    if (stored.empty() && !internalFile.empty())
        stored = ReadDeviceId(FileUtil::ReadFileByPath(internalFile));
    if (!known.empty() && stored == known) return known;
    // A new id is made when the preferences have none, or when a file holds a different one. If
    // the files merely lack an id, the known one stays and is written back to them below. So a
    // file's id is never taken over into the preferences.
    if (known.empty() || !stored.empty()) {
        known = md5(RandomString(24, true));
        preferences.Set("kestrum_device", known);
    }
    FileUtil::WriteFile("device", known);
    if (!internalFile.empty()) FileUtil::WriteFileByPath(internalFile, known);
    return known;
}

// Returns the bridge's UUID; the separate IOSADFA field is not consulted.
std::string Tools::GetIdfa() {
    return DeviceBridge::Instance().GetUUID();
}

std::string Tools::GetTkID() {
    return Neighbours::GetAnalyticsId();
}

// ---- what the device does

bool Tools::IsNotificationOpen() {
    return DeviceBridge::Instance().IsMessageNotificationServiceOpen();
}

void Tools::OpenNotificationSetting() {
    DeviceBridge::Instance().OpenNotification();
}

void Tools::ShowNativeAlert(const std::string& sTitle, const std::string& sMsg, const std::string& sOneBtn,
                            const std::string& sTwoBtn, Delegate<> btnOneCall, Delegate<> btnTwoCall) {
    auto& device = DeviceBridge::Instance();
    // Set before the alert is shown, so that an answer finds its handler. The delegates are
    // captured by copy because the answer can come after this call has returned. Answers other
    // than "1" and "2" call neither.
    device.OnAlertCallBack = [=](const std::string& answer) {
        if (answer == "1") btnOneCall();
        if (answer == "2") btnTwoCall();
    };
    device.ShowAlert(sTitle, sMsg, sOneBtn, sTwoBtn);
}

void Tools::RequestPermissions(const std::string& permissions) {
    if (!permissions.empty()) DeviceBridge::Instance().RequestPermissions(permissions);
}

void Tools::CopyToClipboard(const std::string& text) {
    DeviceBridge::Instance().CopyTextToClipboard(text);
}

void Tools::InitSelfCrash() {
    DeviceBridge::Instance().InitSelfCrash();
}

void Tools::TestCrash() {
    DeviceBridge::Instance().TestCrash();
}

void Tools::ExitGame() {
    DeviceBridge::Instance().ExitGame();
}

}  // namespace K_SDK
