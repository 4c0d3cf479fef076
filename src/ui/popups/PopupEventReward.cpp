#include "ui/popups/PopupEventReward.h"

#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Instantiate.h"
#include "ui/popups/EventRewardEntry.h"

namespace game {

REGISTER(PopupEventReward);

PopupManner PopupEventReward::Manner() const {
    constexpr const char* closeClip = "MergeMadness_Popup_Close";
    return {.OpenClip = "MergeMadness_Popup_Open",
            .CloseClip = closeClip,
            .OpenSeconds = 0.5,
            .CloseSeconds = PopupAnimation().Length(closeClip)};
}

void PopupEventReward::Fill() {
    const auto rewards = Summed(Data().RewardData);
    auto& prefab = rewards.size() == 1 ? _singleRewardEntryPrefab : _rewardEntryPrefab;
    for (auto& reward : rewards) {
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
