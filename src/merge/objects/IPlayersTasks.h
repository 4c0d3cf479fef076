#pragma once

#include <string>

#include "engine/base/Signal.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// What somebody wants of a kind of thing: nothing, some of it, or what lies there, since all is there that
/// they have asked for.
enum class Demand { None, Wanted, Ready };

/// Knows which things of the board the player has been asked for: they bear a mark, and nobody is told to
/// merge them away.
class INeededObjects {
 public:
    virtual ~INeededObjects() = default;

    /// For some kinds the answer is another one now.
    Signal<> OnNeedsUpdated;
    virtual Demand DemandFor(const MergeObjectTemplate& kind) const = 0;

    bool IsNeeded(const MergeObjectTemplate& kind) const { return DemandFor(kind) != Demand::None; }
};

/// Knows whether the player is being shown something. The board then brings no surprises, and no hints.
class ITutorial {
 public:
    virtual ~ITutorial() = default;

    virtual bool TutorialCurrentlyActive() const = 0;
    /// That one, by its identifier.
    virtual bool IsTutorialActive(const std::string& identifier) const = 0;
};

}  // namespace game
