#include "Scripts/Services/WWWRequest.h"

#include "Scripts/Framework/HttpRequest.h"
#include "Scripts/Framework/Log.h"

namespace Game {

Routine WWWRequest::IRequest(std::string url, Delegate<const std::string&> onReadResult) {
    if (url.empty()) co_return;
    // The answer may come when this routine has been stopped.
    auto answer = std::make_shared<std::optional<HttpRequest::Response>>();
    HttpRequest::Request(url, [answer](bool, const HttpRequest::Response* response) { *answer = *response; });
    auto hasCome = [answer] { return answer->has_value(); };
    co_await Until(hasCome);
    const HttpRequest::Response& response = **answer;
    onReadResult(response.Ok() ? response.body : "");
    if (!response.Ok()) Log::w(Format("Version update request warning : www {0}", response.error));
}

}  // namespace Game
