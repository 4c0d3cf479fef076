#include "animals/feeding/AnimalOverviewEntry.h"

#include "animals/feeding/AnimalLevelBadge.h"
#include "animals/feeding/AnimalService.h"
#include "animals/feeding/PopupAnimalView.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(AnimalOverviewEntry);

void AnimalOverviewEntry::Setup(const Shared<const AnimalData>& animal) {
    _animal = animal;
    const bool isThere = animal->IsUnlocked();
    _unlocked->SetActive(isThere);
    _locked->SetActive(!isThere);
    _levelBadge->SetActive(isThere);
    _animalNameText->SetText(isThere ? animal->StoryCharacter->ShownName()
                                     : Loca::Get("Animal", "Popup_AnimalOverview_Unknown"));
    _animalDescriptionText->SetText(
        Loca::Get("Animal", (isThere ? "Description_" : "Description_Locked_") + animal->Name()));
    const bool isShadow = !isThere && !animal->AvatarLockedSprite;
    _animalAvatarImage->SetSprite(isThere || isShadow ? animal->Avatar() : animal->AvatarLockedSprite);
    if (isShadow) _animalAvatarImage->SetColor(_shadowColor);
    _ground->SetColor(animal->GroundColor);
    _animalButton->SetEnabled(isThere);
    if (isThere) _animalButton->OnClicked.Add(this, &AnimalOverviewEntry::OpenAnimal);
    Refresh();
}

void AnimalOverviewEntry::Refresh() {
    auto& animals = GetService<AnimalService>();
    _levelBadge->Show(animals.LevelOf(*_animal));
    _exclamation->SetActive(animals.IsWaiting(*_animal));
}

void AnimalOverviewEntry::OpenAnimal() {
    GetService<PopupService>().OpenPopup<PopupAnimalView>({.AnimalData = _animal}, PopupLayer::Animal);
}

}  // namespace game
