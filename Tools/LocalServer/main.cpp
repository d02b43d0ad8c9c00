/*
 * Runs the backend as a program of its own. main blocks the ending signals, reads the options,
 * starts the server, prints where it listens and then sleeps until a signal comes. Bad options and
 * failures while starting arrive as exceptions in one handler, which prints the text and returns
 * 1.
 */
#include <csignal>
#include <cstdio>
#include <exception>
#include <string>

#include "Backend/Server.h"
#include "Engine/Core/Json.h"
#include "Engine/System/Files.h"

namespace {

constexpr const char* Help =
    "local_server [--port N] [--folder DIR] [--settings FILE]\n"
    "Runs the game's web services on this machine until it is interrupted.\n"
    "  --port      8080 when not given; 0 takes a free one\n"
    "  --folder    where saves, spent gift codes and tables/ lie; local_server/ when not given\n"
    "  --settings  a JSON file with any of the fields of Backend/Settings.h\n";

Backend::Settings ReadSettings(const std::string& file) {
    Backend::Settings settings;
    // This text stands if the file can't be read. ReadJson gets its address so that a failure
    // there can report its own reason.
    std::string fault = "no such file";
    const std::optional<std::string> text = Engine::Files::Read(file);
    if (!text || !Engine::ReadJson(*text, settings, &fault)) throw std::runtime_error(file + ": " + fault);
    return settings;
}

// Words are taken in pairs of name and value, and a name given twice keeps the later value. A name
// without a value, or an unknown one, throws the help text, which main prints.
Backend::Server::Options ReadOptions(int count, char** words) {
    Backend::Server::Options options{.folder = "local_server", .port = 8080};
    for (int i = 1; i < count; i += 2) {
        const std::string name = words[i], value = i + 1 < count ? words[i + 1] : "";
        if (value.empty()) throw std::runtime_error(Help);
        // A port that is not a number makes stoi throw, which ends in main's handler too.
        if (name == "--port")
            options.port = std::stoi(value);
        else if (name == "--folder")
            options.folder = value;
        else if (name == "--settings")
            options.settings = ReadSettings(value);
        else
            throw std::runtime_error(Help);
    }
    return options;
}

}  // namespace

int main(int count, char** words) try {
    // Blocked before any thread starts, so that only the wait below gets them.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    // Threads started later inherit this mask. Without it a signal could end the process at once,
    // and sigwait requires its signals to be blocked.
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    Backend::Server server(ReadOptions(count, words));
    server.Start();
    std::printf("%s, network time on port %d\n", server.Url().c_str(), server.TimePort());
    // Output to a pipe is buffered, and the program now waits without printing more. Unflushed,
    // the line with the address would not reach a reader who needs the port, above all when a free
    // one was asked for.
    std::fflush(stdout);
    int signal = 0;
    // Returning afterwards, instead of dying from the signal, lets the server's destructor run.
    sigwait(&ends, &signal);
    return 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}
