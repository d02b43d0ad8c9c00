#pragma once
#include <string>
#include <vector>

#include "Engine/Core/Describe.h"

namespace Game {

/// Where the web services are that the game uses. Each is a setting of its own; the program fills them
/// before the game starts.
struct Addresses {
    /// The maker's own service: "https://host".
    std::string maker;
    /// Public pages that show the time, in the order of the forms that HttpTimeClient reads.
    std::vector<std::string> timePages;
    /// Servers of the network time protocol, asked in this order: "host" or "host:port".
    std::vector<std::string> timeServers;
    /// The relay that checks real names: where it checks, where it takes reports, and its test service.
    std::string realNameCheck, realNameReport, realNameTest;
    /// Who hands out credentials for the cloud storage, and where that is.
    std::string cloudCredentials, cloudStorage;
    /// Where developer builds find newer tables, and who knows gift codes.
    std::string tables, giftCodes;

    /// Where players rate the game: the store of Apple's phones, and that of all others.
    std::string ratingApple, rating;

    /// Those in use.
    static Addresses& Current();
    /// All on one server that stands in for the services.
    static Addresses AllOn(const std::string& server, int timePort);

    DESCRIBE(Addresses, Engine::Plain, maker, timePages, timeServers, realNameCheck, realNameReport,
             realNameTest, cloudCredentials, cloudStorage, tables, giftCodes, ratingApple, rating)
};

}  // namespace Game
