#include "ui/display/BaseDisplay.h"

#include "core/services/GetService.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Group.h"
#include "ui/input/InputService.h"

namespace game {

void BaseDisplay::Initialize(BaseDisplayData data) {
    _place = std::move(data);
    _isShown = true;
    auto& input = GetService<InputService>();
    input.OnInputModeChanged.Add(this, &BaseDisplay::InputModeChanged);
    input.OnCameraUpdated.Add(this, &BaseDisplay::UpdatePosition);
    InputModeChanged(input.InputMode() ? input.InputMode()->Identifier() : "");
    UpdatePosition();
    Appear();
}

void BaseDisplay::Appear() {
    const Vector3 scale = Object().LocalScale();
    Object().SetLocalScale(scale * 0.3f);
    Tween(*this).Scale(scale, 0.3, Ease::OutBack);
}

Tween BaseDisplay::Disappear() { return Tween(*this).Scale(0, 0.15, Ease::InBack); }

void BaseDisplay::UpdatePosition() {
    if (_place.GoesWithTarget && !Target()) return Remove();
    const InputMode* mode = GetService<InputService>().InputMode();
    if (_place.IsStatic || !Target() || !mode || !Object().Active()) return;
    const Vector3 place = TargetPosition() + _offset;
    if (_place.IsWorldSpace) return Object().SetPosition(place);
    Object().SetLocalPosition(Vector3(mode->Camera().WorldToScreen(place).xy() - ScreenSize / 2));
}

bool BaseDisplay::Stop() { return GetService<InputService>().WorldRunsOn(); }

bool BaseDisplay::TakesDrag(Vector2) const { return GetService<InputService>().HasSlid(); }

void BaseDisplay::Remove() {
    if (!_isShown) return;
    TellFinished();
    const auto* canvas = Object().Parent() ? Object().Parent()->GetInParents<Group>() : nullptr;
    if (canvas && canvas->Alpha() == 0) {  // or it would still go when all are back,
        SetActive(false);                  // which may be in this frame
        return Object().Destroy();
    }
    auto* group = Get<Group>();
    (group ? *group : Object().Add<Group>()).SetInteractable(false);  // it has been tapped for the last time
    Disappear().OnComplete({this, [this] { Object().Destroy(); }});
}

void BaseDisplay::Destroyed() { TellFinished(); }

void BaseDisplay::TellFinished() {
    if (!std::exchange(_isShown, false)) return;
    Guarded(*this, [this] { _place.OnDisplayFinished(*this); });
}

}  // namespace game
