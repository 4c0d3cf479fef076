#include "animals/dressing/CustomizationService.h"

#include <algorithm>

#include "animals/dressing/Customization.h"
#include "animals/dressing/CustomizationPopup.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/scene/Instantiate.h"
#include "park/map/BiomeService.h"
#include "story/scenes/CutsceneService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(CustomizationService);

void CustomizationService::AllRegistered() {
    _animals = App::Content().All<DressableAnimal>();
    GetService<SaveService>().Keep(this, "CustomizationServiceSaveData", &CustomizationService::_save);
}

Routine CustomizationService::Load() {
    co_await PreloadData<CustomizationData>(
        {"accessories"},
        {this, [this](Shared<const CustomizationData> accessory) { _accessories.push_back(accessory); }});
    for (auto& animal : _animals)
        OnCustomizationChanged.Raise(animal->Name());  // models may be there already
}

// What they wear

Shared<const DressableAnimal> CustomizationService::Find(const std::string& animal) const {
    auto found = std::ranges::find(_animals, animal, [](auto& known) { return known->Name(); });
    return found == _animals.end() ? nullptr : *found;
}

std::vector<Shared<const CustomizationData>> CustomizationService::GetSlotList(const DressableAnimal& animal,
                                                                               CustomizationSlot slot) const {
    std::vector<Shared<const CustomizationData>> fitting;
    for (auto& accessory : _accessories)
        if (accessory->CustomizationSlot == slot && animal.CanWear(*accessory)) fitting.push_back(accessory);
    return fitting;
}

Shared<const CustomizationData> CustomizationService::GetCurrentCustomization(const DressableAnimal& animal,
                                                                              CustomizationSlot slot) const {
    const Outfit* confirmed = _save.ActualCustomizations.Find(animal.Name());
    const std::string* worn = animal.Name() == _dressed ? _triedOn.Find(slot) : nullptr;
    if (!worn && confirmed) worn = confirmed->Find(slot);
    const auto fitting = GetSlotList(animal, slot);
    if (fitting.empty()) return nullptr;
    // Saves may know accessories that there are no more.
    auto found =
        std::ranges::find_if(fitting, [&](auto& accessory) { return worn && accessory->Name() == *worn; });
    return found == fitting.end() ? fitting.front() : *found;
}

void CustomizationService::ShowCustomization(const DressableAnimal& animal,
                                             const Shared<const CustomizationData>& accessory) {
    if (animal.Name() != _dressed || !accessory->IsUnlocked()) return;
    _triedOn[accessory->CustomizationSlot] = accessory->Name();
    OnCustomizationChanged.Raise(animal.Name());
}

/// Also what it has worn from the start: later versions may begin with something else.
void CustomizationService::SaveCustomization() {
    const auto animal = Find(_dressed);
    if (!animal) return;
    for (auto& [slot, place] : animal->Model->Places())
        if (auto worn = GetCurrentCustomization(*animal, slot))
            _save.ActualCustomizations[_dressed][slot] = worn->Name();
}

void CustomizationService::TakeOff() {
    const std::string dressed = std::exchange(_dressed, "");
    _triedOn = {};
    OnCustomizationChanged.Raise(dressed);
}

// The way to the stage and back

void CustomizationService::StartCustomizationWithObjectIdentifier(const std::string& identifier) {
    if (CustomizationStarted()) return;
    auto animal = Find(identifier);
    if (!animal || animal->Model->Places().Empty())
        return Log::Warning("[CustomizationService] Nobody can dress ", identifier);
    _screen = {this, {.Shows = Canvases{CanvasName::Popup}, .LocksWorld = true, .HoldsAll = true}};
    StartRoutine(Customize(animal));
}

/// However the popup closes, and even if it never opens, all is as before afterwards.
Routine CustomizationService::Customize(Shared<const DressableAnimal> animal) {
    Finally end = [this] { CustomizationFinished(); };
    OnWaitForCustomization.Raise();
    co_await Seconds(2);
    _returning.Stop();
    SwitchCustomizationStart(*animal);
    Ref<BasePopup> popup =
        GetService<PopupService>().OpenPopup<CustomizationPopup>({animal}, PopupLayer::Event);
    co_await Until{[popup] { return !popup; }};
}

void CustomizationService::SwitchCustomizationStart(const DressableAnimal& animal) {
    TakeOff();
    _dressed = animal.Name();
    SetAway(animal.Name());
    const auto closeUp = animal.CloseUp ? Template(animal.CloseUp) : _closeUp;
    if (_stage && closeUp == _shownCloseUp) return;  // it comes while the one before it leaves
    if (_stage) {
        App::Stage().Melt(0.3);
        _stage->Object().Destroy();
    }
    _shownCloseUp = closeUp;
    _stage = Instantiate(closeUp, Object());
}

void CustomizationService::CustomizationFinished() {
    if (!TakesPart()) return;  // the game ends
    const auto dressed = Find(_away);
    if (_stage) _stage->Object().Destroy();
    TakeOff();
    _returning = StartRoutine(ReturnToPark());
    _screen = {};
    auto plays = [](const Shared<const CutsceneData>& scene) {
        return scene && scene->BiomeType == GetService<BiomeService>().BiomeType() &&
               GetService<CutsceneService>().StartCutscene(scene);
    };
    if (dressed && plays(dressed->EndCutscene)) return;
    for (auto& scene : _endCutscenes)
        if (plays(scene)) return;
}

/// The player looks at the park again before the animal comes back.
Routine CustomizationService::ReturnToPark() {
    co_await Seconds(2);
    SetAway("");
}

void CustomizationService::SetAway(const std::string& animal) {
    if (animal == _away) return;
    _away = animal;
    OnAwayChanged.Raise();
}

}  // namespace game
