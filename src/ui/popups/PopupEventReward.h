#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "engine/scene/Template.h"
#include "ui/popup/Popup.h"

namespace game {

class EventRewardEntry;

/// What the player has just received; an item may appear more than once.
struct PopupDataEventReward {
    std::vector<EventItem> RewardData;
};

/// Celebrates rewards: one entry for each kind of item, revealed one after another. It only shows them;
/// whoever opens it has already given them to the player.
///
///     auto& popups = GetService<PopupService>();
///     popups.OpenPopup<PopupEventReward>({.RewardData = step.Rewards}, PopupLayer::Reward);
class PopupEventReward : public Popup<PopupDataEventReward> {
 public:
    PopupManner Manner() const override;

 private:
    void Fill() override;
    Routine Opening() override;

    Template<EventRewardEntry> _rewardEntryPrefab, _singleRewardEntryPrefab;
    Ref<SceneObject> _rewardEntryParent;
    BOOST_DESCRIBE_CLASS(PopupEventReward, (BasePopup), (), (),
                         (_rewardEntryPrefab, _singleRewardEntryPrefab, _rewardEntryParent))

    std::vector<Ref<EventRewardEntry>> _eventRewardEntries;
};

}  // namespace game
