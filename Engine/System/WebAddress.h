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

    /// The address that a link on a page leads to; the link itself when it is a whole address.
    static std::string Resolve(const std::string& page, const std::string& link);

    bool IsWeb() const { return scheme == "http" || scheme == "https"; }
    /// Whether it leads to this machine.
    bool IsLocal() const { return host == "localhost" || host == "[::1]" || host.starts_with("127."); }
};

}  // namespace Engine
