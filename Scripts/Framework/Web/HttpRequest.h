#pragma once
#include <map>
#include <string>
#include <string_view>

#include "Engine/System/Http.h"
#include "Scripts/Game.h"

namespace K_SDK {

/// The web requests of the game. Every call returns at once; the callback comes later, on the main thread,
/// with whether it went well and with the response. Nothing here throws.
///
/// Get and Post give up after 15 seconds and bring a response only on success. The older Request and
/// Post_WWW wait as long as the connection lives, if nothing else is said, and always bring one, so that
/// errors can be read.
class HttpRequest : public Component {
public:
    using Response = Engine::Http::Response;
    using Headers = Engine::Http::Headers;
    using Callback = Delegate<bool, const Response*>;

    /// Moves all requests on, as long as the scene lives. Every request makes sure that it is there.
    static Ref<HttpRequest> Instance();

    /// An earlier Get of the same address that still runs is given up: only the newer caller hears.
    static void Get(const std::string& url, Callback callback) { Get(url, {}, std::move(callback)); }
    static void Get(const std::string& url, Headers headers, Callback callback);
    /// Sends the bytes as JSON, or under exactly the given headers.
    static void Post(const std::string& url, std::string bytes, Callback callback);
    static void Post(const std::string& url, std::string bytes, Headers headers, Callback callback);

    /// Asks for a page as a browser would. Gives up a running Get of the same address.
    static void Request(const std::string& url, Callback callback, double timeout = 0);
    /// Sends the fields of a form. An empty one fails in the next frame.
    static void Post_WWW(const std::string& url, const Headers& form, Callback callback);
    static void Post_WWW(const std::string& url, std::string bytes, Headers headers, Callback callback);

    /// The text as it may stand in an address.
    static std::string Escape(std::string_view text);

    /// The time as the maker's service tells it, in Unix seconds; 0 when it does not.
    static void GetKestrumTime(Delegate<int32_t> callback);

private:
    void Update() override { Engine::Http::Update(); }

    static Engine::Http::Id Send(Engine::Http::Request request, Engine::Http::Done onDone);
    static void Stop(const std::string& url);

    /// The running Get of each address.
    static std::map<std::string, Engine::Http::Id> dic;
};

}  // namespace K_SDK
