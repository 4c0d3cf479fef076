#include "runner/window/AlpacaRunAnimalSelect.h"

#include <algorithm>

#include "animals/dressing/CustomizationRotationElement.h"
#include "animals/dressing/DressableAnimal.h"
#include "animals/dressing/FingerSurface.h"
#include "animals/dressing/StageRing.h"
#include "animals/feeding/AnimalData.h"
#include "core/localization/Loca.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"

namespace game {

REGISTER(AlpacaRunAnimalSelect);

namespace {

constexpr Color Unknown{0.2f, 0.2f, 0.2f};

}  // namespace

void AlpacaRunAnimalSelect::Created() {
    _rotationElement->Follow(*_dragSurface);
    _rotationElement->OnTurned.Add(this, &AlpacaRunAnimalSelect::RotateAnimal);

    _selectNextAnimal->OnClicked.Add(this, [this] { Step(1); });
    _selectPreviousAnimal->OnClicked.Add(this, [this] { Step(TheRace().SelectableAnimals().size() - 1); });
    auto& animals = TheRace().SelectableAnimals();
    const auto chosen = std::ranges::find(animals, TheRace().EventData().LastSelectedAnimal,
                                          [](auto& animal) { return animal->Identifier(); });
    SetAnimalSelect(static_cast<std::size_t>(chosen - animals.begin()));
}

const SelectableAnimal& AlpacaRunAnimalSelect::Animal() const {
    return *TheRace().SelectableAnimals().at(_index);
}

void AlpacaRunAnimalSelect::Step(std::size_t by) {
    SetAnimalSelect((_index + by) % TheRace().SelectableAnimals().size());
    OnAnimalChanged.Raise();
}

void AlpacaRunAnimalSelect::SetAnimalSelect(std::size_t index) {
    _index = index;
    const std::string& animal = Animal().Identifier();
    TheRace().EventData().LastSelectedAnimal = animal;

    if (_currentSelectedAnimal) _currentSelectedAnimal->Object().Destroy();
    const auto dressable = App::Content().Get<DressableAnimal>(animal);
    _currentSelectedAnimal = Instantiate(dressable->Model, *_animalSelectSpawnPoint);
    _currentSelectedAnimal->Object().SetLocalScale(dressable->Size);
    _rotationElement->Reset();
    _walker->Play("Stage_Arrive");

    const bool isUnlocked = Animal().IsUnlocked();
    _currentSelectedAnimal->SetColor(isUnlocked ? Color::White() : Unknown);
    _lockImage->SetActive(!isUnlocked);
    _lockHint->SetText(Animal().LockHint());
    _animalName->SetText(App::Content().Get<AnimalData>(animal)->StoryCharacter->ShownName());
}

void AlpacaRunAnimalSelect::RotateAnimal(float degrees) {
    for (auto* ring : Object().AllInChildren<StageRing>()) ring->SetHeading(degrees);
    _currentSelectedAnimal->SetHeading(degrees);
}

}  // namespace game
