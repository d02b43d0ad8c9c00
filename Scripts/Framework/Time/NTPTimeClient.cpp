/*
 * Asks time servers in turn on a worker thread and hands one result to the callback on the main
 * thread. RequestTime walks the list, GetTime does one exchange over UDP, and ReadAnswer decodes
 * the reply. Failures of single servers are logged and end as an empty optional, so only a wholly
 * fruitless round reaches the caller.
 */
#include "Scripts/Framework/Time/NTPTimeClient.h"

#include <cmath>
#include <thread>

#include "Engine/System/Udp.h"
#include "Engine/System/WorkerPool.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Web/Addresses.h"

namespace K_SDK {

using namespace std::chrono_literals;
using Engine::LogKind;
using Engine::WriteLog;

void NTPTimeClient::GetTimeAsync(ReqTimeCallback callback) {
    // The server list is copied before the worker starts, so the worker does not read Addresses
    // itself.
    Engine::WorkerPool::Shared().Run([callback, servers = Addresses::Current().timeServers] {
        ReqTimeResult result = RequestTime(servers);
        Loom::QueueOnMainThread([=] { callback(result); });
    });
}

ReqTimeResult NTPTimeClient::RequestTime(const std::vector<std::string>& servers) {
    for (auto& server : servers) {
        // Once the pool is closing, no further server is tried and the round ends as a failure.
        if (Engine::WorkerPool::Shared().Closing().stop_requested()) break;
        if (auto time = GetTime(server)) return {*time, server};
        std::this_thread::sleep_for(200ms);
    }
    return {"NTPTime Request Error!", "All Error"};
}

std::optional<int64_t> NTPTimeClient::GetTime(const std::string& server) {
    constexpr uint16_t TimePort = 123;
    constexpr char ClientOfVersion3 = 0x1B;
    std::string question(48, '\0');
    // Version 3 and client mode 3 share this byte: 3 * 8 + 3 = 0x1B.
    question[0] = ClientOfVersion3;
    size_t colon = server.find(':');
    // A server may be written with its own port after a colon; otherwise the standard one is used.
    auto port = colon == server.npos ? TimePort : uint16_t(ExtendMethods::_ToInt(server.substr(colon + 1)));
    try {
        int64_t time = ReadAnswer(Engine::Udp::Ask(server.substr(0, colon), port, question, 4000ms,
                                                   Engine::WorkerPool::Shared().Closing()));
        WriteLog(LogKind::Info, Format("===NTPServer:[{0}], NTPTime:[{1}]", server, time));
        return time;
    } catch (const std::exception& error) {
        WriteLog(LogKind::Info, Format("====NTPServer:[{0}], {1}", server, error.what()));
        return {};
    }
}

int64_t NTPTimeClient::ReadAnswer(std::string_view answer) {
    constexpr int64_t From1900To1970 = 2208988800;
    // Reads four bytes, highest first. Bytes beyond the end count as 0, so a short answer is not
    // read out of bounds.
    auto number = [&](size_t at) {
        uint64_t value = 0;
        for (size_t i = at; i < at + 4; i++)
            value = value << 8 | (i < answer.size() ? uint8_t(answer[i]) : 0);
        return value;
    };
    // Bytes 40 to 47 hold the sending time: seconds since 1900, then a fraction in units of
    // 1/2^32. A fraction of 0x80000000 gives 500 milliseconds.
    int64_t milliseconds = int64_t(number(40) * 1000 + (number(44) * 1000 >> 32)) - From1900To1970 * 1000;
    return int64_t(std::nearbyint(double(milliseconds) / 1000));
}

}  // namespace K_SDK
