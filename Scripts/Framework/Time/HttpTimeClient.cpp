/*
 * Asks web pages for the time, one per call, in an order shuffled once per run. A page's number
 * selects both its address in UrlOf and its reading rule in Rules. The callback gets either a time
 * above 0 or a failure with a message; trying again is left to the caller.
 */
#include "Scripts/Framework/Time/HttpTimeClient.h"

#include <pugixml.hpp>
#include <vector>

#include "Engine/Core/Json.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Framework/Web/HttpRequest.h"

namespace K_SDK {
namespace {

// Ten digits are whole seconds at present, so 1700000000123 in milliseconds gives 1700000000.
// Anything shorter counts as no time.
int64_t FirstTenDigits(std::string_view text) {
    return text.size() < 10 ? 0 : Tools::Str2Int(text.substr(0, 10));
}

/// Seconds that a page has for its answer. Others are asked when it stays silent.
constexpr double Patience = 5;

int64_t TimeFromXml(std::string_view text) {
    pugi::xml_document page;
    page.load_buffer(text.data(), text.size());
    // Missing nodes yield empty text in pugixml, which ends as 0 like any text that is too short.
    return FirstTenDigits(page.child("root").child("t").text().get());
}

// Reads what stands between the first and second equals sign, or up to the end when there is no
// second.
int64_t TimeFromAssignment(std::string_view text) {
    size_t sign = text.find('=');
    if (sign == text.npos) return 0;
    text.remove_prefix(sign + 1);
    return FirstTenDigits(text.substr(0, text.find('=')));
}

using Rule = int64_t (*)(std::string_view text);
// The position is the page's number: the order must match timePages, and the last rule belongs to
// the maker's page. A new rule also needs its number in sortUrls.
constexpr Rule Rules[] = {
    [](std::string_view text) { return TimeFromJson(text, "serverTime"); },
    TimeFromXml,
    [](std::string_view text) { return TimeFromJson(text, "currentTime"); },
    [](std::string_view text) {
        std::map<std::string, std::map<std::string, std::string>> page;
        return Engine::ReadJson(text, page) ? FirstTenDigits(page["data"]["t"]) : 0;
    },
    TimeFromAssignment,
    [](std::string_view text) { return TimeFromJson(text, "time"); },
};

std::string UrlOf(size_t page) {
    auto& addresses = Addresses::Current();
    if (page + 1 == std::size(Rules)) return addresses.maker + "/api/time_json.php";
    return page < addresses.timePages.size() ? addresses.timePages[page] : "";
}

}  // namespace

int64_t TimeFromJson(std::string_view json, const char* key) {
    std::map<std::string, std::string> page;
    // A missing key gives an empty string here, and so 0.
    return Engine::ReadJson(json, page) ? FirstTenDigits(page[key]) : 0;
}

void HttpTimeClient::GetHttpTimeAsync(ReqTimeCallback callback) {
    static const std::vector<size_t> sortUrls = Tools::RandomSort(std::vector<size_t>{0, 1, 2, 3, 4, 5});
    static size_t index = 0;
    RequestTime(sortUrls[index], std::move(callback));
    index = (index + 1) % sortUrls.size();
}

void HttpTimeClient::RequestTime(size_t page, ReqTimeCallback callback) {
    std::string url = UrlOf(page);
    // A number that changes keeps old answers of caches away.
    if (url.find("{0}") != url.npos) url = Format(url, Random::Range(0, 10000));
    // Captures by value, because the answer may come after RequestTime has returned. A page that
    // answers without a readable time is reported as a failure too.
    auto read = [=](bool ok, const HttpRequest::Response* response) {
        int64_t time = ok ? ParseText(page, response->body) : 0;
        if (time > 0) return callback({time, url});
        callback({Format("==URL [ {0} ] Request Error! {1}", url, response->error), url});
    };
    HttpRequest::Request(url, read, Patience);
}

int64_t HttpTimeClient::ParseText(size_t page, std::string_view text) {
    // The number is not checked; it must be below the count of Rules.
    return Rules[page](text);
}

}  // namespace K_SDK
