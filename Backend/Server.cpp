#include "Backend/Server.h"

#include <httplib.h>

#include <cmath>
#include <ctime>

#include "Backend/Holidays.h"
#include "Backend/Pages.h"
#include "Engine/Core/Json.h"
#include "Engine/System/Ciphers.h"
#include "Engine/System/SystemClock.h"
#include "Engine/System/WorkerPool.h"

namespace Backend {
namespace {

using namespace Engine;

constexpr const char* Json = "application/json;charset=utf-8";
constexpr const char* Text = "text/plain;charset=utf-8";
constexpr const char* Html = "text/html;charset=utf-8";

constexpr size_t MostRequests = 1000;
constexpr size_t LargestUpload = 16 << 20;

/// Lets every connection have its own thread, so that one that hangs holds up no other.
class Workers : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> job) override { pool->Run(std::move(job)); }
    void shutdown() override { pool.reset(); }

private:
    std::unique_ptr<WorkerPool> pool = std::make_unique<WorkerPool>();
};

struct Calendar {
    std::vector<std::string> holiday, notrestday;
    DESCRIBE(Calendar, Plain, holiday, notrestday)
};

struct GiftReply {
    std::string propType;
    int num = 0;
    std::string status;
    DESCRIBE(GiftReply, Plain, propType, num, status)
};

/// What the ad layer reads as its weights: one network, shown at most twice in a row.
constexpr const char* AdWeights =
    R"({"cn":{"key":["A_GDT"],"value":[1]},"other":{"key":["A_GDT"],"value":[1]},"oneAdPlayMaxCount":2,)"
    R"("InterstitialAdTime":240,"InterstitialAd":{"cn":{"key":["A_GDT"],"value":[1]},)"
    R"("other":{"key":["A_GDT"],"value":[1]},"oneAdPlayMaxCount":2,"InterstitialAdTime":240}})";

template <class T>
std::string Compact(const T& value) {
    return WriteJson(value, {.indent = 0});
}

/// The status that refuses a body of unknown size; 0 for none. The library counts a body only by the length
/// that it announces, and any other could fill the memory.
int RefusalOfBody(const httplib::Request& request) {
    const bool hasNone = request.method == "GET" || request.method == "HEAD";
    if (request.has_header("Transfer-Encoding") || (!hasNone && !request.has_header("Content-Length")))
        return 411;
    return request.has_header("Content-Encoding") ? 415 : 0;
}

}  // namespace

struct Server::Exchange {
    const httplib::Request& request;
    httplib::Response& response;

    void Answer(const std::string& body, const char* type = Json) { response.set_content(body, type); }
};

Server::Server(Options options)
    : settings(std::move(options.settings)),
      storage(options.folder),
      tables(options.folder / "tables"),
      spentGifts(options.folder / "spent-gifts.json"),
      port(options.port),
      timeServer([this] {
          const std::lock_guard lock(mutex);
          return Now();
      }) {}

Server::~Server() {
    Stop();
}

void Server::Start() {
    if (web) return;
    web = std::make_unique<httplib::Server>();
    web->new_task_queue = [] { return new Workers; };
    web->set_keep_alive_max_count(1);
    web->set_payload_max_length(LargestUpload);
    AddRoutes();

    const bool bound =
        port == 0 ? (port = web->bind_to_any_port("127.0.0.1")) > 0 : web->bind_to_port("127.0.0.1", port);
    if (!bound) {
        web.reset();
        throw std::runtime_error("port " + std::to_string(port) + " is taken");
    }
    stopping = false;
    listening = std::thread([this] { web->listen_after_bind(); });
    while (!web->is_running()) std::this_thread::yield();
}

void Server::Stop() {
    if (!web) return;
    {
        const std::lock_guard lock(mutex);
        stopping = true;
    }
    faultsChanged.notify_all();
    web->stop();
    listening.join();
    web.reset();
}

std::string Server::Url() const {
    return "http://127.0.0.1:" + std::to_string(port);
}

void Server::Change(const std::function<void(Settings&)>& change) {
    const std::lock_guard lock(mutex);
    change(settings);
}

void Server::SetFault(const std::string& path, Fault fault) {
    {
        const std::lock_guard lock(mutex);
        faults[path] = fault;
    }
    faultsChanged.notify_all();
}

std::vector<std::string> Server::Requests() const {
    const std::lock_guard lock(mutex);
    return {requests.begin(), requests.end()};
}

std::vector<PlayReport> Server::PlayReports() const {
    const std::lock_guard lock(mutex);
    return {relay.Reports().begin(), relay.Reports().end()};
}

double Server::Now() const {
    return SystemClock::Wall() + double(settings.clockAhead);
}

std::string Server::Today() const {
    // The services live in China, which has one time without summer time.
    const std::time_t there = static_cast<std::time_t>(Now()) + 8 * 3600;
    std::tm date{};
    gmtime_r(&there, &date);
    char text[16];
    std::strftime(text, sizeof text, "%Y%m%d", &date);
    return text;
}

/// Fails as the address is set to, and tells whether it did.
bool Server::Fail(Exchange& exchange) {
    std::unique_lock lock(mutex);
    const auto current = [&] {
        for (const auto& [path, fault] : faults)
            if (fault != Fault::None && exchange.request.path.starts_with(path)) return fault;
        return Fault::None;
    };
    faultsChanged.wait(lock, [&] { return stopping || current() != Fault::Hang; });
    switch (current()) {
        case Fault::None:
            return false;
        case Fault::Error:
            // Readable all the same: nobody may take it for an answer.
            exchange.Answer(R"({"error": "internal"})");
            exchange.response.status = 500;
            return true;
        case Fault::BadBody:
            exchange.Answer("<html>404</ht");
            return true;
        case Fault::Refuse:
        case Fault::Hang:
            // Announces a text and breaks off before it. Who asks for the head alone misses none.
            exchange.response.status = 503;
            exchange.response.set_content_provider(1, Text,
                                                   [](size_t, size_t, httplib::DataSink&) { return false; });
            return true;
    }
    return false;
}

