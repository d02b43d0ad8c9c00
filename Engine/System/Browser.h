#pragma once
#include <functional>
#include <string>

namespace Engine::Browser {

/// Hands the address to the system, which shows it in the program meant for it. Only web addresses and
/// those of the app store; for all others it does nothing and returns false.
bool Open(const std::string& url);

/// Takes the addresses in place of the system, so that tests open no windows. Empty gives them back.
void SetOpener(std::function<bool(const std::string&)> opener);

}  // namespace Engine::Browser
