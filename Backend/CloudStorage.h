#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>

namespace httplib {
struct Request;
struct Response;
}  // namespace httplib

namespace Backend {

struct Settings;

/// Keeps the players' saves and crash logs as files. Whoever wants to read or write one first fetches a
/// credential, which opens one player's place for one kind of use and a short time.
class CloudStorage {
public:
    explicit CloudStorage(std::filesystem::path folder) : folder(std::move(folder)) {}

    /// Answers a request for a credential with its JSON text.
    std::string IssueCredential(const httplib::Request& request, const Settings& settings, int64_t now);

    /// Answers HEAD, GET and PUT of one object.
    void Serve(const httplib::Request& request, httplib::Response& response, int64_t now) const;

private:
    struct Permission {
        std::string key, token, place;
        bool mayWrite = false;
        int64_t until = 0;
    };
    bool Permits(const httplib::Request& request, int64_t now) const;

    std::filesystem::path folder;
    std::map<std::string, Permission> permissions;  // by the credential's id
};

}  // namespace Backend
