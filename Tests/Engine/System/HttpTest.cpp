/*
 * Checks the Http client against a small server on this machine, and beside it Network and
 * Browser. A RawServer answers one connection after the other on its own thread with prepared
 * bytes. Fetch sends from the test's thread and runs Update until the answer is there. The server
 * notes a request before it answers, so a test can read LastRequest as soon as Fetch returns an
 * answer.
 */
#include "Engine/System/Http.h"

#include <gtest/gtest.h>

#include <map>
#include <mutex>
#include <thread>

#include "Engine/System/Browser.h"
#include "Engine/System/Network.h"
#include "Tests/Engine/System/Fetch.h"
#include "Tests/Engine/System/LoopbackSocket.h"

using namespace Engine;

namespace {

/// Answers each request with the text set for its path, byte for byte. Silent on a path without one.
class RawServer {
public:
    using Answers = std::map<std::string, std::string>;

    explicit RawServer(Answers given) : answers(std::move(given)) {
        // Listening starts before the thread does, so a connection made right after construction
        // waits in the queue instead of being refused.
        listen(socket.handle, 8);
        serving = std::thread([this] { Serve(); });
    }
    ~RawServer() {
        // Wakes the blocked accept with an error, which ends Serve; without it join would wait for
        // ever. The socket itself is closed later, when the members are destroyed.
        shutdown(socket.handle, SHUT_RDWR);
        serving.join();
        for (const int silent : open) close(silent);
    }

    std::string Url(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(socket.port) + path;
    }
    std::string LastRequest() const {
        const std::lock_guard lock(mutex);
        return last;
    }

private:
    void Serve() {
        for (int client; (client = accept(socket.handle, nullptr, nullptr)) >= 0;) {
            char buffer[4096];
            // Reads once per connection, so a request has to fit into 4096 bytes and arrive in one
            // piece.
            const ssize_t length = recv(client, buffer, sizeof buffer, 0);
            // A failed recv gives -1 and counts as an empty request.
            const std::string request(buffer, static_cast<size_t>(std::max<ssize_t>(length, 0)));
            // The path lies between the first two spaces: "GET /gone HTTP/1.1" gives "/gone".
            // Without a space npos + 1 wraps to 0, and the whole request is looked up.
            const size_t path = request.find(' ') + 1;
            const auto answer = answers.find(request.substr(path, request.find(' ', path) - path));
            {
                const std::lock_guard lock(mutex);
                last = request;
            }
            if (answer == answers.end()) {
                // Closing would end the request with an error at once; left open, it has to run
                // into its timeout.
                open.push_back(client);
                continue;
            }
            send(client, answer->second.data(), answer->second.size(), MSG_NOSIGNAL);
            close(client);
        }
    }

    Answers answers;
    LoopbackSocket socket{SOCK_STREAM};
    mutable std::mutex mutex;
    std::string last;
    // Filled by the server thread and read by the destructor only after join, so it needs no lock.
    std::vector<int> open;
    std::thread serving;
};

}  // namespace

TEST(Http, SendsExactlyTheGivenHeadersInOrder) {
    const RawServer server(
        RawServer::Answers{{"/check", "HTTP/1.1 200 OK\r\nX-One:  a b \r\nContent-Length: 2\r\n\r\nok"}});
    const Http::Response answer = Fetch({.url = server.Url("/check"),
                                         .method = "POST",
                                         .headers = {{"timestamps", "1"}, {"appId", "x"}, {"empty", ""}},
                                         .body = "{\"data\":1}"});
    EXPECT_TRUE(answer.Ok()) << answer.error;
    EXPECT_EQ(answer.status, 200);
    EXPECT_EQ(answer.body, "ok");
    // Names are found regardless of case, and the spaces around the value in "  a b " are dropped.
    EXPECT_EQ(answer.Header("x-one"), "a b");
    const std::string host = server.Url("").substr(7);
    // Compared as a whole, so an added header such as User-Agent or a changed order fails. An
    // empty value is still sent, as "empty:".
    EXPECT_EQ(server.LastRequest(),
              "POST /check HTTP/1.1\r\nHost: " + host +
                  "\r\ntimestamps: 1\r\nappId: x\r\nempty:\r\nContent-Length: 10\r\n\r\n"
                  "{\"data\":1}");
    // Without a method and a body the request becomes a GET with no Content-Length.
    Fetch({.url = server.Url("/check")});
    EXPECT_EQ(server.LastRequest(), "GET /check HTTP/1.1\r\nHost: " + host + "\r\n\r\n");
}

