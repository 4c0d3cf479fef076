#pragma once

#include "engine/base/Signal.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// Whether somebody asks for things of a kind. They are `Ready` when all that one of them asks for lies
/// there.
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

}  // namespace game
