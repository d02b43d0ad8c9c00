#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "Scripts/Game.h"

namespace K_SDK {

/// What a source says when asked for the time.
struct ReqTimeResult {
    /// 0 is success, 1 failure.
    int32_t code = 0;
    std::string msg;
    int64_t reqTime = 0;
    /// Who answered.
    std::string url;

    ReqTimeResult(int64_t reqTime, std::string url) : reqTime(reqTime), url(std::move(url)) {}
    ReqTimeResult(std::string errorMsg, std::string url)
        : code(1), msg(std::move(errorMsg)), url(std::move(url)) {}
};

using ReqTimeCallback = Delegate<const ReqTimeResult&>;

/// The Unix seconds under a key of a JSON object. Only the first ten digits count, so that milliseconds will
/// do. 0 when there is no such time.
int64_t TimeFromJson(std::string_view json, const char* key);

/// Reads the time off web pages that show it: five public ones and the maker's.
class HttpTimeClient {
public:
    /// Asks the next page of a rotation that is drawn once.
    static void GetHttpTimeAsync(ReqTimeCallback callback);
    /// The time in an answer of the page with that number, 0 when there is none.
    static int64_t ParseText(size_t page, std::string_view text);

private:
    static void RequestTime(size_t page, ReqTimeCallback callback);
};

}  // namespace K_SDK
