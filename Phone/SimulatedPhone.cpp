/*
 * Ties the parts of the phone together and drives them once a frame. The constructor gives the
 * device its folders and lasting names, offers a few native methods and makes this the phone that
 * Current returns. Update lets ads play at all times, but holds back web answers, native answers
 * and permissions while the player is away from the game.
 */
#include "Phone/SimulatedPhone.h"

#include <stdexcept>

#include "Engine/Core/Log.h"
#include "Engine/System/Ciphers.h"
#include "Engine/System/Http.h"
#include "Engine/System/Network.h"

namespace Phone {
namespace {

SimulatedPhone* current = nullptr;

constexpr const char* Player = "com.kestrum.engine.Player";

/// A random name that stays the same from its first use.
std::string KeptName(Engine::Preferences& memory, const std::string& key) {
    if (const std::optional<std::string> name = memory.Find(key)) return *name;
    // Sixteen random bytes make a name of 32 hex digits.
    memory.SetSoon(key, Engine::Ciphers::ToHex(Engine::Ciphers::RandomBytes(16)));
    return memory.GetText(key);
}

}  // namespace

// The members hold references to one another, so the order of their declaration matters: the
// device and the bridge come before the parts that are built from them.
SimulatedPhone::SimulatedPhone(const std::filesystem::path& folder, const std::string& services)
    : memory(folder / "phone.json"), disk(bridge, utils, services) {
    device.dataFolder = folder / "data";
    device.internalFolder = folder / "internal";
    device.uuid = KeptName(memory, "uuid");
    device.analyticsId = KeptName(memory, "analytics");
    // The first picture of the game waits for no disk.
    keeping = std::async(std::launch::async, [this] { memory.Store(); });
    bridge.Offer(Player, "currentActivity", [](auto&) { return std::string(NativeBridge::Activity); });
    // Services that only listen: crash reports and where new players come from.
    bridge.Offer("com.kestrum.bugly.BuglyAgent", {"InitWithAppId"});
    bridge.Offer("com.kestrum.gdtaction.GDT_Action",
                 {"init", "onRegister", "onLogin", "onBindAccount", "onQuestFinish", "onCreateRole",
                  "onUpdateLevel", "onViewContent", "onAddToCart", "onCheckout", "onPurchase",
                  "onAddPaymentChannel", "onRateApp", "onShare"});
    // Looks at onExit when the game asks to end, since it can only be set once the phone exists.
    utils.onExit = [this] {
        if (onExit) onExit();
    };
    dialogs.openPage = [this](const std::string& url) { pages.Open(url); };
    current = this;
}

// The future in keeping is the last member and so the first destroyed. Coming from std::async, it
// waits there for the store to end, while the memory that is being stored still exists.
SimulatedPhone::~SimulatedPhone() {
    if (current == this) current = nullptr;
}

SimulatedPhone& SimulatedPhone::Current() {
    if (!current) throw std::logic_error("there is no phone");
    return *current;
}

bool SimulatedPhone::Exists() {
    return current;
}

void SimulatedPhone::Update(double seconds) {
    ads.Update(seconds);
    // The old state is kept to tell a change from a frame like the one before; onPause hears only
    // changes.
    const bool wasAway = std::exchange(isAway, dialogs.LeavesGame());
    if (isAway != wasAway && onPause) Engine::Guard("leaving or coming back", [this] { onPause(isAway); });
    // On the frame of the return, onPause(false) has run by now, and only then do the waiting
    // answers arrive.
    if (isAway) return;  // the game hears nothing until the player is back
    Engine::Http::Update();
    bridge.Update();
    permissions.Update();
}

bool SimulatedPhone::CanReach(const std::string& url) const {
    return device.network && Engine::Network::CanReach(url);
}

}  // namespace Phone
