#pragma once

#include <string>

namespace game {

/// Knows whether the player is being shown something, for those who then keep quiet: the board brings no
/// surprises and no hints, nobody begins to talk, and the park leads nowhere else.
class ITutorial {
 public:
    virtual ~ITutorial() = default;

    virtual bool TutorialCurrentlyActive() const = 0;
    /// That one, by its identifier.
    virtual bool IsTutorialActive(const std::string& identifier) const = 0;
};

}  // namespace game
