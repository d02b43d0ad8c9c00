/*
 * Takes addresses apart and joins them with libcurl's URL parser; each call works on a fresh
 * handle that frees itself and copies the wanted part into a std::string.
 */
#include "Engine/System/WebAddress.h"

#include <curl/curl.h>

#include <memory>

namespace Engine {
namespace {

using Url = std::unique_ptr<CURLU, decltype(&curl_url_cleanup)>;

Url NewUrl() {
    return {curl_url(), curl_url_cleanup};
}

std::string Part(CURLU* url, CURLUPart part) {
    char* text = nullptr;
    // A part that the address lacks gives an empty string.
    if (curl_url_get(url, part, &text, 0) != CURLUE_OK) return "";
    std::string copy = text;
    curl_free(text);
    return copy;
}

}  // namespace

std::optional<WebAddress> WebAddress::Parse(const std::string& url) {
    const Url parts = NewUrl();
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK)
        return std::nullopt;
    return WebAddress{Part(parts.get(), CURLUPART_SCHEME), Part(parts.get(), CURLUPART_HOST)};
}

std::string WebAddress::Resolve(const std::string& page, const std::string& link) {
    const Url parts = NewUrl();
    // The order matters: libcurl resolves a relative link against what the handle already holds,
    // so a page ending in /c/d and the link e give /c/e.
    for (const std::string& step : {page, link})
        curl_url_set(parts.get(), CURLUPART_URL, step.c_str(), CURLU_NON_SUPPORT_SCHEME);
    return Part(parts.get(), CURLUPART_URL);
}

}  // namespace Engine
