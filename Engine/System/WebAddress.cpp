#include "Engine/System/WebAddress.h"

#include <curl/curl.h>

#include <memory>

namespace Engine {
namespace {

std::string Part(CURLU* url, CURLUPart part) {
    char* text = nullptr;
    if (curl_url_get(url, part, &text, 0) != CURLUE_OK) return "";
    std::string copy = text;
    curl_free(text);
    return copy;
}

}  // namespace

std::optional<WebAddress> WebAddress::Parse(const std::string& url) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK) {
        return std::nullopt;
    }
    return WebAddress{Part(parts.get(), CURLUPART_SCHEME), Part(parts.get(), CURLUPART_HOST)};
}

}  // namespace Engine
