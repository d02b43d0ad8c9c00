#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A note that the phone shows while the game is closed.
struct LocalNotificationCfgsItem {
    std::string ID, Note;
    int64_t IntID = 0;
    std::string Title, Content;
    int64_t Delay = 0;

    DESCRIBE(LocalNotificationCfgsItem, Plain, ID, Note, IntID, Title, Content, Delay)
};
class LocalNotificationCfgs : public BaseCfgs<LocalNotificationCfgsItem> {};

}  // namespace Game
