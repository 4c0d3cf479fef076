#pragma once

#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// Knows which things of the board the player has been asked for: nobody should merge them away.
class INeededObjects {
 public:
    virtual ~INeededObjects() = default;

    virtual bool IsNeeded(const MergeObjectTemplate& kind) const = 0;
};

/// Knows whether the player is being shown something. The board then brings no surprises, and no hints.
class ITutorial {
 public:
    virtual ~ITutorial() = default;

    virtual bool TutorialCurrentlyActive() const = 0;
};

}  // namespace game
