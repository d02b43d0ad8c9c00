#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Engine/Core/Describe.h"

namespace Backend {

/// What the game is told about new versions of itself.
struct VersionInfo {
    bool update = false;
    float version = 0;
    bool forced = false;
    std::string title, content, url;
    int splash = 0;
    bool showReview = false;
    float excludeReviewVersion = 0;
    int64_t expirationTime = 0;

    DESCRIBE(VersionInfo, Engine::Plain, update, version, forced, title, content, url, splash, showReview,
             excludeReviewVersion, expirationTime)
};

/// What a gift code is worth: a product number of the kind.
struct Gift {
    std::string propType = "golds";
    int num = 1;

    DESCRIBE(Gift, Engine::Plain, propType, num)
};

/// What the game and the services must agree on. These keys open nothing but this server.
struct Keys {
    std::string appId = "a7c1f0d2b94e4f6c8d35e1b07a2c9f48";
    std::string bizId = "1101999999";
    std::string secretKey = "5f2b8c0e91d74a36b8e2f1c4d7a09b63";  // as hexadecimal text
    std::string cloudKey = "mR3xVb9Lq7TzKe5W";

    DESCRIBE(Keys, Engine::Plain, appId, bizId, secretKey, cloudKey)
};

/// How the services answer. Everything may change while the server runs.
struct Settings {
    Keys keys;
    /// Seconds that the server's clock is ahead of the device's.
    int64_t clockAhead = 0;
    VersionInfo version;

    /// Dates as yyyyMMdd. Public holidays of the year are known anyway.
    std::vector<std::string> extraHolidays, workingWeekends;

    /// How often the real-name check first says that it is still checking.
    int checksStillRunning = 0;
    /// Numbers of people whose name doesn't fit, though the number is well made.
    std::vector<std::string> refusedPeople;

    std::map<std::string, Gift> gifts = {{"WELCOME", {}}, {"THANKYOU", {"golds", 2}}};

    DESCRIBE(Settings, Engine::Plain, keys, clockAhead, version, extraHolidays, workingWeekends,
             checksStillRunning, refusedPeople, gifts)
};

}  // namespace Backend
