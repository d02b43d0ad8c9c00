/*
 * Asks questions over real loopback sockets: one that answers from a second thread, and one that
 * stays silent so that the ways of giving up can be seen.
 */
#include "Engine/System/Udp.h"

#include <gtest/gtest.h>

#include <thread>

#include "Tests/Engine/System/LoopbackSocket.h"

using namespace Engine;
using namespace std::chrono_literals;

TEST(Udp, BringsTheAnswer) {
    const LoopbackSocket server(SOCK_DGRAM);
    // Joins before the socket closes, as it is declared after it.
    const std::jthread answering([&] {
        char question[16];
        sockaddr_storage from{};
        socklen_t size = sizeof from;
        const ssize_t length =
            recvfrom(server.handle, question, sizeof question, 0, reinterpret_cast<sockaddr*>(&from), &size);
        // Sends one byte less than came, so 4 bytes return as 3. The zero inside shows that
        // lengths count, not terminators.
        sendto(server.handle, question, static_cast<size_t>(length) - 1, 0,
               reinterpret_cast<sockaddr*>(&from), size);
    });
    EXPECT_EQ(Udp::Ask("localhost", static_cast<std::uint16_t>(server.port), std::string("a\0b!", 4), 5s),
              std::string("a\0b", 3));
}

TEST(Udp, GivesUpOnSilenceStopsAndUnknownHosts) {
    const LoopbackSocket silent(SOCK_DGRAM);
    const auto port = static_cast<std::uint16_t>(silent.port);
    EXPECT_THROW(Udp::Ask("127.0.0.1", port, "?", 20ms), std::runtime_error);
    EXPECT_THROW(Udp::Ask("no.such.host.invalid", port, "?", 20ms), std::runtime_error);
    std::stop_source stop;
    const std::jthread stopping([&] { stop.request_stop(); });
    // The stop has to end this wait, or the test would take an hour.
    EXPECT_THROW(Udp::Ask("127.0.0.1", port, "?", 1h, stop.get_token()), std::runtime_error);
}
