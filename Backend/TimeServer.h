#pragma once
#include <atomic>
#include <cstdint>
#include <functional>
#include <string>
#include <thread>

namespace Backend {

/// Tells the time to whoever asks for it by a datagram, as the servers of the network time protocol do.
class TimeServer {
public:
    /// The clock gives Unix seconds.
    explicit TimeServer(std::function<double()> clock);
    ~TimeServer();

    int Port() const { return port; }

private:
    void Serve();
    std::string Answer(const std::string& question) const;

    std::function<double()> clock;
    int socket, port = 0;
    std::atomic<bool> ending = false;
    std::thread thread;
};

}  // namespace Backend
