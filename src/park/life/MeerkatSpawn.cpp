#include "park/life/MeerkatSpawn.h"

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(MeerkatSpawn);

void MeerkatSpawn::Created() { _figure->SetActive(false); }

void MeerkatSpawn::StartAnimating(SceneObject& spot) {
    _actualTransform = spot;
    Object().SetPosition(spot.Position());
    StartRoutine(Peep());
}

Routine MeerkatSpawn::Peep() {
    _figure->SetActive(true);
    co_await Seconds(_meerkatAnimation->Play("Meerkat_FadeIn"));
    co_await Seconds(App::Random().Between(_minWaitTime, _maxWaitTime));
    co_await Seconds(_meerkatAnimation->Play("Meerkat_FadeOut"));
    _figure->SetActive(false);
    Finished.Raise(*this);
}

}  // namespace game
