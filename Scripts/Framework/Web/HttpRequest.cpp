/*
 * Sends web requests through Engine::Http and turns each outcome into one callback. All of them
 * pass through Send, which first makes sure the component exists, because its Update drives the
 * transfers. `dic` records running Gets by address, so that a later Get or Request can end them;
 * other requests are not recorded.
 */
#include "Scripts/Framework/Web/HttpRequest.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Framework/Time/HttpTimeClient.h"
#include "Scripts/Framework/Web/Addresses.h"

namespace K_SDK {
namespace {

// In seconds, for Get and Post only.
constexpr double TimeOut = 15;
constexpr const char* Browser =
    "Mozilla/5.0 (Windows NT 10.0; WOW64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/55.0.2883.87 "
    "Safari/537.36";

/// Who failed, and why. What follows a "?" is left out: it may tell of the player.
std::string Complaint(const std::string& url, const HttpRequest::Response& response) {
    return url.substr(0, url.find('?')) + ": " + response.error;
}

// Names and values are escaped first, so a "&" or "=" inside them can't be taken for a separator.
// An empty form gives an empty text, which Post_WWW answers with a failure.
std::string EncodeForm(const HttpRequest::Headers& form) {
    std::string text;
    for (auto& [name, value] : form)
        text += (text.empty() ? "" : "&") + HttpRequest::Escape(name) + "=" + HttpRequest::Escape(value);
    return text;
}

}  // namespace

std::map<std::string, Engine::Http::Id> HttpRequest::dic;

std::string HttpRequest::Escape(std::string_view text) {
    constexpr const char* digits = "0123456789ABCDEF";
    std::string escaped;
    for (unsigned char byte : text) {
        // The test for ASCII comes first because isalnum depends on the locale for higher bytes.
        // Those are escaped one by one: "é" in UTF-8 becomes "%C3%A9", and a space "%20".
        if (byte < 128 &&
            (std::isalnum(byte) || std::string_view("-_.~").find(char(byte)) != std::string::npos))
            escaped += char(byte);
        else
            escaped += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return escaped;
}

Ref<HttpRequest> HttpRequest::Instance() {
    return OnOwnNode<HttpRequest>("KSDk_HttpRequest");
}

Engine::Http::Id HttpRequest::Send(Engine::Http::Request request, Engine::Http::Done onDone) {
    Instance();
    return Engine::Http::Send(std::move(request), std::move(onDone));
}

void HttpRequest::Stop(const std::string& url) {
    // Takes the entry out before aborting, so `dic` keeps no id of an ended request. An unknown
    // address does nothing.
    auto running = dic.extract(url);
    if (running) Engine::Http::Abort(running.mapped());
}

void HttpRequest::Get(const std::string& url, Headers headers, Callback callback) {
    Stop(url);
    dic[url] =
        Send({.url = url, .headers = std::move(headers), .timeout = TimeOut}, [=](const Response& response) {
            // Erased before the callback runs, so that the callback may Get the same address again
            // and its new entry survives.
            dic.erase(url);
            if (!response.Ok()) Log::i(Complaint(url, response));
            callback(response.Ok(), response.Ok() ? &response : nullptr);
        });
}

void HttpRequest::Post(const std::string& url, std::string bytes, Callback callback) {
    Post(url, std::move(bytes), {{"Content-Type", "application/json"}}, std::move(callback));
}

// Not recorded in `dic`, so several Posts to one address run side by side.
void HttpRequest::Post(const std::string& url, std::string bytes, Headers headers, Callback callback) {
    Send({url, "POST", std::move(headers), std::move(bytes), TimeOut}, [=](const Response& response) {
        if (!response.Ok()) Engine::WriteLog(Engine::LogKind::Info, Complaint(url, response));
        callback(response.Ok(), response.Ok() ? &response : nullptr);
    });
}

void HttpRequest::Request(const std::string& url, Callback callback, double timeout) {
    Stop(url);
    Send({.url = url, .headers = {{"User-Agent", Browser}}, .timeout = timeout},
         [=](const Response& response) { callback(response.Ok(), &response); });
}

void HttpRequest::Post_WWW(const std::string& url, const Headers& form, Callback callback) {
    Post_WWW(url, EncodeForm(form), {{"Content-Type", "application/x-www-form-urlencoded"}},
             std::move(callback));
}

void HttpRequest::Post_WWW(const std::string& url, std::string bytes, Headers headers, Callback callback) {
    // Nothing is sent, so there is no response to bring, and the callback must accept null here.
    // Waiting a frame keeps the rule that callbacks come after the call has returned.
    if (bytes.empty()) {
        DelayCallAction::Instance()->NextFrame([=] { callback(false, nullptr); });
        return;
    }
    Send({url, "POST", std::move(headers), std::move(bytes)},
         [=](const Response& response) { callback(response.Ok(), &response); });
}

void HttpRequest::GetKestrumTime(Delegate<int32_t> callback) {
    // The trusted clock asks the same page. Of two requests of one address the later would end the other.
    Get(Addresses::Current().maker + "/api/time_json.php?for=cloud", [=](bool, const Response* response) {
        // Get passes null exactly when the request failed, so the unused flag would say nothing
        // more.
        callback(response ? int32_t(TimeFromJson(response->body, "time")) : 0);
    });
}

}  // namespace K_SDK
