/*
 * Runs web requests through one libcurl multi handle that a single Client owns. Send prepares a
 * Transfer and puts it among the running ones, or straight among the ended ones when it can't be
 * sent. Update lets libcurl work without blocking; its callbacks fill the response, End moves
 * finished transfers over, and then their onDone is called. Nothing moves between calls of Update,
 * and there is no locking, so all calls belong on one thread.
 */
#include "Engine/System/Http.h"

#include <curl/curl.h>
#include <strings.h>

#include <algorithm>
#include <deque>
#include <memory>
#include <optional>

#include "Engine/Core/Log.h"
#include "Engine/System/WebAddress.h"

namespace Engine::Http {
namespace {

constexpr size_t LongestBody = 256 << 20;
constexpr long MostRedirects = 10;

struct CurlDeleter {
    void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

/// A running request with all that its connection reads from and writes to.
struct Transfer {
    Id id = 0;
    // libcurl keeps pointers to the body in here, to the header list and to complaint. The
    // transfer must therefore stay at one address while it runs, which is why the queues hold
    // unique_ptrs.
    Request request;
    Done onDone;
    Response response;
    std::unique_ptr<CURL, CurlDeleter> handle{curl_easy_init()};
    std::unique_ptr<curl_slist, CurlDeleter> headers;
    char complaint[CURL_ERROR_SIZE] = "";
};

class Client {
public:
    Client() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
    }

    ~Client() {
        // Each handle must leave the multi handle before it is cleaned up, and the multi handle
        // goes after them.
        for (const auto& transfer : running) curl_multi_remove_handle(multi, transfer->handle.get());
        running.clear();
        curl_multi_cleanup(multi);
        curl_global_cleanup();
    }

    Id Send(Request request, Done onDone) {
        auto transfer = std::make_unique<Transfer>();
        transfer->id = ++lastId;
        transfer->request = std::move(request);
        transfer->onDone = std::move(onDone);
        if (Prepare(*transfer)) {
            curl_multi_add_handle(multi, transfer->handle.get());
            running.push_back(std::move(transfer));
        } else {
            // Waits for the next Update, so that onDone never runs inside Send.
            ended.push_back(std::move(transfer));
        }
        return lastId;
    }

    void Abort(Id id) {
        const auto isMeant = [id](const auto& transfer) { return transfer->id == id; };
        if (const Transfer* transfer = Find(id)) curl_multi_remove_handle(multi, transfer->handle.get());
        std::erase_if(running, isMeant);
        std::erase_if(ended, isMeant);
    }

    const Transfer* Find(Id id) const {
        for (const auto& transfer : running)
            if (transfer->id == id) return transfer.get();
        return nullptr;
    }

    void Update() {
        int left = 0;
        if (!running.empty()) curl_multi_perform(multi, &left);
        // A message is void once its handle is removed, which End does, so End gets both values as
        // arguments.
        while (const CURLMsg* message = curl_multi_info_read(multi, &left))
            if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
        // Only those that have ended by now: what a callback starts reports next time.
        for (size_t due = ended.size(); due > 0 && !ended.empty(); --due) {
            // Taken out of the queue before the call: the callback may Abort this very id, or
            // others, which is also why ended can run empty before due does.
            const std::unique_ptr<Transfer> transfer = std::move(ended.front());
            ended.pop_front();
            if (transfer->onDone)
                Guard("the answer to a web request", [&] { transfer->onDone(transfer->response); });
        }
    }

private:
    static bool Prepare(Transfer& transfer);
    void End(CURL* handle, CURLcode result);

