#pragma once
#include <cstdint>
#include <deque>
#include <map>
#include <string>

namespace httplib {
struct Request;
}

namespace Backend {

struct Settings;

/// What the game reported about a player coming or going.
struct PlayReport {
    std::string playerId;
    bool cameIn = false;
    int64_t time = 0;
};

/// Checks names and national ID numbers, hands out player ids and takes reports of who plays when. Every
/// request must carry a signature made with the shared key; bodies come enciphered.
class RealNameRelay {
public:
    /// Each returns the reply's JSON text. Today is the date as yyyyMMdd.
    std::string Check(const httplib::Request& request, const Settings& settings, const std::string& today);
    std::string Query(const httplib::Request& request, const Settings& settings);
    std::string Report(const httplib::Request& request, const Settings& settings);

    /// The latest reports, oldest first.
    const std::deque<PlayReport>& Reports() const { return reports; }

private:
    struct Person {
        int status = 0;  // 0 fine, 2 refused
        std::string playerId;
        int stillChecking = 0;
    };
    static std::string Answer(Person& person);

    std::map<std::string, Person> people;  // by the account id that the game chose
    std::deque<PlayReport> reports;
};

}  // namespace Backend
