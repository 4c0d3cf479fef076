#pragma once

#include <string>
#include <string_view>

namespace game {

/// Makes a save unreadable at a glance, and, applied again, readable: it changes each UTF-16 unit of the
/// text. No protection, and not meant as one.
std::string Crypt(std::string_view text);

}  // namespace game
