/*
 * Answers time questions on a loopback UDP port with packets laid out as the network time protocol
 * has them. The constructor binds the socket, then starts a thread on Serve, which hands each
 * question of full length to Answer and sends the result back. The clock is called on that thread,
 * so it must bear running beside the rest of the program. The destructor stops the thread before
 * it closes the socket.
 */
#include "Backend/TimeServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cmath>
#include <system_error>

namespace Backend {
namespace {

constexpr size_t PacketLength = 48;
constexpr double SecondsFrom1900To1970 = 2208988800.0;

sockaddr_in Loopback() {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    return address;
}

// Highest byte first, as network order asks: 0x01020304 becomes 1, 2, 3, 4.
void WriteNumber(std::string& packet, size_t place, uint32_t number) {
    for (size_t i = 0; i < 4; i++) packet[place + i] = char(number >> (24 - 8 * i));
}

// Whole seconds since 1900, then the fraction in units of 1/2^32: 0.5 becomes 2147483648. Rounding
// down keeps the fraction positive before 1970 too: -0.25 gives -1 and 0.75.
void WriteTime(std::string& packet, size_t place, double unixSeconds) {
    const double seconds = std::floor(unixSeconds);
    WriteNumber(packet, place, uint32_t(seconds + SecondsFrom1900To1970));
    WriteNumber(packet, place + 4, uint32_t((unixSeconds - seconds) * 4294967296.0));
}

}  // namespace

TimeServer::TimeServer(std::function<double()> source)
    : clock(std::move(source)), socket(::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in address = Loopback();
    socklen_t size = sizeof address;
    // The port is still 0 here, so the system chooses one, and getsockname reads the choice back.
    if (bind(socket, reinterpret_cast<sockaddr*>(&address), size) != 0 ||
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size) != 0)
        throw std::system_error(errno, std::generic_category(), "no port for the time server");
    port = ntohs(address.sin_port);
    thread = std::thread(&TimeServer::Serve, this);
}

TimeServer::~TimeServer() {
    // Set before the datagram goes out, or the thread could wake, find it still false and wait
    // again.
    ending = true;
    // An empty datagram to itself wakes the thread.
    sockaddr_in address = Loopback();
    address.sin_port = htons(uint16_t(port));
    sendto(socket, "", 0, 0, reinterpret_cast<sockaddr*>(&address), sizeof address);
    thread.join();
    close(socket);
}

void TimeServer::Serve() {
    while (!ending) {
        std::string question(PacketLength, '\0');
        sockaddr_storage sender{};
        socklen_t size = sizeof sender;
        const ssize_t length = recvfrom(socket, question.data(), question.size(), 0,
                                        reinterpret_cast<sockaddr*>(&sender), &size);
        // Failed reads (-1) and the destructor's empty datagram end up here too, and the loop
        // looks at the flag again. Longer questions arrive cut to 48 bytes and pass.
        if (length != static_cast<ssize_t>(PacketLength)) continue;
        const std::string answer = Answer(question);
        sendto(socket, answer.data(), answer.size(), 0, reinterpret_cast<sockaddr*>(&sender), size);
    }
}

std::string TimeServer::Answer(const std::string& question) const {
    constexpr char VersionBits = 0x38, ServerMode = 4, Stratum = 2;
    std::string packet(PacketLength, '\0');
    // Keeps the asker's version and changes the mode: 0x23 (version 4, mode 3) becomes 0x24.
    packet[0] = char((question[0] & VersionBits) | ServerMode);
    packet[1] = Stratum;
    packet.replace(24, 8, question, 40, 8);  // when the question was sent
    const double now = clock();
    for (const size_t place : {16, 32, 40}) WriteTime(packet, place, now);  // set, received, sent
    return packet;
}

}  // namespace Backend
