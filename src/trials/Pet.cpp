#include "trials/Pet.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "ui/input/InputService.h"
#include "ui/widgets/RendererGameObjectVisibilityToggle.h"

namespace game {

REGISTER(Pet);

namespace {

constexpr Vector3 OnGround{0, 0}, Lifted{0, 0.14f};

Vector3 GroundUnderFinger() {
    auto& input = GetService<InputService>();
    return input.InputMode()->Camera().ScreenToGround(input.MousePosition());
}

}  // namespace

void Pet::Created() { Get<RendererGameObjectVisibilityToggle>()->OnBecomeVisible.Add(this, &Pet::Dance); }

void Pet::Click() {
    FinishTweens(Picture());
    Tween(Picture()).LocalMove({0, 0.18f}, 0.14).LocalMove(OnGround, 0.4, Ease::OutBounce);
    Tween(Picture()).PunchScale({-0.12f, 0.16f}, 0.5);
}

void Pet::DoubleClick() { Dance(); }

void Pet::Dance() {
    FinishTweens(Picture());
    Tween(Picture()).PunchRotation(16, 1, 5).And().PunchScale({0.06f, -0.08f}, 1, 8);
    _hearts->Play();
}

void Pet::StartDrag() {
    _grip = Animal().Position() - GroundUnderFinger();
    FinishTweens(Picture());
    Tween(Picture()).LocalMove(Lifted, 0.15).And().Scale(1.12f, 0.15, Ease::OutBack);
}

void Pet::Drag() { Animal().SetPosition(GroundUnderFinger() + _grip); }

void Pet::EndDrag() {
    FinishTweens(Picture());
    Tween(Picture()).LocalMove(OnGround, 0.45, Ease::OutBounce).And().Scale(1, 0.3);
}

void Pet::Select() {
    _light->SetActive(true);
    _light->SetLocalScale(0.6f);
    Tween(_light).Scale(1, 0.35, Ease::OutBack);
}

void Pet::Deselect() { _light->SetActive(false); }

}  // namespace game
