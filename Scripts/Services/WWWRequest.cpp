/*
 * Sends a GET request and waits, as a routine, for the answer or the end of the patience, then
 * passes on the text.
 */
#include "Scripts/Services/WWWRequest.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Web/HttpRequest.h"

namespace Game {

Routine WWWRequest::IRequest(std::string url, Delegate<const std::string&> onReadResult, double patience) {
    // Without an address the routine ends at once, and onReadResult is not called.
    if (url.empty()) co_return;
    // The answer may come when this routine has been stopped.
    auto answer = std::make_shared<std::optional<HttpRequest::Response>>();
    HttpRequest::Request(url, [answer](bool, const HttpRequest::Response* response) { *answer = *response; });
    auto& time = Engine::Scene::Current().Time();
    double end = time.realNow + patience;
    // With the default patience, end is infinite and only an answer ends the wait. An answer after
    // the deadline is stored but passed to nobody.
    auto hasEnded = [&] { return answer->has_value() || time.realNow >= end; };
    co_await Until(hasEnded);
    HttpRequest::Response response;
    if (*answer)
        response = std::move(**answer);
    else
        response.error = "no answer";
    onReadResult(response.Ok() ? response.body : "");
    if (!response.Ok()) Log::w(Format("Version update request warning : www {0}", response.error));
}

}  // namespace Game
