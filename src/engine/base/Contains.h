#pragma once

#include <algorithm>

namespace engine {

/// Whether a list holds that value.
bool Contains(const auto& list, const auto& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

}  // namespace engine
