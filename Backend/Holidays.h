#pragma once
#include <string>
#include <vector>

namespace Backend {

/// China's public holidays of a year, as yyyyMMdd in order: the days fixed by law, without the bridge days
/// that are announced each autumn.
std::vector<std::string> PublicHolidays(int year);

}  // namespace Backend
