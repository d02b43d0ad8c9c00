/*
 * Filters messages by build and by a stored switch before they go to the engine's log. The switch
 * is kept in an atomic flag, so writing a message doesn't read the preferences each time.
 */
#include "Scripts/Framework/Log.h"

#include "Engine/Core/Log.h"
#include "Scripts/Framework/BuildSetting.h"
#include "Scripts/Framework/Files/Storage.h"

namespace Game {

using Engine::LogKind;
using Engine::WriteLog;

namespace {
bool ReadForced() {
    return K_SDK::Storage::Preferences().GetInt("ForceOpenLog") > 0;
}
}  // namespace

std::atomic<bool>& Log::Forced() {
    // Read from the preferences at first use; later changes come through ForceOpenLog and
    // SetForceOpenLog.
    static std::atomic<bool> forced = ReadForced();
    return forced;
}

void Log::i(std::string_view message) {
    if (Kestrum::Core::BuildSetting::IsDB() || Forced()) WriteLog(LogKind::Info, message);
}

void Log::w(std::string_view message) {
    WriteLog(LogKind::Warning, message);
}

void Log::e(std::string_view message) {
    WriteLog(LogKind::Error, message);
}

void Log::report(std::string_view message) {
    if (Kestrum::Core::BuildSetting::IsDB()) e(message);
}

bool Log::ForceOpenLog() {
    return Forced() = ReadForced();
}

void Log::SetForceOpenLog(bool on) {
    K_SDK::Storage::Preferences().Set("ForceOpenLog", int64_t(on));
    Forced() = on;
}

}  // namespace Game
