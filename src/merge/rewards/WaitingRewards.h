#pragma once

#include <optional>
#include <vector>

#include "core/services/Service.h"
#include "engine/scene/Template.h"
#include "merge/hud/IHeaderEntries.h"

namespace game {

class GridObjectRewardViewModel;
struct GridObjectReward;

/// The things that the player has been given and has yet to place on the board. One after another they wait
/// in the row above it; those of a kind that this version of the game does not know, until a later one does.
class WaitingRewards : public Service, public virtual IHeaderEntries {
 public:
    /// Puts one of them into the cell, or any that is empty; it comes from a place of the canvas. False, and
    /// it goes on waiting, when there is no room.
    bool Place(const Shared<GridObjectReward>& reward, std::optional<Vector2Int> cell, Vector3 from);

    std::vector<HeaderEntry> HeaderEntries(SceneObject& row) override;
    /// The next one must not take the place of one that is in the player's hand.
    bool HoldsHeader() const override;

    void AllRegistered() override;

 private:
    static std::vector<Shared<GridObjectReward>> Waiting();
    /// Says how many there are in all.
    std::int32_t ShowNext(const std::vector<Shared<GridObjectReward>>& waiting);

    Template<GridObjectRewardViewModel> _entryTemplate;
    BOOST_DESCRIBE_CLASS(WaitingRewards, (Service), (), (), (_entryTemplate))

    Ref<GridObjectRewardViewModel> _entry;
};

}  // namespace game
