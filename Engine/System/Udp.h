#pragma once
#include <chrono>
#include <cstdint>
#include <stop_token>
#include <string>
#include <string_view>

namespace Engine::Udp {

/// Sends one datagram to a host and returns its answer. Waits, so call it from a worker.
/// No such host, no answer in time or a stop is thrown as std::runtime_error. Speaks IPv4.
std::string Ask(const std::string& host, uint16_t port, std::string_view question,
                std::chrono::milliseconds patience, std::stop_token stop = {});

}  // namespace Engine::Udp
