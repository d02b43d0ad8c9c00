/*
 * Converts between calendar dates, ticks and Unix timestamps. A DateTime holds only a tick count
 * and a kind, so each calendar part is worked out anew from the ticks through Seconds and
 * Calendar. Going to or from a timestamp shifts by Epoch, and for dates that are not UTC the C
 * library supplies the device's zone. ToDateTime answers none for moments outside the calendar,
 * while the DateTime methods do no range check.
 */
#include "Scripts/Framework/Time/DateTimeExtension.h"

#include <chrono>
#include <ctime>

#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/ParseNumber.h"

namespace Game {
namespace {

using namespace std::chrono;

constexpr int64_t TicksPerSecond = 10'000'000, SecondsPerDay = 86400;
constexpr int64_t Epoch = DataTimeExtensionConst::TiksUtc1970;
constexpr int64_t LastTick = 3155378975999999999;

int64_t Seconds(const DateTime& time) {
    return time.ticks / TicksPerSecond;
}

// Counts whole days and moves their origin from year 1 to 1970, which is where sys_days begins.
// Epoch is 719162 days, so day 719162 becomes 1970-01-01.
year_month_day Calendar(const DateTime& time) {
    return sys_days(days(Seconds(time) / SecondsPerDay - Epoch / TicksPerSecond / SecondsPerDay));
}

}  // namespace

DateTime DateTime::On(int year, int month, int day, int hour, int minute, int second, Kind kind) {
    sys_days date = std::chrono::year(year) / month / day;
    // Parts beyond their range carry over instead of failing: hour 24 gives 00:00 of the next day.
    int64_t seconds = date.time_since_epoch().count() * SecondsPerDay + hour * 3600 + minute * 60 + second;
    return {Epoch + seconds * TicksPerSecond, kind};
}

int DateTime::Year() const {
    return int(Calendar(*this).year());
}
int DateTime::Month() const {
    return int(unsigned(Calendar(*this).month()));
}
int DateTime::Day() const {
    return int(unsigned(Calendar(*this).day()));
}
int DateTime::Hour() const {
    // Ticks start at a midnight, so the remainder of whole hours by 24 is the hour of the day.
    // Minutes and seconds work alike.
    return int(Seconds(*this) / 3600 % 24);
}
int DateTime::Minute() const {
    return int(Seconds(*this) / 60 % 60);
}
int DateTime::Second() const {
    return int(Seconds(*this) % 60);
}
int DateTime::DayOfWeek() const {
    return int(weekday(sys_days(Calendar(*this))).c_encoding());
}

DateTime DateTime::Date() const {
    return {ticks - ticks % (SecondsPerDay * TicksPerSecond), kind};
}

DateTime DateTime::AddDays(int days) const {
    return {ticks + days * SecondsPerDay * TicksPerSecond, kind};
}

std::string DateTime::ToString(std::string_view format) const {
    // Case matters: M is the month and m the minute.
    static constexpr std::pair<char, int (DateTime::*)() const> parts[] = {
        {'y', &DateTime::Year}, {'M', &DateTime::Month},  {'d', &DateTime::Day},
        {'H', &DateTime::Hour}, {'m', &DateTime::Minute}, {'s', &DateTime::Second},
    };
    std::string text;
    while (!format.empty()) {
        // Takes one run of equal characters at a time. At the end of the format the search gives
        // npos, which min turns into the rest's length.
        size_t length = std::min(format.find_first_not_of(format[0]), format.size());
        std::string written(format.substr(0, length));
        for (auto [letter, part] : parts)
            if (letter == format[0]) {
                written = std::to_string((this->*part)());
                // Pads with zeros but never cuts: month 3 under "MM" gives "03", while year 2024
                // under "yy" still gives "2024".
                if (written.size() < length) written.insert(0, length - written.size(), '0');
            }
        text += written;
        format.remove_prefix(length);
    }
    return text;
}

int64_t DateTimeExtension::DeviceOffset(int64_t timestamp) {
    time_t moment = timestamp;
    tm local{};
    return localtime_r(&moment, &local) ? local.tm_gmtoff : 0;
}

int64_t DateTimeExtension::ToTimestamp(const DateTime& dt, bool millisecond) {
    int64_t ticks = dt.ticks - Epoch;
    // Unspecified counts as local time here, just like Local.
    if (dt.kind != DateTime::Kind::Utc) {
        tm local{};
        local.tm_year = dt.Year() - 1900;
        local.tm_mon = dt.Month() - 1;
        local.tm_mday = dt.Day();
        local.tm_hour = dt.Hour();
        local.tm_min = dt.Minute();
        local.tm_sec = dt.Second();
        // A negative value lets mktime find out itself whether summer time applied on that date.
        local.tm_isdst = -1;
        // The tm structure ends at seconds, so the fraction of a second is added back from the
        // original ticks.
        ticks = mktime(&local) * TicksPerSecond + dt.ticks % TicksPerSecond;
    }
    return ticks / (millisecond ? TicksPerSecond / 1000 : TicksPerSecond);
}

std::optional<DateTime> DateTimeExtension::ToDateTime(int64_t timestamp, bool localTime, bool millisecond) {
    // A 64-bit timestamp times ten million can exceed 64 bits. The wider type keeps the product
    // exact until the range is checked.
    __int128 ticks = Epoch + __int128(timestamp) * (millisecond ? TicksPerSecond / 1000 : TicksPerSecond);
    bool isInCalendar = ticks >= 0 && ticks <= LastTick;
    if (isInCalendar && localTime)
        ticks += DeviceOffset(millisecond ? timestamp / 1000 : timestamp) * TicksPerSecond;
    // Checked again because the zone's offset can push a moment near either end out of the
    // calendar.
    if (!isInCalendar || ticks < 0 || ticks > LastTick) {
        Engine::WriteLog(Engine::LogKind::Error, Engine::Format("时间戳转本地时间错误:{0}", timestamp));
        return {};
    }
    return DateTime{int64_t(ticks), localTime ? DateTime::Kind::Local : DateTime::Kind::Utc};
}

std::optional<DateTime> DateTimeExtension::ToDateTime(std::string_view text, bool localTime,
                                                      bool millisecond) {
    auto timestamp = Engine::ParseNumber<int64_t>(text);
    return timestamp ? ToDateTime(*timestamp, localTime, millisecond) : std::nullopt;
}

}  // namespace Game
