#pragma once

#include <string>

namespace engine {

/// Leaves the game for a web page, for a mail to somebody ("mailto:help@example.com") or for a game's page in
/// the store ("market://details?id=..."). No other address gets out; false for those, and when nothing on the
/// device opens it. A game without a window just logs the address. The focus goes, and comes back in any
/// case.
bool OpenInBrowser(const std::string& address);

}  // namespace engine
