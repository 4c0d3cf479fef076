#include "runner/run/Surprises.h"

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"

namespace game {

REGISTER(TriggerAnimation);
REGISTER(TriggerRandomObjectHelper);

void TriggerAnimation::RunnerEntered(PlayerController&, double) { _animationComponent->Play(); }

void TriggerRandomObjectHelper::RunnerEntered(PlayerController&, double) { StartRoutine(Drop()); }

Routine TriggerRandomObjectHelper::Drop() {
    constexpr float FromAbove = 15;
    for (int left = App::Random().Between(MinAmount, MaxAmount + 1); left > 0 && !Objects.empty(); --left) {
        const auto drawn = Objects.begin() + static_cast<std::ptrdiff_t>(App::Random().Index(Objects.size()));
        SceneObject& object = **drawn;
        Objects.erase(drawn);
        const Vector3 ground = object.Position();
        object.SetActive(true);
        object.SetPosition(ground + Vector3{0, FromAbove, 0});
        Tween(object).Move(ground, 0.5, Ease::OutBounce);
        co_await Seconds(App::Random().Between(0.0f, Delay));
    }
    for (auto& object : Objects) object->Destroy();
    Objects.clear();
}

}  // namespace game
