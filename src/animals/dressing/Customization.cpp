#include "animals/dressing/Customization.h"

#include "animals/dressing/CustomizationRotationElement.h"
#include "animals/dressing/StageRing.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "ui/input/InputMode.h"
#include "ui/input/InputService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(Customization);

namespace {

constexpr Vector3 FromRight{900, 0, 0}, ToLeft{-900, 0, 0};
constexpr double WalkSeconds = 0.9;

}  // namespace

void Customization::Created() {
    auto& mode = *Object().GetInChildren<InputMode>();
    GetService<InputService>().DeRegisterInputMode(mode.Identifier());  // of the stage that gives way to this
    GetService<InputService>().RegisterInputMode(mode);
    _rotationElement->OnTurned.Add(this, &Customization::ShowHeading);
    _animal->SetActive(false);
}

void Customization::ShowHeading(float degrees) {
    for (auto* ring : Object().AllInChildren<StageRing>()) ring->SetHeading(degrees);
    if (_model) _model->SetHeading(degrees);
}

Routine Customization::Enter(Shared<const DressableAnimal> animal) {
    SendAway();
    _rotationElement->SetEnabled(false);  // or a finger might have the newcomer walk in backwards
    _rotationElement->Reset();
    SceneObject& walker = Instantiate(*_animal, Object());
    walker.SetActive(true);
    walker.SetLocalPosition(FromRight);
    _walker = walker.Need<Animation>();
    _model = Instantiate(animal->Model, *walker.Find("body"));
    _model->Object().SetLocalScale(animal->Size);
    _walker->Play(_walkClip);
    co_await Tween(walker).LocalMove({}, WalkSeconds, Ease::OutSine);
    if (!_walker) co_return;  // it has been sent away meanwhile
    _walker->Play(_arriveClip);
    _rotationElement->SetEnabled(true);
}

/// To the left, as it has come, whichever way it has been turned.
void Customization::SendAway() {
    if (!_walker) return;
    if (_model) _model->SetHeading(0);
    _model = nullptr;
    _walker->Play(_walkClip);
    SceneObject& walker = _walker->Object();
    StopTweens(walker);
    Tween(walker).LocalMove(ToLeft, WalkSeconds, Ease::InSine).OnComplete({_walker.Get(), [&object = walker] {
                                                                               object.Destroy();
                                                                           }});
    _walker = nullptr;
}

Routine Customization::Leave(bool bows) {
    if (bows && _walker) {
        GetService<SoundService>().PlaySound("Effects", "First_Goal");
        _hearts->Play();
        co_await Seconds(_walker->Play(_bowClip));
    }
    SendAway();
    co_await Seconds(WalkSeconds);
}

void Customization::Rejoice() {
    GetService<SoundService>().PlaySound("Effects", "Item_Freed");
    if (_walker) _walker->Play(_rejoiceClip);
    _hearts->Play();
}

}  // namespace game
