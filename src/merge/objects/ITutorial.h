#pragma once

#include <string>

namespace game {

/// Knows whether the player is being shown something. The board then brings no surprises, and no hints.
class ITutorial {
 public:
    virtual ~ITutorial() = default;

    virtual bool TutorialCurrentlyActive() const = 0;
    /// That one, by its identifier.
    virtual bool IsTutorialActive(const std::string& identifier) const = 0;
};

}  // namespace game
