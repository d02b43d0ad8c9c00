#pragma once
#include <string>

#include "Phone/Device.h"
#include "Phone/Dialogs.h"
#include "Phone/NativeBridge.h"

namespace Phone {

/// The other programs on the phone that know who the player is: the messenger, through which one logs in,
/// and the shop. Both ask the player first; no real account and no real money is behind them.
class Accounts {
public:
    Accounts(NativeBridge& bridge, const Device& device, Dialogs& dialogs);

    /// The player's account with the messenger. It belongs to the player, not to the phone.
    std::string account = "desktop-player";

private:
    void Login();
    void Pay(const std::string& order);

    NativeBridge& bridge;
    const Device& device;
    Dialogs& dialogs;
    int orders = 0;
};

}  // namespace Phone
