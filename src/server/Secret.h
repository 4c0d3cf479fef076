#pragma once

#include <string>

#include "engine/base/HashOf.h"

namespace server {

using engine::HashOf;

/// A random text that nobody can guess: 64 letters from 0 to f.
std::string NewSecret();

}  // namespace server
