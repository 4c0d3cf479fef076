#include "ui/popups/PopupEventReward.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Instantiate.h"
#include "ui/popup/PopupService.h"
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
    // Until then a purchase may still be on its way, with a notice over everything.
    co_await Until{[this] { return GetService<PopupService>().IsUppermost(*this); }};
    for (auto& entry : _eventRewardEntries) {
        entry->Show();
        co_await Seconds(0.15);
    }
}

}  // namespace game