void Server::AddAnswer(const char* method, const char* path, std::function<void(Exchange&)> answer) {
    const auto handle = [this, answer = std::move(answer)](const httplib::Request& request,
                                                           httplib::Response& response) {
        Exchange exchange{request, response};
        const std::lock_guard lock(mutex);
        answer(exchange);
    };
    const std::string_view name = method;
    if (name == "GET") web->Get(path, handle);
    if (name == "POST") web->Post(path, handle);
    if (name == "PUT") web->Put(path, handle);
}

void Server::AddRoutes() {
    web->set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
        {
            const std::lock_guard lock(mutex);
            requests.push_back(request.method + " " + request.path);
            if (requests.size() > MostRequests) requests.pop_front();
        }
        using enum httplib::Server::HandlerResponse;
        if (const int refusal = RefusalOfBody(request)) {
            response.status = refusal;
            return Handled;
        }
        Exchange exchange{request, response};
        return Fail(exchange) ? Handled : Unhandled;
    });

    AddTimePages();
    AddAnswer("GET", "/api/vella_getversion_(tt|vud|ios)\\.php",
              [this](Exchange& it) { it.Answer(Compact(settings.version)); });
    AddAnswer("GET", "/api/getHolidayDate\\.php", [this](Exchange& it) { it.Answer(Holidays()); });

    AddAnswer("POST", "(/idcard|/test)/authentication/check(/.*)?",
              [this](Exchange& it) { it.Answer(relay.Check(it.request, settings, Today())); });
    AddAnswer("GET", "(/idcard|/test)/authentication/query(/.*)?",
              [this](Exchange& it) { it.Answer(relay.Query(it.request, settings)); });
    AddAnswer("POST", "(/behavior|/test)/collection/loginout(/.*)?",
              [this](Exchange& it) { it.Answer(relay.Report(it.request, settings)); });

    const auto seconds = [this] { return int64_t(Now()); };
    AddAnswer("POST", "/cos/tmpkey", [this, seconds](Exchange& it) {
        it.Answer(storage.IssueCredential(it.request, settings, seconds()));
    });
    const auto serveObject = [this, seconds](Exchange& it) {
        storage.Serve(it.request, it.response, seconds());
    };
    AddAnswer("GET", "/obj/.+", serveObject);
    AddAnswer("PUT", "/obj/.+", serveObject);

    AddAnswer("GET", "(/.*)?/ruruzoroduriza\\.php", [this](Exchange& it) {
        it.Answer(Ciphers::ToBase64(ExchangeGift(it.request.get_param_value("gameid"))), Text);
    });
    AddAnswer("GET", "/WebTest/vellacst//?configfiles\\.json",
              [this](Exchange& it) { it.Answer(tables.Index()); });
    AddAnswer("GET", "/WebTest/vellacst/(.+)", [this](Exchange& it) {
        const std::optional<std::string> table = tables.Read(it.request.matches[1]);
        table ? it.Answer(*table) : void(it.response.status = 404);
    });
    AddAnswer("GET", "/adsdkconfig\\.json", [](Exchange& it) { it.Answer(AdWeights); });
    for (const auto& [name, page] : Pages)
        AddAnswer("GET", name, [page = page](Exchange& it) { it.Answer(std::string(page), Html); });
}

/// Six pages that each tell the time in their own way, some in thousandths of a second.
void Server::AddTimePages() {
    struct Page {
        const char *path, *before;
        bool precise;
        const char *after, *type;
    };
    static constexpr Page TimePages[] = {
        {"/time/shop", R"({"serverTime":)", true, "}", Json},
        {"/time/video", R"(<?xml version="1.0" encoding="utf-8"?><root><t>)", false, "</t></root>",
         "text/xml"},
        {"/time/market", R"({"currentTime":)", true, "}", Json},
        {"/time/gateway", R"({"api":"time","data":{"t":")", true, R"("}})", Json},
        {"/time/observatory", "0=", true, "", Text},
        {"/api/time_json\\.php", R"({"time":)", false, "}", Json},
    };
    for (const Page& page : TimePages) {
        AddAnswer("GET", page.path, [this, &page](Exchange& it) {
            const double time = page.precise ? Now() * 1000 : Now();
            it.Answer(page.before + std::to_string(int64_t(time)) + page.after, page.type);
        });
    }
}

std::string Server::Holidays() const {
    Calendar calendar{PublicHolidays(std::stoi(Today().substr(0, 4))), settings.workingWeekends};
    calendar.holiday.insert(calendar.holiday.end(), settings.extraHolidays.begin(),
                            settings.extraHolidays.end());
    return Compact(calendar);
}

/// A code pays once; unknown and spent ones are refused.
std::string Server::ExchangeGift(const std::string& code) {
    const std::string refusal = Compact(GiftReply{"golds", 0, "-1"});
    const auto gift = settings.gifts.find(code);
    if (gift == settings.gifts.end() || spentGifts.Find(code)) return refusal;
    if (!spentGifts.Set(code, "spent")) {
        spentGifts.Remove(code);  // it has not paid, and may when the disk has room again
        return refusal;
    }
    return Compact(GiftReply{gift->second.propType, gift->second.num, "1"});
}

}  // namespace Backend
