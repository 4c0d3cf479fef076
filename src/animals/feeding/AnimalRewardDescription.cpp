#include "animals/feeding/AnimalRewardDescription.h"

#include <algorithm>

#include "animals/feeding/AnimalViewRewardEntryRewardEntry.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(AnimalRewardDescription);

void AnimalRewardDescription::Toggle(AnimalViewRewardEntryRewardEntry& reward) {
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

void AnimalRewardDescription::LateInFrame() { _reward ? Follow() : Hide(); }

void AnimalRewardDescription::Follow() {
    constexpr float Above = 78, Margin = 30;
    const float room = (ScreenSize.x - Object().Area()->Size().x) / 2 - Margin;
    const Vector3 place = Object().Parent()->ToLocal(_reward->Position());
    Object().SetLocalPosition({std::clamp(place.x, -room, room), place.y + Above});
    Need<Group>().SetAlpha(_window->Contains(_reward->Position()) ? 1 : 0);
}

}  // namespace game
