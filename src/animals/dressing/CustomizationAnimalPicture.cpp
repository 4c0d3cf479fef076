#include "animals/dressing/CustomizationAnimalPicture.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(CustomizationAnimalPicture);

void CustomizationAnimalPicture::Setup(const Shared<const DressableAnimal>& animal,
                                       AnimalPictureStatus status) {
    _animal = animal;
    UpdateStatus(status);
}

void CustomizationAnimalPicture::UpdateStatus(AnimalPictureStatus status) {
    _status = status;
    const bool isKnown = status != AnimalPictureStatus::Unknown,
               isLocked = status == AnimalPictureStatus::Locked;
    const bool isPale = isLocked && !_animal->LockedIcon;
    _animalImage->SetActive(isKnown);
    _animalImage->SetSprite(isLocked && !isPale ? _animal->LockedIcon : _animal->Face());
    _animalImage->SetGrey(isPale);
    _animalImage->SetAlpha(isPale ? 0.5f : 1);
    _lockImage->SetActive(isLocked);
    _question->SetActive(!isKnown);
    _chosen->SetActive(status == AnimalPictureStatus::Active);
    _button->SetEnabled(status == AnimalPictureStatus::Inactive);
}

}  // namespace game
