#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "Scripts/Framework/Time/HttpTimeClient.h"

namespace K_SDK {

/// Asks the servers of the network time protocol.
class NTPTimeClient {
public:
    /// Asks one after the other, on a worker, until one answers. One answer comes, on the main thread; when
    /// no server answers it is a failure.
    static void GetTimeAsync(ReqTimeCallback callback);

    /// The Unix seconds in a server's answer, rounded. Whether they make sense is for the caller to judge.
    static int64_t ReadAnswer(std::string_view answer);

private:
    static ReqTimeResult RequestTime(const std::vector<std::string>& servers);
    static std::optional<int64_t> GetTime(const std::string& server);
};

}  // namespace K_SDK
