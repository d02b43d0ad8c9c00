#pragma once
#include <string>
#include <vector>

#include "Engine/System/Http.h"
#include "Phone/Dialogs.h"

namespace Phone {

struct Device;

/// The phone's web view. It shows simple pages as text with links; anything else it offers to the browser.
class WebPages {
public:
    WebPages(const Device& device, Dialogs& dialogs) : device(device), dialogs(dialogs) {}

    /// Does nothing for what is no web address.
    void Open(const std::string& url);

private:
    void Show(int dialog, const std::string& url, const std::string& page);

    const Device& device;
    Dialogs& dialogs;
    Engine::Http::Requests requests;
};

}  // namespace Phone
