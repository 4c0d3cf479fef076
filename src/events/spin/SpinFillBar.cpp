#include "events/spin/SpinFillBar.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/spin/EventBaseSpinEvent.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(SpinFillBar);

void SpinFillBar::Created() { _collectButton->OnClicked.Add(this, &SpinFillBar::Collect); }

void SpinFillBar::SetInteractable(bool is) { _collectButton->SetInteractable(is); }

SceneObject& SpinFillBar::PartPlace() const { return _partIcon->Object(); }

void SpinFillBar::Show(EventBaseSpinEvent& event, SpinKind kind) {
    _event = event;
    _kind = kind;
    Refresh();
}

void SpinFillBar::Refresh() {
    auto& step = _event->CurrentStep(_kind);
    const std::int32_t parts = _event->Parts(_kind);
    _amountText->SetText(Loca::OutOf(parts, step.TargetCount));
    _slider->SetValue(static_cast<float>(parts) / static_cast<float>(step.TargetCount));
    _rewardIcon->SetSprite(Icons::GetSpriteForItem(step.RewardItem));
    _partIcon->SetSprite(Icons::GetSpriteForItem(_event->Side(_kind).PartItem));
    _collectButton->SetActive(_event->IsBarFull(_kind));
}

/// The popup comes first: with the last parts, the machine may go over to diamonds as soon as it is seen.
void SpinFillBar::Collect() {
    if (!_event->IsBarFull(_kind)) return;
    GetService<PopupService>().OpenPopup<PopupEventReward>(
        {.RewardData = {_event->CurrentStep(_kind).RewardItem}}, PopupLayer::Reward);
    _event->CollectStep(_kind);
    Refresh();
}

}  // namespace game
