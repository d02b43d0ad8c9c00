#pragma once
#include <optional>
#include <string>

namespace Engine {

/// The parts of an address that decide what may be done with it.
struct WebAddress {
    std::string scheme;  ///< in lower case
    std::string host;

    /// Nothing when the text is no whole address.
    static std::optional<WebAddress> Parse(const std::string& url);

    bool IsWeb() const { return scheme == "http" || scheme == "https"; }
    /// Whether it leads to this machine.
    bool IsLocal() const { return host == "localhost" || host == "[::1]" || host.starts_with("127."); }
};

}  // namespace Engine
