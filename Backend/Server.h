#pragma once
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "Backend/CloudStorage.h"
#include "Backend/ConfigFolder.h"
#include "Backend/RealNameRelay.h"
#include "Backend/Settings.h"
#include "Backend/TimeServer.h"
#include "Engine/System/Preferences.h"

namespace httplib {
class Server;
}

namespace Backend {

/// A way in which a service can fail.
enum class Fault {
    None,
    Refuse,   ///< the connection breaks off
    Error,    ///< status 500
    Hang,     ///< no answer until the fault is lifted
    BadBody,  ///< an answer that is not what was asked for
};

/// The game's web services on this machine: time, versions, holidays, real names, cloud saves, gift codes,
/// developer tables and the legal pages. What it must remember it keeps in its folder.
///
///     Backend::Server server({.folder = "services"});
///     server.Start();
///     game.Connect(server.Url());
class Server {
public:
    struct Options {
        std::filesystem::path folder;
        int port = 0;  ///< 0 takes a free one
        Settings settings = {};
    };
    explicit Server(Options options);
    ~Server();

    /// Answers requests from here on, after a Stop at the same address as before. Throws
    /// std::runtime_error when the port is taken.
    void Start();
    void Stop();

    /// "http://127.0.0.1:PORT", once started.
    std::string Url() const;
    /// Where the same clock answers as a network time server.
    int TimePort() const { return timeServer.Port(); }

    /// Changes what the services answer from now on.
    void Change(const std::function<void(Settings&)>& change);
    /// Lets every address that starts with the path fail, or, with None, work again. "/" is all.
    void SetFault(const std::string& path, Fault fault);

    /// The latest requests in their order, as "GET /path".
    std::vector<std::string> Requests() const;
    std::vector<PlayReport> PlayReports() const;

private:
    struct Exchange;

    double Now() const;
    std::string Today() const;
    void AddRoutes();
    void AddTimePages();
    void AddAnswer(const char* method, const char* path, std::function<void(Exchange&)> answer);
    bool Fail(Exchange& exchange);
    std::string Holidays() const;
    std::string ExchangeGift(const std::string& code);

    mutable std::mutex mutex;
    Settings settings;
    RealNameRelay relay;
    CloudStorage storage;
    ConfigFolder tables;
    Engine::Preferences spentGifts;
    std::deque<std::string> requests;

    std::map<std::string, Fault> faults;
    std::condition_variable faultsChanged;
    bool stopping = false;

    int port;
    std::unique_ptr<httplib::Server> web;
    std::thread listening;
    TimeServer timeServer;
};

}  // namespace Backend
