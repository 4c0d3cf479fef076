#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "merge/hud/IHeaderEntries.h"

namespace game {

/// The row above the board: what is wanted, what waits, what goes on. It knows none of these; services offer
/// their entries as `IHeaderEntries`. The row puts them in order, brings into view what wants attention, and
/// tells the player when nobody wants anything.
class MergeGridHeaderWidget : public Component {
 public:
    /// Shows everything as it is now. Whoever has changed what it shows calls this, at any time: the row
    /// follows before the next picture in which it is seen, once for all who have called.
    void NewRefresh() { _isOutdated = true; }
    /// What a player who does nothing could tap next, of all that is in view, or none.
    SceneObject* HintTarget() const;

    void Created() override;
    void Activated() override;
    void LateInFrame() override;

 private:
    void Refresh();
    std::vector<HeaderEntry> CollectEntries() const;
    void RevealNewest(const std::vector<HeaderEntry>& earlier);

    Ref<SceneObject> _entries, _noMissions;
    BOOST_DESCRIBE_CLASS(MergeGridHeaderWidget, (Component), (), (), (_entries, _noMissions))

    std::vector<HeaderEntry> _shown;  // from left to right
    bool _isOutdated = true;
};

}  // namespace game
