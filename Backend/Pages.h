#pragma once
#include <string_view>
#include <vector>

namespace Backend {

struct Page {
    const char* path;  ///< "/terms_cn.html"
    std::string_view text;
};

/// The pages below Pages/, each in the common frame, built into the program.
extern const std::vector<Page> Pages;

}  // namespace Backend
