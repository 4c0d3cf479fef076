#include "animals/dressing/CustomizationAnimalPicturePanel.h"

#include "animals/dressing/CarouselUIElement.h"
#include "animals/dressing/CustomizationService.h"
#include "animals/dressing/FingerSurface.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"

namespace game {

REGISTER(CustomizationAnimalPicturePanel);

namespace {

AnimalPictureStatus StatusOf(const DressableAnimal& animal) {
    switch (animal.Status()) {
        case CustomisationObjectUnlockStatus::Unlocked:
            return AnimalPictureStatus::Inactive;
        case CustomisationObjectUnlockStatus::Locked:
            return AnimalPictureStatus::Locked;
        default:
            return AnimalPictureStatus::Unknown;
    }
}

}  // namespace

void CustomizationAnimalPicturePanel::SetUp(const DressableAnimal& dressed) {
    std::vector<Ref<Group>> faces;
    std::size_t middle = 0;
    while (faces.size() < _carousel->Places()) {
        for (auto& animal : GetService<CustomizationService>().Animals()) {
            const std::size_t index = faces.size();
            auto& face = Instantiate(_animalPicturePrefab, _carousel->Object());
            const bool isActive = animal->Name() == dressed.Name();
            if (isActive) middle = index;
            face.Setup(animal, isActive ? AnimalPictureStatus::Active : StatusOf(*animal));
            face.Button().OnClicked.Add(this, [this, index] { OnClickOnFace(index); });
            _animalPictures.emplace_back(face);
            faces.emplace_back(face.Need<Group>());
        }
    }
    _carousel->SetUp(std::move(faces), middle);
    auto& finger = Need<FingerSurface>();
    finger.OnDragged.Add(_carousel.Get(), &CarouselUIElement::OnDragUpdate);
    finger.OnReleased.Add(_carousel.Get(), &CarouselUIElement::OnDragEnd);
}

void CustomizationAnimalPicturePanel::OnClickOnFace(std::size_t index) {
    if (!_clickable) return;
    _clickable = false;
    const auto next = _animalPictures[index]->Animal();
    for (auto& face : _animalPictures) {
        if (face->Animal() == next) {
            face->UpdateStatus(AnimalPictureStatus::Active);
        } else if (face->Status() == AnimalPictureStatus::Active) {
            face->UpdateStatus(AnimalPictureStatus::Inactive);  // it may come back, whoever knows it
        }
    }
    _carousel->FocusOnElement(index);
    OnSwitchCustomisation.Raise(next);
}

}  // namespace game
