#pragma once
#include <string>

namespace Engine::Network {

/// Whether the device could reach the address at all: a service on this machine always, any other
/// while some connection to the outside is up. Says nothing of whether anyone answers there.
bool CanReach(const std::string& url);

}  // namespace Engine::Network
