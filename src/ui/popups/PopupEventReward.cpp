#include "ui/popups/PopupEventReward.h"

#include "engine/base/Map.h"
#include "engine/base/Numbers.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Instantiate.h"
#include "ui/popups/EventRewardEntry.h"

namespace game {

REGISTER(PopupEventReward);

namespace {

/// One of each kind, in the order in which the kinds first appear.
Map<std::string, EventItem> Summed(const std::vector<EventItem>& rewards) {
    Map<std::string, EventItem> sums;
    for (const EventItem& reward : rewards) {
        if (EventItem* sum = sums.Find(reward.ItemIdentifier)) {
            sum->ItemAmount = AddSaturated(sum->ItemAmount, reward.ItemAmount);
        } else {
            sums[reward.ItemIdentifier] = reward;
        }
    }
    return sums;
}

}  // namespace

PopupManner PopupEventReward::Manner() const {
    constexpr const char* closeClip = "MergeMadness_Popup_Close";
    return {.OpenClip = "MergeMadness_Popup_Open",
            .CloseClip = closeClip,
            .OpenSeconds = 0.5,
            .CloseSeconds = PopupAnimation().Length(closeClip)};
}

void PopupEventReward::Fill() {
    auto rewards = Summed(Data().RewardData);
    auto& prefab = rewards.Count() == 1 ? _singleRewardEntryPrefab : _rewardEntryPrefab;
    for (auto& [identifier, reward] : rewards) {
        EventRewardEntry& entry = Instantiate(prefab, *_rewardEntryParent);
        entry.Setup(reward, true);
        _eventRewardEntries.push_back(entry);
    }
}

Routine PopupEventReward::Opening() {
    co_await Popup::Opening();
    for (auto& entry : _eventRewardEntries) {
        entry->Show();
        co_await Seconds(0.15);
    }
}

}  // namespace game
