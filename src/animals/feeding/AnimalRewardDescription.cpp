#include "animals/feeding/AnimalRewardDescription.h"

#include <algorithm>

#include "animals/feeding/AnimalViewRewardEntryRewardEntry.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(AnimalRewardDescription);

void AnimalRewardDescription::Toggle(AnimalViewRewardEntryRewardEntry& reward) {
    App::Interface().TakeForNew(reward.Need<Button>());  // the second of two quick taps would undo the first
    if (_reward == &reward) return Hide();
    _reward = reward;
    _text->SetText(reward.Description());
    Object().Area()->SetSize(_text->PreferredSize() + _margin);
    SetActive(true);
    Follow();
    Object().SetLocalScale(0.6f);
    Tween(*this).Scale(1, 0.3, Ease::OutBack);
}

void AnimalRewardDescription::Hide() {
    _reward = nullptr;
    SetActive(false);
}

void AnimalRewardDescription::LateInFrame() { _reward && !IsTouchedElsewhere() ? Follow() : Hide(); }

/// The reward itself takes it away when it is asked for once more.
bool AnimalRewardDescription::IsTouchedElsewhere() const {
    if (!App::Pointer().Pressed()) return false;
    const auto hits = App::Interface().HitsAt(App::Pointer().Position());
    return hits.empty() || hits[0].Object->GetInParents<AnimalViewRewardEntryRewardEntry>() != _reward.Get();
}

void AnimalRewardDescription::Follow() {
    constexpr float Above = 78, Margin = 30;
    const float room = (ScreenSize.x - Object().Area()->Size().x) / 2 - Margin;
    const Vector3 place = Object().Parent()->ToLocal(_reward->Position());
    Object().SetLocalPosition({std::clamp(place.x, -room, room), place.y + Above});
    Need<Group>().SetAlpha(_window->Contains(_reward->Position()) ? 1 : 0);
}

}  // namespace game
