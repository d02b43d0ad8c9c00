#pragma once
#include <functional>

#include "Phone/Device.h"
#include "Phone/Dialogs.h"
#include "Phone/NativeBridge.h"
#include "Phone/Permissions.h"
#include "Phone/WebPages.h"

namespace Phone {

/// The maker's native helper class: what the phone says about itself, its alerts and small services.
/// Answers go to the scene object "K_SDK".
class AppUtils {
public:
    AppUtils(NativeBridge& bridge, Device& device, Dialogs& dialogs, Permissions& permissions,
             WebPages& pages);

    /// The game wants to end.
    std::function<void()> onExit;

    /// Shows what is going on while the game works, in place of an earlier message.
    void ShowProgress(const std::string& title, const std::string& message);
    void HideProgress();
    /// Asks whether to leave the game.
    void ConfirmExit();

private:
    void OfferValues();
    void OfferDialogs();
    void ShowAlert(const NativeArguments& arguments);
    void ShowPrivacy(const NativeArguments& arguments);
    void ShowNotificationSettings();

    NativeBridge& bridge;
    Device& device;
    Dialogs& dialogs;
    Permissions& permissions;
    WebPages& pages;
    int progress = 0, latestAlert = 0;
};

}  // namespace Phone
