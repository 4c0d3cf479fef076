#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A server's address, taken apart.
struct WebAddress {
    /// Throws a std::invalid_argument with the reason. The scheme is "http" or "ws"; an "s" behind it asks
    /// for encryption.
    WebAddress(std::string_view uri, std::string_view scheme);

    /// As the server wants to hear it, which leaves out the usual port.
    std::string HostAndPort() const;

    bool IsEncrypted;
    std::string Host, Port, Target;
};

/// A line break in a header would begin another one, which its author never meant. Throws a
/// std::invalid_argument for control letters, and for those before the lowest one.
void CheckWebText(std::string_view text, char lowest);

}  // namespace engine
