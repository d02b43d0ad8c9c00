#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Requests to web services. They run beside the game and report inside Update; main thread only.
namespace Engine::Http {

using Headers = std::vector<std::pair<std::string, std::string>>;

struct Request {
    std::string url;  ///< http or https
    std::string method = "GET";
    /// Sent exactly so and in this order, beside nothing but Host and the body's length.
    Headers headers = {};
    std::string body = {};
    double timeout = 0;  ///< seconds for the whole exchange; 0 waits as long as the connection lives
};

struct Response {
    int status = 0;  ///< 0 when no answer came
    Headers headers = {};
    std::string body = {};
    /// Why the request failed: no connection, too late, a status of 400 or above. Empty on success.
    std::string error = {};

    bool Ok() const { return error.empty(); }
    /// The first header of that name, whatever its case, or nothing.
    std::string_view Header(std::string_view name) const;
};

/// Names a running request; 0 names none.
using Id = uint64_t;
using Done = std::function<void(const Response&)>;

/// Starts a request. The answer always comes later, also when nothing could be sent.
Id Send(Request request, Done onDone);

/// Ends a request, which then never reports. Does nothing when it is over.
void Abort(Id id);

/// How much of the answer has arrived, 0 to 1. 0 while its length is unknown and when the request is over.
float Progress(Id id);

/// Moves all requests on and reports those that ended. Once a frame.
void Update();

/// Requests that end together with whoever waits for them.
class Requests {
public:
    Requests() = default;
    ~Requests();
    Requests(const Requests&) = delete;

    void Send(Request request, Done onDone);

private:
    std::vector<Id> ids;
};

}  // namespace Engine::Http