    CURLM* multi;
    Id lastId = 0;
    std::vector<std::unique_ptr<Transfer>> running;
    std::deque<std::unique_ptr<Transfer>> ended;
};

// Returning less than count makes libcurl stop with a write error, so a body above 256 MiB ends as
// a failed request.
size_t TakeBody(const char* bytes, size_t, size_t count, void* to) {
    std::string& body = static_cast<Transfer*>(to)->response.body;
    if (body.size() + count > LongestBody) return 0;
    body.append(bytes, count);
    return count;
}

size_t TakeHeader(const char* bytes, size_t, size_t count, void* to) {
    Headers& headers = static_cast<Transfer*>(to)->response.headers;
    const std::string_view line(bytes, count);
    if (line.starts_with("HTTP/")) headers.clear();  // an answer after a redirect starts anew
    const size_t colon = line.find(':');
    if (colon == line.npos) return count;
    // "Content-Type: text/html\r\n" has its colon at 12, first is 14 and last 23, which leaves 9
    // characters. With only the line end after the colon, last isn't beyond first and the value is
    // empty.
    const size_t first = std::min(line.find_first_not_of(" \t", colon + 1), count);
    const size_t last = line.find_last_not_of(" \t\r\n") + 1;
    headers.emplace_back(line.substr(0, colon), line.substr(first, last > first ? last - first : 0));
    return count;
}

// A line break would begin another header, and a zero would cut the text short in c_str(). The
// length 3 is given because the literal holds a zero itself.
bool IsOneLine(std::string_view text) {
    return text.find_first_of(std::string_view("\r\n\0", 3)) == text.npos;
}

void AddHeader(Transfer& transfer, const std::string& line) {
    // This returns the same head unless the list was empty. Without the release, reset would free
    // the very list it is to keep.
    curl_slist* list = curl_slist_append(transfer.headers.get(), line.c_str());
    (void)transfer.headers.release();
    transfer.headers.reset(list);
}

bool AddHeaders(Transfer& transfer) {
    for (const auto& [name, value] : transfer.request.headers) {
        if (name.empty() || !IsOneLine(name) || !IsOneLine(value)) return false;
        // "Name;" tells libcurl to send a header without a value; "Name:" would remove it.
        AddHeader(transfer, value.empty() ? name + ";" : name + ": " + value);
    }
    // The library leaves out its own headers that are named here without a value.
    for (const char* own : {"Accept:", "Expect:", "Content-Type:"}) AddHeader(transfer, own);
    return true;
}

/// Sets the connection up, or notes why it can't be.
bool Client::Prepare(Transfer& transfer) {
    const Request& request = transfer.request;
    const std::optional<WebAddress> address = WebAddress::Parse(request.url);
    if (!address || !address->IsWeb()) {
        transfer.response.error = "not a web address: " + request.url;
        return false;
    }
    if (!AddHeaders(transfer)) {
        transfer.response.error = "a header can't be sent";
        return false;
    }

    CURL* handle = transfer.handle.get();
    const auto set = [handle](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_HTTPHEADER, transfer.headers.get());
    set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TCP_KEEPALIVE, 1L);
    set(CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, MostRedirects);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, address->scheme == "https" ? "https" : "http,https");
    // An empty text turns off proxies, also those named in the environment.
    if (address->IsLocal()) set(CURLOPT_PROXY, "");
    // PUT, or GET with a body, goes out as a POST whose method name is replaced. POST itself isn't
    // named, since a named method would also be kept after a redirect.
    if (request.method == "HEAD") {
        set(CURLOPT_NOBODY, 1L);
    } else if (request.method != "GET" || !request.body.empty()) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.c_str());
        if (request.method != "POST") set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    set(CURLOPT_ERRORBUFFER, transfer.complaint);
    set(CURLOPT_WRITEFUNCTION, TakeBody);
    set(CURLOPT_WRITEDATA, &transfer);
    set(CURLOPT_HEADERFUNCTION, TakeHeader);
    set(CURLOPT_HEADERDATA, &transfer);
    return true;
}

void Client::End(CURL* handle, CURLcode result) {
    const auto found = std::find_if(running.begin(), running.end(), [handle](const auto& transfer) {
        return transfer->handle.get() == handle;
    });
    std::unique_ptr<Transfer> transfer = std::move(*found);
    running.erase(found);

    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    curl_multi_remove_handle(multi, handle);
    transfer->response.status = int(status);
    // A 404 keeps its body but counts as failed. The text in complaint is more exact than the
    // general one, but may be empty.
    if (result != CURLE_OK)
        transfer->response.error = *transfer->complaint ? transfer->complaint : curl_easy_strerror(result);
    else if (status >= 400)
        transfer->response.error = "the server answered with status " + std::to_string(status);
    ended.push_back(std::move(transfer));
}

Client& TheClient() {
    static Client client;
    return client;
}

}  // namespace

std::string_view Response::Header(std::string_view name) const {
    // Without comparing lengths, "Content" would match "Content-Type". The view points into this
    // response.
    for (const auto& [key, value] : headers)
        if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return value;
    return {};
}

Id Send(Request request, Done onDone) {
    return TheClient().Send(std::move(request), std::move(onDone));
}

void Abort(Id id) {
    TheClient().Abort(id);
}

float Progress(Id id) {
    const Transfer* transfer = TheClient().Find(id);
    if (!transfer) return 0;
    curl_off_t length = 0;
    // libcurl gives -1 while the length is unknown. 50 of 200 bytes give 0.25.
    curl_easy_getinfo(transfer->handle.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length > 0 ? float(transfer->response.body.size()) / float(length) : 0;
}

void Update() {
    TheClient().Update();
}

Requests::~Requests() {
    // Ids of requests that are over are still here; aborting them does nothing, as no id is given
    // twice.
    for (const Id id : ids) Abort(id);
}

void Requests::Send(Request request, Done onDone) {
    ids.push_back(Http::Send(std::move(request), std::move(onDone)));
}

}  // namespace Engine::Http
