#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Game {

/// The formats in which the game writes dates, and where its ticks of 100 ns begin to count as Unix time.
struct DataTimeExtensionConst {
    static constexpr std::string_view DateTimeFormatString = "yyyy-MM-dd HH:mm:ss";
    static constexpr std::string_view DateHmFormatString = "yyyy-MM-dd HH:mm";
    static constexpr std::string_view DateFormatString = "yyyy-MM-dd";
    static constexpr int64_t TiksUtc1970 = 621355968000000000;
};

/// A date and time of the calendar, from year 1 to 9999.
struct DateTime {
    enum class Kind { Unspecified, Utc, Local };

    /// Units of 100 ns since the beginning of year 1.
    int64_t ticks = 0;
    Kind kind = Kind::Unspecified;

    static DateTime On(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                       Kind kind = Kind::Unspecified);

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    /// 0 is Sunday.
    int DayOfWeek() const;

    /// The same day at 00:00.
    DateTime Date() const;
    DateTime AddDays(int days) const;

    /// Written like the format, in which runs of y, M, d, H, m and s stand for the parts, with as many
    /// digits.
    std::string ToString(std::string_view format = DataTimeExtensionConst::DateTimeFormatString) const;

    bool operator==(const DateTime& other) const { return ticks == other.ticks; }
};

/// Dates to Unix time stamps and back. A date that is not UTC is one of the device's time zone.
struct DateTimeExtension {
    /// Whole seconds, or milliseconds, cut toward 1970.
    static int64_t ToTimestamp(const DateTime& dt, bool millisecond = false);
    /// None when it lies outside the calendar.
    static std::optional<DateTime> ToDateTime(int64_t timestamp, bool localTime, bool millisecond = false);
    /// None also when the text is no whole number.
    static std::optional<DateTime> ToDateTime(std::string_view text, bool localTime,
                                              bool millisecond = false);
    /// How far the device's time zone was ahead of UTC at that moment, in seconds.
    static int64_t DeviceOffset(int64_t timestamp);
};

}  // namespace Game
