#include "animals/dressing/CustomizationComponent.h"

#include "animals/dressing/CustomizationService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(CustomizationComponent);

void CustomizationComponent::Activated() {
    if (!std::exchange(_follows, true))
        GetService<CustomizationService>().OnCustomizationChanged.Add(this, &CustomizationComponent::Dress);
    Dress(_customizationObjectIdentifier);
}

void CustomizationComponent::Clear() {
    GetService<CustomizationService>().OnCustomizationChanged.Remove(this, &CustomizationComponent::Dress);
    SetEnabled(false);
}

void CustomizationComponent::Dress(const std::string& animal) {
    if (animal != _customizationObjectIdentifier) return;
    auto& service = GetService<CustomizationService>();
    const auto known = service.Find(animal);
    if (!known) return;
    auto& model = Need<AnimalModel>();
    for (auto& [slot, place] : model.Places())
        if (auto worn = service.GetCurrentCustomization(*known, slot)) model.PutOn(worn);
}

}  // namespace game
