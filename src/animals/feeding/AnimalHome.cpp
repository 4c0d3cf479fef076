#include "animals/feeding/AnimalHome.h"

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"

namespace game {

REGISTER(HomePart);
REGISTER(AnimalHome);

Animator& AnimalHome::MoveIn(const Template<Animator>& figure) const { return Instantiate(figure, *_animal); }

void AnimalHome::ShowLevel(std::int32_t level) {
    for (auto* part : Object().AllInChildren<HomePart>(true)) part->SetActive(part->IsThereAt(level));
}

void AnimalHome::GrowTo(std::int32_t level) {
    for (auto* part : Object().AllInChildren<HomePart>(true)) {
        const bool isNew = !part->Object().Active() && part->IsThereAt(level);
        part->SetActive(part->IsThereAt(level));
        if (!isNew) continue;
        const Vector3 size = part->Object().LocalScale();
        part->Object().SetLocalScale(size * 0.01f);
        Tween(*part).Scale(size, 0.6, Ease::OutBack);
    }
}

}  // namespace game