TEST(Http, ReportsWhatWentWrongAndKeepsTheText) {
    const RawServer server(
        {{"/gone", "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone"},
         {"/cut", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\ncut"},
         {"/trick", "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n"},
         {"/circle", "HTTP/1.1 302 Found\r\nLocation: /circle\r\nContent-Length: 0\r\n\r\n"}});
    const Http::Response gone = Fetch({.url = server.Url("/gone")});
    EXPECT_EQ(gone.status, 404);
    EXPECT_EQ(gone.body, "gone");
    // /cut promises 9 bytes and sends 3, /trick redirects to a local file and /circle to itself.
    // The last request has a line break in a header value, which would smuggle in a header of its
    // own.
    for (const Http::Request& request : {
             Http::Request{.url = server.Url("/gone")},
             Http::Request{.url = server.Url("/cut")},
             Http::Request{.url = server.Url("/trick")},
             Http::Request{.url = server.Url("/circle")},
             Http::Request{.url = server.Url("/silence"), .timeout = 0.05},
             Http::Request{.url = "file:///etc/passwd"},
             Http::Request{.url = "nonsense"},
             Http::Request{.url = "http://127.0.0.1:1/"},
             Http::Request{.url = server.Url("/gone"), .headers = {{"a", "b\r\nInjected: c"}}},
         }) {
        EXPECT_FALSE(Fetch(request).Ok()) << request.url;
    }
}

TEST(Http, AnAbortedRequestNeverReports) {
    const RawServer server(RawServer::Answers{{"/", "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"}});
    const Http::Id silent = Http::Send({.url = server.Url("/")}, [](const auto&) { ADD_FAILURE(); });
    Http::Id other = 0;
    // A callback may abort a request that ended in the same frame, itself, and start a new one.
    Http::Id first = 0;
    // The callback captures first by reference, because the id is known only when Send has
    // returned. That works since callbacks run later, during Update.
    first = Http::Send({.url = "nonsense"}, [&](const auto&) {
        Http::Abort(first);
        Http::Abort(other);
        // A null callback is allowed for a request whose answer nobody wants.
        Http::Send({.url = "nonsense"}, nullptr);
    });
    other = Http::Send({.url = "nonsense"}, [](const auto&) { ADD_FAILURE(); });
    Http::Abort(silent);
    // Runs the frames in which the aborted requests would report, so their ADD_FAILURE gets its
    // chance.
    EXPECT_TRUE(Fetch({.url = server.Url("/")}).Ok());
    EXPECT_EQ(Http::Progress(silent), 0);
}

TEST(Network, ThisMachineIsAlwaysInReach) {
    // No server is started here: being in reach does not mean that something answers on the port.
    EXPECT_TRUE(Network::CanReach("http://127.0.0.1:8080/api"));
    EXPECT_TRUE(Network::CanReach("https://localhost"));
    EXPECT_FALSE(Network::CanReach("nonsense"));
}

TEST(Browser, OpensOnlyWebAndStoreAddresses) {
    std::vector<std::string> opened;
    Browser::SetOpener([&](const std::string& url) {
        opened.push_back(url);
        return true;
    });
    // Characters that mean something to a shell do not make a web address refused.
    EXPECT_TRUE(Browser::Open("https://example.org/?a=$(b)"));
    EXPECT_TRUE(Browser::Open("market://details?id=game"));
    for (const char* url : {"file:///etc/passwd", "javascript:alert(1)", "--help", "", "/bin/sh"}) {
        EXPECT_FALSE(Browser::Open(url)) << url;
    }
    EXPECT_EQ(opened.size(), 2u);
    // The opener outlives this test and refers to the local opened, so it has to be taken out
    // before that vector goes.
    Browser::SetOpener(nullptr);
}
