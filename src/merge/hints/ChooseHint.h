#pragma once

#include <optional>

#include "engine/base/Vector.h"
#include "merge/objects/BaseMergeObject.h"

namespace game {

class INeededObjects;
class MergeGridService;

/// What a player who does nothing could do next on the board.
struct Hint {
    Shared<BaseMergeObject> Object;   // to be tapped, or moved; none when there is nothing to do
    Shared<BaseMergeObject> Partner;  // merges with it
    bool IsForStorage = false;
};

/// Looks for a thing to collect, two to merge, one to put aside when the board is full, and a source to tap,
/// in this order. `energy` is what the player can spend on sources, `storage` the place of the world where
/// things can be put aside, if they can.
Hint ChooseHint(const MergeGridService& board, const INeededObjects& needed, std::int32_t energy,
                std::optional<Vector3> storage);

}  // namespace game
