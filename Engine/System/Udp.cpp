/*
 * Sends one datagram over IPv4 and waits for one in return; nothing is sent twice. Ask resolves
 * the host, connects a socket, sends and then waits in AwaitAnswer, and failures are thrown. The
 * patience covers only that wait, not the lookup of the name.
 */
#include "Engine/System/Udp.h"

#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <memory>
#include <stdexcept>
#include <system_error>

namespace Engine::Udp {
namespace {

using namespace std::chrono_literals;

/// How soon a waiting worker notices that it shall stop.
constexpr std::chrono::milliseconds Glance = 50ms;

struct Socket {
    int handle = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    ~Socket() {
        if (handle >= 0) close(handle);
    }
};

void Check(ssize_t result, const char* step) {
    if (result < 0) throw std::system_error(errno, std::generic_category(), step);
}

std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> Resolve(const std::string& host, uint16_t port) {
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_DGRAM;
    const int fault = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
    // getaddrinfo has its own error codes and texts, so Check with its errno doesn't fit.
    if (fault != 0) throw std::runtime_error(host + ": " + gai_strerror(fault));
    return {found, freeaddrinfo};
}

void AwaitAnswer(int socket, std::chrono::milliseconds patience, const std::stop_token& stop) {
    const auto deadline = std::chrono::steady_clock::now() + patience;
    for (;;) {
        // Rounded up, since 0.4 ms cut to 0 would end the wait early. A patience of 120 ms polls
        // for about 50, 50 and 20.
        const auto left =
            std::chrono::ceil<std::chrono::milliseconds>(deadline - std::chrono::steady_clock::now());
        if (stop.stop_requested()) throw std::runtime_error("stopped");
        if (left <= 0ms) throw std::runtime_error("no answer in time");
        pollfd waiting{socket, POLLIN, 0};
        // An error on the socket also ends the wait; recv then reports it.
        if (poll(&waiting, 1, int(std::min(left, Glance).count())) > 0) return;
    }
}

}  // namespace

std::string Ask(const std::string& host, uint16_t port, std::string_view question,
                std::chrono::milliseconds patience, std::stop_token stop) {
    const auto address = Resolve(host, port);
    const Socket socket;
    Check(socket.handle, "socket");
    // Sends nothing: it fixes the peer, so that datagrams from other addresses are not received.
    Check(connect(socket.handle, address->ai_addr, address->ai_addrlen), "connect");
    Check(send(socket.handle, question.data(), question.size(), MSG_NOSIGNAL), "send");
    AwaitAnswer(socket.handle, patience, stop);

    // More than a UDP datagram can hold, so none is cut.
    std::string answer(65536, '\0');
    const ssize_t length = recv(socket.handle, answer.data(), answer.size(), 0);
    Check(length, "receive");
    answer.resize(size_t(length));
    return answer;
}

}  // namespace Engine::Udp
