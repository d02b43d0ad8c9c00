#pragma once
#include <memory>
#include <string>

#include "Scripts/Game.h"

namespace Game {

/// What the maker says about the newest version for this channel.
struct GetVersionInfo {
    bool update = false;
    float version = 0;
    /// The notice can't be closed.
    bool forced = false;
    std::string title, content, url;
    /// How often in 100 starts an ad may open the game.
    int32_t splash = 0;
    bool showReview = false;
    float excludeReviewVersion = 0;
    /// From then on older versions may not start.
    int64_t expirationTime = 0;

    DESCRIBE(GetVersionInfo, Plain, update, version, forced, title, content, url, splash, showReview,
             excludeReviewVersion, expirationTime)
};

/// An end date built into this version, from the resource "LocalVersionExpira"; for developers to look at.
struct LocalVersionInfo {
    bool isEnable = false;
    int64_t expirationTime = 0;

    DESCRIBE(LocalVersionInfo, Plain, isEnable, expirationTime)
};

/// Asks once in a run which version is the newest, offers it, and keeps versions out that are too old.
class UpdateVersionHelper {
public:
    /// What was answered; none until then.
    static inline std::unique_ptr<GetVersionInfo> readedVersionInfo;
    static inline std::unique_ptr<LocalVersionInfo> localVersionInfo;
    /// The new version has been offered in this run.
    static inline bool hasWatchedUpdateVersionPop = false;

    static std::string GetVersionUpdateServiceURL();
    /// Asks, unless the answer is there.
    static void StartGetVersionInfo();
    static int32_t GetMyVersionCode();

    /// Offers a newer version, once, and not while a guide leads the player.
    static void OpenPopIfNewVersionIsReady();
    static void OpenUpdateVersionPop();
    static void MovetoDownloadPage();

    /// True when the game may not start: nothing is known of versions, or this one is too old. The player has
    /// been told then.
    static bool CheckVersionIsExpirationTime();
    static bool CheckLocalVersionIsExpirationTime() { return false; }
    static void OpenExpirationTimePop();

private:
    static void Read(const std::string& text);
};

}  // namespace Game
