#include "Phone/CrashReporter.h"

#include <execinfo.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <ctime>
#include <string>

namespace Phone::CrashReporter {
namespace {

// Made beforehand: a crashing program can no longer be trusted with more than system calls. They stay for
// good, since it may also crash while it ends.
std::string &folderName = *new std::string, &fileName = *new std::string;

void Report(int signal) {
    mkdir(folderName.c_str(), 0700);
    const int file = open(fileName.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file >= 0) {
        void* places[64];
        backtrace_symbols_fd(places, backtrace(places, 64), file);
        close(file);
    }
    std::signal(signal, SIG_DFL);
    raise(signal);
}

}  // namespace

void Install(const std::filesystem::path& folder) {
    folderName = folder;
    fileName = folder / ("crash-" + std::to_string(std::time(nullptr)) + ".txt");
    void* first[1];
    backtrace(first, 1);  // loads what it needs now
    for (const int signal : {SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL}) std::signal(signal, Report);
}

void Crash() {
    std::abort();
}

}  // namespace Phone::CrashReporter
