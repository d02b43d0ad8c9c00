#pragma once
#include <filesystem>
#include <functional>
#include <future>
#include <string>

#include "Engine/System/Preferences.h"
#include "Phone/Accounts.h"
#include "Phone/Ads.h"
#include "Phone/Analytics.h"
#include "Phone/AppUtils.h"
#include "Phone/CloudDisk.h"
#include "Phone/Device.h"
#include "Phone/Dialogs.h"
#include "Phone/NativeBridge.h"
#include "Phone/Permissions.h"
#include "Phone/WebPages.h"

namespace Phone {

/// The phone that the game runs on, here as a folder on a desktop. There is one at a time.
class SimulatedPhone {
public:
    /// All that it keeps lies in the folder. The services are the address of the cloud storage.
    explicit SimulatedPhone(const std::filesystem::path& folder, const std::string& services = "");
    ~SimulatedPhone();
    SimulatedPhone(const SimulatedPhone&) = delete;

    static SimulatedPhone& Current();
    static bool Exists();

    /// First thing in every frame, with the real seconds since the last one, also while the player has left
    /// the game: delivers what the native side has to say and lets ads play.
    void Update(double seconds);

    /// Whether the phone could reach the address at all.
    bool CanReach(const std::string& url) const;

    /// The player left the game for something on the phone (true) or came back. Answers to what they did
    /// there come later than that.
    std::function<void(bool)> onPause;
    /// The game has asked the phone to end it.
    std::function<void()> onExit;

    Device device;
    /// What the phone itself remembers.
    Engine::Preferences memory;
    NativeBridge bridge{device};
    Dialogs dialogs;
    Permissions permissions{device, memory};
    WebPages pages{device, dialogs};
    AppUtils utils{bridge, device, dialogs, permissions, pages};
    Ads ads{bridge, device, dialogs, utils};
    Accounts accounts{bridge, device, dialogs};
    Analytics analytics{bridge, device};
    CloudDisk disk;

private:
    bool isAway = false;
    std::future<void> keeping;
};

}  // namespace Phone
