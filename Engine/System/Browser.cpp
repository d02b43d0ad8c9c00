#include "Engine/System/Browser.h"

#include <SDL_misc.h>

#include "Engine/System/WebAddress.h"

namespace Engine::Browser {
namespace {

std::function<bool(const std::string&)>& TheOpener() {
    static std::function<bool(const std::string&)> opener;
    return opener;
}

}  // namespace

bool Open(const std::string& url) {
    const std::optional<WebAddress> address = WebAddress::Parse(url);
    if (!address || !(address->IsWeb() || address->scheme == "market")) return false;
    if (TheOpener()) return TheOpener()(url);
    // Starts the system's opener directly, with the address as its one argument: no shell reads it.
    return SDL_OpenURL(url.c_str()) == 0;
}

void SetOpener(std::function<bool(const std::string&)> opener) {
    TheOpener() = std::move(opener);
}

}  // namespace Engine::Browser
