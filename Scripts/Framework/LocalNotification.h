#pragma once
#include "Scripts/Game.h"

namespace K_SDK {

/// The reminders that the phone shows while the game is closed.
struct LocalNotification {
    /// The player has come into the game by tapping one; brings its number.
    static inline Delegate<int32_t> OnNotificationClick;
};

}  // namespace K_SDK
