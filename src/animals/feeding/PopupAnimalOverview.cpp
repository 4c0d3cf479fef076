#include "animals/feeding/PopupAnimalOverview.h"

#include "animals/feeding/AnimalOverviewEntry.h"
#include "animals/feeding/AnimalService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(PopupAnimalOverview);

void PopupAnimalOverview::Fill() {
    for (auto& animal : GetService<AnimalService>().Animals()) {
        auto& entry = Instantiate(_entryPrefab, *_animalParent);
        entry.Setup(animal);
        _animalOverviewEntries.emplace_back(entry);
    }
    GetService<AnimalService>().OnAnimalLevelUp.Add(this, &PopupAnimalOverview::Refresh);
    GetService<PopupService>().OnPopupClosed.Add(this, &PopupAnimalOverview::Refresh);  // an animal's own
}

void PopupAnimalOverview::Refresh() {
    for (auto& entry : _animalOverviewEntries) entry->Refresh();
}

}  // namespace game
