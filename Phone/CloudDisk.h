#pragma once
#include <string>

#include "Engine/System/Http.h"
#include "Phone/NativeBridge.h"

namespace Phone {

class AppUtils;

/// The phone's access to the players' cloud storage: whether an object exists, its download and upload, each
/// with a credential from the game. Answers "true" or "false" to the scene object "K_SDK/CosAdapter", or
/// "error" when nobody could say whether there is one.
class CloudDisk {
public:
    /// The host is where the objects lie, "http://…".
    CloudDisk(NativeBridge& bridge, AppUtils& utils, std::string host);

private:
    void Ask(const char* method, const char* receiver, const std::string& credential);

    NativeBridge& bridge;
    std::string host;
    Engine::Http::Requests requests;
};

}  // namespace Phone
