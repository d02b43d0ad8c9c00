#pragma once
#include <string>

#include "Scripts/Game.h"

namespace K_SDK {
class UserInfo;
}

namespace Game {

/// When saves were taken to the cloud, and how many fans there were: kept as "UnixSeconds:fans".
struct BackupInfo {
    int64_t seconds = 0;
    std::string fans;

    /// The account's newest backup, also one whose end nobody heard of; none when there never was one.
    static std::optional<BackupInfo> Latest(const K_SDK::UserInfo& account);
    /// One that begins now.
    static std::string Write(int64_t fans);

    /// By the clock of the place where the player lives.
    std::string Time() const;
    bool IsOfToday() const;
};

}  // namespace Game
