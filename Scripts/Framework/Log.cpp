#include "Scripts/Framework/Log.h"

#include "Engine/Core/Log.h"

namespace Game {

using Engine::LogKind;
using Engine::WriteLog;

std::atomic<bool>& Log::Forced() {
    static std::atomic<bool> forced = false;
    return forced;
}

void Log::i(std::string_view message) {
    if (Forced()) WriteLog(LogKind::Info, message);
}

void Log::w(std::string_view message) {
    WriteLog(LogKind::Warning, message);
}

void Log::e(std::string_view message) {
    WriteLog(LogKind::Error, message);
}

bool Log::ForceOpenLog() {
    return Forced();
}

void Log::SetForceOpenLog(bool on) {
    Forced() = on;
}

void Log::report(std::string_view) {}

}  // namespace Game
