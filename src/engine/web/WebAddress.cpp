#include "engine/web/WebAddress.h"

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

const char* UsualPort(bool isEncrypted) { return isEncrypted ? "443" : "80"; }

}  // namespace

WebAddress::WebAddress(std::string_view uri, std::string_view scheme) {
    CheckWebText(uri, '!');
    const std::size_t colons = uri.find("://");
    const std::string_view given = uri.substr(0, colons);
    IsEncrypted = given == std::string(scheme) + 's';
    if (colons == std::string_view::npos || (given != scheme && !IsEncrypted))
        throw std::invalid_argument("the address does not begin with " + std::string(scheme) + ":// or " +
                                    std::string(scheme) + "s://");
    uri.remove_prefix(colons + 3);
    uri = uri.substr(0, uri.find('#'));

    const std::size_t end = std::min(uri.find_first_of("/?"), uri.size());
    Host = uri.substr(0, end);
    Target = uri.substr(end);
    if (!Target.starts_with('/')) Target.insert(0, "/");
    Port = UsualPort(IsEncrypted);
    if (const std::size_t colon = Host.rfind(':'); colon != std::string::npos) {
        Port = Host.substr(colon + 1);
        Host.resize(colon);
    }
    if (Host.empty()) throw std::invalid_argument("the address names no server");
}

std::string WebAddress::HostAndPort() const {
    return Port == UsualPort(IsEncrypted) ? Host : Host + ":" + Port;
}

void CheckWebText(std::string_view text, char lowest) {
    for (char letter : text) {
        if ((letter >= 0 && letter < lowest) || letter == 127)
            throw std::invalid_argument("the request has a letter that belongs into no address or header");
    }
}

}  // namespace engine
