/*
 * Binds a socket to the loopback address and lets the system choose the port, which the
 * constructor reads back so that clients can connect.
 */
#pragma once
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

/// A socket on a free port of this machine, for small servers inside tests.
struct LoopbackSocket {
    int handle;
    int port;

    explicit LoopbackSocket(int type) : handle(socket(AF_INET, type, 0)) {
        // The port stays 0, which asks for a free one; getsockname then tells which it became.
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(handle, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(handle, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~LoopbackSocket() { close(handle); }
    // A copy would close the same handle twice.
    LoopbackSocket(const LoopbackSocket&) = delete;
    LoopbackSocket& operator=(const LoopbackSocket&) = delete;
};
