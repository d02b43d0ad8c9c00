#include "Backend/Holidays.h"

#include <unicode/ucal.h>

#include <memory>

namespace Backend {
namespace {

struct MonthDay {
    int month, day;
    bool operator==(const MonthDay&) const = default;
};

constexpr MonthDay SolarHolidays[] = {{1, 1}, {5, 1}, {5, 2}, {10, 1}, {10, 2}, {10, 3}};
/// Spring Festival, Dragon Boat Festival, Mid-Autumn Festival.
constexpr MonthDay LunarHolidays[] = {{1, 1}, {1, 2}, {1, 3}, {5, 5}, {8, 15}};

constexpr double Day = 24 * 3600 * 1000.0;

/// One calendar that tells the parts of any moment.
class Calendar {
public:
    explicit Calendar(const char* kind) : handle(nullptr, ucal_close) {
        UErrorCode status = U_ZERO_ERROR;
        const UChar zone[] = u"Asia/Shanghai";
        handle.reset(ucal_open(zone, -1, kind, UCAL_TRADITIONAL, &status));
    }

    double Noon(int year, int month, int day) {
        UErrorCode status = U_ZERO_ERROR;
        ucal_clear(handle.get());
        ucal_setDateTime(handle.get(), year, month - 1, day, 12, 0, 0, &status);
        return ucal_getMillis(handle.get(), &status);
    }

    void Go(double moment) {
        UErrorCode status = U_ZERO_ERROR;
        ucal_setMillis(handle.get(), moment, &status);
    }
    int Get(UCalendarDateFields field) const {
        UErrorCode status = U_ZERO_ERROR;
        return ucal_get(handle.get(), field, &status);
    }
    MonthDay Date() const { return {Get(UCAL_MONTH) + 1, Get(UCAL_DATE)}; }

private:
    std::unique_ptr<UCalendar, decltype(&ucal_close)> handle;
};

template <size_t Count>
bool Contains(const MonthDay (&dates)[Count], MonthDay date) {
    for (const MonthDay& one : dates)
        if (one == date) return true;
    return false;
}

/// The day on which the sun stands at 15 degrees; good for this century.
MonthDay TombSweepingDay(int year) {
    const int y = year % 100;
    return {4, int(y * 0.2422 + 4.81) - y / 4};
}

}  // namespace

std::vector<std::string> PublicHolidays(int year) {
    Calendar solar("zh_CN@calendar=gregorian"), lunar("zh_CN@calendar=chinese");
    const auto isLunarHoliday = [&](double moment) {
        lunar.Go(moment);
        return !lunar.Get(UCAL_IS_LEAP_MONTH) && Contains(LunarHolidays, lunar.Date());
    };
    const auto isLunarNewYear = [&](double moment) {
        lunar.Go(moment);
        return !lunar.Get(UCAL_IS_LEAP_MONTH) && lunar.Date() == MonthDay{1, 1};
    };

    std::vector<std::string> holidays;
    for (double noon = solar.Noon(year, 1, 1), end = solar.Noon(year + 1, 1, 1); noon < end; noon += Day) {
        solar.Go(noon);
        const MonthDay date = solar.Date();
        if (Contains(SolarHolidays, date) || date == TombSweepingDay(year) || isLunarHoliday(noon) ||
            isLunarNewYear(noon + Day))
            holidays.push_back(std::to_string(year * 10000 + date.month * 100 + date.day));
    }
    return holidays;
}

}  // namespace Backend
