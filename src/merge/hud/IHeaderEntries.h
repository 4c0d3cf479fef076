#pragma once

#include <cstdint>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Where an entry stands in the row above the board, from left to right. What comes first is also what a hint
/// points at first.
enum class HeaderPlace { Offer, Mission, Reward, Event, Ready, Quest, Waiting };

struct HeaderEntry {
    HeaderPlace Place = HeaderPlace::Quest;
    Ref<SceneObject> Object;
    /// For how many things. When there are more than before, the row brings the entry into view.
    std::int32_t WantsAttention = 0;
    /// The part of it that a player who does nothing could tap now, or none.
    Ref<SceneObject> Hint;
};

/// A feature that shows something in the row above the board. Services that implement it are asked at each
/// refresh; entries at the same place keep the order in which they are told. When something has changed they
/// call `MergeGridHeaderWidget::NewRefresh`. `./play HeaderRow` shows it.
class IHeaderEntries {
 public:
    virtual ~IHeaderEntries() = default;

    /// What is to be seen now. The feature makes its entries below the row and brings them up to date here.
    /// The row hides those that it does not hear of any more; the feature may use them again, or destroy
    /// them.
    virtual std::vector<HeaderEntry> HeaderEntries(SceneObject& row) = 0;
    /// Something of its is on the way. The row stays as it is until that is over.
    virtual bool HoldsHeader() const { return false; }
};

}  // namespace game
