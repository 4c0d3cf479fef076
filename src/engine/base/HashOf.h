#pragma once

#include <string>
#include <string_view>

namespace engine {

/// What is kept of a random secret, such as a token or a receipt. It tells whether a secret is the same one,
/// and does not lead back to it.
std::string HashOf(std::string_view secret);

}  // namespace engine
