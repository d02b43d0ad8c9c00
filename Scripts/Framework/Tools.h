#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/DateTimeExtension.h"
#include "Scripts/Game.h"

namespace K_SDK {

/// Where the player got the game.
enum class ChannelID {
    C_None = 0,
    C_OPPO = 1,
    C_VIVO = 2,
    C_HuaWei = 3,
    C_MI = 4,
    C_TX = 5,
    C_UC = 6,
    C_MZ = 7,
    C_M4399 = 8,
    C_Samsung = 9,
    C_Baidu = 10,
    C_Nubia = 11,
    C_Qihoo360 = 12,
    C_YYH = 13,
    C_TapTap = 14,
    C_M3839 = 15,
    C_VUD = 16,
    C_IOS = 30,
    C_GooglePlay = 40,
    C_BXQ = 50,
    C_Other = 90,
};
DESCRIBE_ENUM(ChannelID, C_None, C_OPPO, C_VIVO, C_HuaWei, C_MI, C_TX, C_UC, C_MZ, C_M4399, C_Samsung,
              C_Baidu, C_Nubia, C_Qihoo360, C_YYH, C_TapTap, C_M3839, C_VUD, C_IOS, C_GooglePlay, C_BXQ,
              C_Other)

/// The toolbox of the service layer: the trusted time and its days, digests, the device and its channel.
class Tools {
public:
    // ---- time. Stamps are Unix seconds.
    static int64_t GetNowTimeStamp();
    static bool IsGetServerTime();
    /// 1970 when the stamp lies outside the calendar.
    static DateTime GetDateTime(int64_t timeStamp, bool toLocal = false);
    static int64_t GetTimeStamp(const DateTime& dateTime) { return DateTimeExtension::ToTimestamp(dateTime); }
    static int64_t GetAfterTime(int32_t hour) { return GetNowTimeStamp() + int64_t(hour) * 3600; }
    /// A second after the day ends; always still to come.
    static int64_t GetNow24TimeStamp(bool isUTC_Offset = true);
    /// The seconds until then.
    static int32_t GetNow24OverTimeStamp() { return int32_t(GetNow24TimeStamp() - GetNowTimeStamp()); }
    /// When the next Monday begins; on a Monday, that in a week.
    static int64_t GetNextWeekMondayTime();
    /// Whole days from 1970 to the stamp.
    static int32_t GetDayFormTimeStamp(int64_t timeStamp);
    /// The number of today, counted where the player lives or in UTC.
    static int32_t GetTotalDay(bool isLocal = true);
    /// Days since the first run, which this call remembers.
    static int32_t InstallDay();
    static std::string GetStringTime(int64_t offsetTime = 0);
    static std::string GetStringTime(std::string_view format);
    /// The clock of a count-down: "01:05", "1:00:05"; with `isHMSFomart` always with hours. Whole days are
    /// dropped.
    static std::string FormatTime1(int32_t value, bool isHMSFomart = false);
    /// "1.02:03:04": days only when there are any.
    static std::string FormatTime(int64_t time);

    // ---- texts
    static int32_t Str2Int(std::string_view text);
    /// 32 lower-case digits.
    static std::string md5(const std::string& text);
    /// Throws when the file can't be read.
    static std::string md5file(const std::string& path);
    static std::string Base64Encode(std::string_view text);
    /// Throws when the text is no Base64.
    static std::string Base64Decode(std::string_view text);
    /// AES in single blocks, as Base64; the key has 16, 24 or 32 characters. Without a text or a key: none.
    static std::string AesEncrypt(std::string_view text, std::string_view key);
    static std::string AesDecrypt(std::string_view text, std::string_view key);
    static std::string RandomString(int32_t size, bool lowerCase);

    /// The items in random order.
    template <class T>
    static std::vector<T> RandomSortList(const std::vector<T>& list) {
        SeededRandom random(Random::FreshSeed());
        std::vector<T> sorted;
        for (auto& item : list) sorted.insert(sorted.begin() + random.Next(int32_t(sorted.size()) + 1), item);
        return sorted;
    }
    template <class T>
    static std::vector<T> RandomSort(const std::vector<T>& array) {
        return RandomSortList(array);
    }

    // ---- colours
    /// "#RRGGBB" or "#RRGGBBAA"; transparent black for anything else.
    static Color GetColorHex(std::string_view text);
    static Color GetColorFloat(float r, float g, float b, float a) { return {r, g, b, a}; }
    static Color GetColor255(int32_t r, int32_t g, int32_t b, int32_t a) {
        return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
    }

    // ---- channel, device and app
    static ChannelID GetChannelID();
    /// Works the channel out anew.
    static ChannelID GetChannel();
    static std::string GetChannelStr() { return ToText(GetChannelID()); }
    static void SetChannelID(ChannelID id);
    static bool IsGooglePlayOrIOS();
    static bool IsShowLuckyBtn();
    static bool IsChinese();
    /// Empty where the platform has no name.
    static std::string GetPlatformName();
    static std::string GetAppVersion();
    static std::string GetAppVersionCode();
    static std::string GetPermisions();
    /// Whether this is a developer build. Any thread may ask, once the main thread has.
    static bool IsDev();
    /// The id by which saves know their device. It is kept in three places; a copy alone does not bring it
    /// back when the preferences are lost.
    static std::string GetDeviceID();
    static std::string GetIdfa();
    /// The id that analytics gave this device.
    static std::string GetTkID();
    static std::string GetEngineBuildVersion() { return ""; }
    /// The advertising id, once the device has told it.
    static inline std::string IOSADFA;

    // ---- what the device does
    static bool IsNotificationOpen();
    static void OpenNotificationSetting();
    /// Shows an alert of the device. Only the latest alert's buttons act.
    static void ShowNativeAlert(const std::string& sTitle, const std::string& sMsg,
                                const std::string& sOneBtn, const std::string& sTwoBtn = "",
                                Delegate<> btnOneCall = {}, Delegate<> btnTwoCall = {});
    static void RequestPermissions(const std::string& permissions);
    static void CopyToClipboard(const std::string& text);
    static void InitSelfCrash();
    static void TestCrash();
    static void ExitGame();

    static void DeleteDirectory(const std::string& path, bool isDeleteRoot = false) {
        FileUtil::DeleteDirectory(path, isDeleteRoot);
    }
    static void DeleteAllFile(const std::string& folder) { FileUtil::DeleteAllFile(folder, true); }
    static void CopyFolder(const std::string& source, const std::string& dest, bool CopyChildFolder = true) {
        FileUtil::CopyFolder(source, dest, CopyChildFolder);
    }
    /// Does nothing: archives are for ZipHelper.
    static void K_UnZip(const std::string& /*path*/, const std::string& /*destination*/) {}
};

}  // namespace K_SDK
