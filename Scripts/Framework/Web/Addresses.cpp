/*
 * Holds the one set of service addresses in use and can build a set that points at a single
 * server. Current() returns a reference, so changes to it are seen by later callers.
 */
#include "Scripts/Framework/Web/Addresses.h"

namespace Game {

Addresses& Addresses::Current() {
    static Addresses current;
    return current;
}

// Builds a separate set; Current() changes only if the caller assigns it.
Addresses Addresses::AllOn(const std::string& server, int timePort) {
    Addresses addresses;
    for (auto* service :
         {&addresses.maker, &addresses.realNameCheck, &addresses.realNameReport, &addresses.realNameTest,
          &addresses.cloudCredentials, &addresses.cloudStorage, &addresses.tables, &addresses.giftCodes})
        *service = server;
    // The order matters to the reader of these pages. "{0}" stays in the text as a placeholder.
    for (const char* page : {"shop", "video", "market", "gateway", "observatory?a={0}"})
        addresses.timePages.push_back(server + "/time/" + page);
    addresses.timeServers = {"127.0.0.1:" + std::to_string(timePort)};
    addresses.ratingApple = server + "/rate_en.html";
    addresses.rating = server + "/rate_cn.html";
    return addresses;
}

}  // namespace Game
