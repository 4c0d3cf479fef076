#include "park/care/GarbageObject.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "park/care/SweepMarker.h"
#include "park/objects/Upright.h"
#include "ui/display/DisplayService.h"
#include "ui/effects/EffectService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(GarbageObject);

void GarbageObject::Created() {
    constexpr float MostTurn = 40;  // degrees, either way
    _picture->SetLocalRotation(_picture->LocalRotation() + App::Random().Between(-MostTurn, MostTurn));
    GetService<DisplayService>().InitDisplay<SweepMarker>("GarbageDisplay",
                                                          {.DisplayTarget = Object(), .GoesWithTarget = true},
                                                          {{this, &GarbageObject::Clean}});
}

void GarbageObject::Clean() {
    GetService<SoundService>().PlaySound("Effects", "wood_tree_branch_move_12");
    GetService<EffectService>().StartWorldEffect("CleanGarbageEffect", {.StartPosition = Position()});
    StartRoutine(JumpAway());
    OnGarbageCleaned.Raise(*this);
}

Routine GarbageObject::JumpAway() {
    const Vector3 above = _picture->LocalPosition() + Upright({0, 0.9f});
    co_await Tween(*this).Scale({1.25f, 0.6f, 1}, 0.09);
    co_await Tween(*this)
        .Scale({0.9f, 1.15f, 1}, 0.1)
        .Scale(0, 0.2, Ease::InQuad)
        .And(_picture)
        .LocalMove(above, 0.2)
        .And()
        .Rotate(_picture->Rotation() + 170, 0.2);
    Object().Destroy();
}

}  // namespace game
