#pragma once

#include <string>

namespace engine {

/// Shows a web page in the player's browser. Only http and https addresses get there; false for any other,
/// and when there is no browser. A game without a window just logs the address. The focus goes and comes back
/// in any case.
bool OpenInBrowser(const std::string& address);

}  // namespace engine
