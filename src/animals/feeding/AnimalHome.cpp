#include "animals/feeding/AnimalHome.h"

#include "animals/dressing/CustomizationService.h"
#include "animals/feeding/AnimalData.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(HomePart);
REGISTER(AnimalHome);

Animator& AnimalHome::MoveIn(const AnimalData& animal) const {
    Animator& figure = Instantiate(animal.StoryCharacter->CharacterPrefab, *_animal);
    // Only a model wears clothes. It takes the place of the figure's own picture, and moves with it.
    if (auto dressable = GetService<CustomizationService>().Find(animal.Name())) {
        const Rect place = figure.Object().Area()->Bounds();
        AnimalModel& model = Instantiate(dressable->Model, figure.Object());
        model.Object().SetLocalScale(place.height);
        model.Object().SetLocalPosition({place.Center().x, place.y + model.Feet() * place.height});
        figure.Need<Image>().SetEnabled(false);
    }
    return figure;
}

Tween AnimalHome::Rise() const {
    _animal->SetLocalScale({1, 0, 1});
    return Tween(_animal).Scale(1, 0.5, Ease::OutBack);
}

Tween AnimalHome::Sink() const { return Tween(_animal).Scale({1, 0, 1}, 0.25, Ease::InBack); }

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
