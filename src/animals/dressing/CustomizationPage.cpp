#include "animals/dressing/CustomizationPage.h"

#include "animals/dressing/CustomizationService.h"
#include "core/services/GetService.h"
#include "core/util/ScrollToObject.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

namespace game {

REGISTER(CustomizationPage);

void CustomizationPage::SetUp(const DressableAnimal& animal, CustomizationSlot slot) {
    _animal = &animal;
    auto& service = GetService<CustomizationService>();
    const auto worn = service.GetCurrentCustomization(animal, slot);
    for (auto& accessory : service.GetSlotList(animal, slot)) {
        const std::size_t index = _choices.size();
        auto& button = Instantiate(_customizationButtonPrefab, _scrollRect->Content().Object());
        button.Setup(*accessory);
        button.Button().OnClicked.Add(this, [this, index] { Choose(index); });
        _choices.push_back({accessory, button});
        if (accessory == worn) Select(index);
    }
}

void CustomizationPage::Started() { Refresh(); }

void CustomizationPage::Refresh() {
    if (_choices.empty()) return;
    Layout::ArrangeAll(_scrollRect->Object());
    SetScrollRectToObjectNormalizedPosition(*_scrollRect, _scrollRect->Window(),
                                            *_choices[_selected].Button->Object().Area());
}

void CustomizationPage::Choose(std::size_t index) {
    GetService<CustomizationService>().ShowCustomization(*_animal, _choices[index].Accessory);
    const bool isNew = index != _selected;
    Select(index);
    if (isNew) OnChosen.Raise();
}

void CustomizationPage::Select(std::size_t index) {
    _selected = index;
    for (std::size_t i = 0; i < _choices.size(); ++i) _choices[i].Button->SetSelection(i == index);
}

}  // namespace game
