#pragma once
#include <string_view>

namespace Backend {

/// Whether a national ID number can be somebody's: region, a birth date that is no later than today
/// (yyyyMMdd) and the check character fit.
bool IsNationalId(std::string_view number, std::string_view today);

}  // namespace Backend
