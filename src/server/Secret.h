#pragma once

#include <string>
#include <string_view>

namespace server {

/// A random text that nobody can guess: 64 letters from 0 to f.
std::string NewSecret();

/// What is kept of a secret. It tells whether a secret is the same one, and does not lead back to it.
std::string HashOf(std::string_view secret);

}  // namespace server
