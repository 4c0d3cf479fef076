#include "ui/effects/SimpleTextEffect.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "ui/effects/EffectService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(SimpleTextEffect);

namespace {

constexpr float Rise = 137;  // canvas units
constexpr double FadeIn = 0.15, FadeOut = 0.3;

}  // namespace

void SimpleTextEffect::StartEffect(const SimpleTextEffectData& data) {
    BaseEffect::StartEffect({data.StartPosition, data.Duration, data.OnEffectFinished});
    _text->SetText(data.Text);
    _ground->Object().Area()->SetSize(_text->PreferredSize() + _margin);
    KeepOnScreen();

    Tween(*this).LocalMove(Object().LocalPosition() + Vector3(0, Rise), data.Duration, Ease::OutCubic);
    _ground->SetAlpha(0);
    Tween(_ground).Alpha(1, FadeIn).Wait(data.Duration - FadeIn - FadeOut).Alpha(0, FadeOut);
    _ground->Object().SetLocalScale(0.6f);
    Tween(_ground).Scale(1, 0.35, Ease::OutBack);
}

void SimpleTextEffect::LateInFrame() {
    if (_thing && !_thing->ActiveInHierarchy()) End();
    BaseEffect::LateInFrame();
}

/// What it belongs to may lie at the edge.
void SimpleTextEffect::KeepOnScreen() {
    constexpr Vector2 Margin{30, 60 + Rise};
    const Vector2 room = (ScreenSize - _ground->Object().Area()->Size()) / 2 - Margin;
    const Vector3 place = Object().LocalPosition();
    Object().SetLocalPosition({std::clamp(place.x, -room.x, room.x), std::clamp(place.y, -room.y, room.y)});
}

void SayAbove(const Component& element, const std::string& text) {
    // Quick fingers would pile them up.
    for (auto* earlier : GetService<UIService>().Object().AllInChildren<SimpleTextEffect>()) earlier->End();
    auto& words = GetService<EffectService>().StartCanvasEffect<SimpleTextEffect>(
        "SimpleTextEffect", {.Text = text, .StartPosition = element.Position() + Vector3(0, 1)});
    if (element.Object().ActiveInHierarchy()) words.SpeakOf(element.Object());
}

}  // namespace game
