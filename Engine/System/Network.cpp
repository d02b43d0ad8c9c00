/*
 * Answers from the list of network interfaces alone, without sending anything: a local address
 * passes at once, any other needs an interface that is up, running, not loopback and has an IP
 * address.
 */
#include "Engine/System/Network.h"

#include <ifaddrs.h>
#include <net/if.h>

#include "Engine/System/WebAddress.h"

namespace Engine::Network {
namespace {

bool LeadsOutside(const ifaddrs& connection) {
    constexpr unsigned Working = IFF_UP | IFF_RUNNING;
    // ifa_addr may be null for an interface without an address.
    const bool hasAddress = connection.ifa_addr && (connection.ifa_addr->sa_family == AF_INET ||
                                                    connection.ifa_addr->sa_family == AF_INET6);
    return hasAddress && (connection.ifa_flags & Working) == Working &&
           !(connection.ifa_flags & IFF_LOOPBACK);
}

bool IsConnected() {
    ifaddrs* connections = nullptr;
    if (getifaddrs(&connections) != 0) return false;
    bool found = false;
    for (const ifaddrs* one = connections; one && !found; one = one->ifa_next) found = LeadsOutside(*one);
    freeifaddrs(connections);
    return found;
}

}  // namespace

bool CanReach(const std::string& url) {
    const std::optional<WebAddress> address = WebAddress::Parse(url);
    // An address that can't be parsed is out of reach.
    return address && (address->IsLocal() || IsConnected());
}

}  // namespace Engine::Network
