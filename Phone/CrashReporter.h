#pragma once
#include <filesystem>

namespace Phone::CrashReporter {

/// From now on, a crash of the program leaves a file in the folder that says where it happened.
void Install(const std::filesystem::path& folder);

/// Makes the program crash, to see that the reporter works.
[[noreturn]] void Crash();

}  // namespace Phone::CrashReporter
