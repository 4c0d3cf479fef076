#pragma once

#include <cstdint>

namespace game {

/// How far the player has come, for those who know nothing else of the park:
/// `GetService<IParkLevel>().BeautifyLevel()`.
class IParkLevel {
 public:
    virtual ~IParkLevel() = default;

    /// From 1 on.
    virtual std::int32_t BeautifyLevel() const = 0;
};

}  // namespace game
