#pragma once
#include <cmath>
#include <string>

#include "Tools/Tables/Tables.h"

/// Reads single cells of the finished tables.
namespace Economy {

using Tables::Json;

/// A number that the finished tables may hold as text, or leave out when it is 0.
inline double Number(const Json& row, const char* field) {
    auto found = row.find(field);
    if (found == row.end()) return 0;
    return found->is_string() ? std::atof(found->get_ref<const std::string&>().c_str())
                              : found->get<double>();
}

inline int64_t Whole(const Json& row, const char* field) {
    return std::llround(Number(row, field));
}

inline std::string Text(const Json& row, const char* field) {
    return row.value(field, "");
}

inline const Json& List(const Json& row, const char* field) {
    static const Json none = Json::array();
    auto found = row.find(field);
    return found == row.end() ? none : *found;
}

inline double At(const Json& values, size_t i) {
    return i < values.size() ? std::atof(values[i].get<std::string>().c_str()) : 0;
}

inline bool Contains(const Json& range, double value) {
    return value >= At(range, 0) && value <= At(range, 1);
}

}  // namespace Economy
