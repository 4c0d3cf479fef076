#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// The row above the board: what is wanted, what waits, what goes on. It knows none of these; features offer
/// their entries as `IHeaderEntries`.
class MergeGridHeaderWidget : public Component {
 public:
    /// Shows everything as it is now. Whoever has changed what it shows calls this.
    void NewRefresh();
    /// What a player who does nothing could tap next, or none.
    SceneObject* HintTarget() const { return nullptr; }

 private:
    BOOST_DESCRIBE_CLASS(MergeGridHeaderWidget, (Component), (), (), ())
};

}  // namespace game
