#include "Backend/NationalId.h"

#include <algorithm>
#include <chrono>

namespace Backend {
namespace {

constexpr std::string_view Regions[] = {"11", "12", "13", "14", "15", "21", "22", "23", "31",
                                        "32", "33", "34", "35", "36", "37", "41", "42", "43",
                                        "44", "45", "46", "50", "51", "52", "53", "54", "61",
                                        "62", "63", "64", "65", "71", "81", "82", "91"};

bool IsDate(std::string_view digits) {
    const auto number = [&](size_t start, size_t count) {
        int value = 0;
        for (const char digit : digits.substr(start, count)) value = value * 10 + (digit - '0');
        return value;
    };
    using namespace std::chrono;
    return year_month_day{year(number(0, 4)), month(static_cast<unsigned>(number(4, 2))),
                          day(static_cast<unsigned>(number(6, 2)))}
        .ok();
}

/// ISO 7064 MOD 11-2 over the first 17 digits.
char CheckCharacter(std::string_view number) {
    int sum = 0;
    for (int i = 0; i < 17; i++) sum += (number[size_t(i)] - '0') * ((1 << (17 - i)) % 11);
    return "10X98765432"[sum % 11];
}

}  // namespace

bool IsNationalId(std::string_view number, std::string_view today) {
    if (number.size() != 18 || number.find_first_not_of("0123456789") < 17) return false;
    const std::string_view birthday = number.substr(6, 8);
    const char last = number[17] == 'x' ? 'X' : number[17];
    return std::ranges::find(Regions, number.substr(0, 2)) != std::end(Regions) && IsDate(birthday) &&
           birthday >= "1900" && birthday <= today && CheckCharacter(number) == last;
}

}  // namespace Backend
