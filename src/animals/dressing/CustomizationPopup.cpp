#include "animals/dressing/CustomizationPopup.h"

#include "animals/dressing/CustomizationAnimalPicturePanel.h"
#include "animals/dressing/CustomizationPage.h"
#include "animals/dressing/CustomizationRotationElement.h"
#include "animals/dressing/CustomizationService.h"
#include "animals/dressing/FingerSurface.h"
#include "core/analytics/TrackEvent.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "ui/widgets/TabButton.h"
#include "ui/widgets/TabControl.h"

namespace game {

REGISTER(CustomizationPopup);

PopupManner CustomizationPopup::Manner() const {
    return {.OpenClip = "CustomizationPopup_Open",
            .CloseClip = "CustomizationPopup_Close",
            .OpenSeconds = 0.3,
            .Screen = {.Shows = Canvases{CanvasName::Popup}, .InputMode = "Customization"}};
}

void CustomizationPopup::Fill() {
    SetUp(Data().Animal);
    _confirmationButton->OnClicked.Add(this, &CustomizationPopup::ClickOnConfirmation);
    _picturePanel->SetUp(*_animal);
    _picturePanel->OnSwitchCustomisation.Add(this, &CustomizationPopup::SwitchCustomisation);
    CloseUp().RotationElement().Follow(*_dragSurface);
}

Customization& CustomizationPopup::CloseUp() const {
    return GetService<CustomizationService>().CurrentCustomization();
}

void CustomizationPopup::SetUp(Shared<const DressableAnimal> animal) {
    _animal = std::move(animal);
    std::vector<Ref<TabButton>> tabs;
    std::vector<Ref<TabPage>> pages;
    for (auto& [slot, place] : _animal->Model->Places()) {
        auto& tab = Instantiate(_tabPrefab, *_tabs);
        auto showIcon = [this, slot, icon = &tab.Object().Find("icon")->Need<Image>()](bool isChosen) {
            const Sprite* inactive = isChosen ? nullptr : _inactiveSlotIcons.Find(slot);
            icon->SetSprite(inactive ? *inactive : _slotIcons.At(slot));
        };
        showIcon(false);
        tab.OnChosen.Add(this, showIcon);
        tabs.emplace_back(tab);
        auto& page = Instantiate(_pagePrefab, *_pages);
        page.SetUp(*_animal, slot);
        page.OnChosen.Add(&CloseUp(), &Customization::Rejoice);
        pages.emplace_back(page);
    }
    _tabControl->AddTabs(tabs, pages);
}

Routine CustomizationPopup::Opening() {
    PopupAnimation().PoseAt(0);  // out of sight
    co_await CloseUp().Enter(_animal);
    co_await BasePopup::Opening();
}

Routine CustomizationPopup::Closing() {
    GetService<CustomizationService>().TakeOff();
    PopupAnimation().Play(Manner().CloseClip);
    co_await CloseUp().Leave(_isConfirmed);
    App::Stage().Melt(0.3);  // with the popup goes the camera that looks at the stage
}

void CustomizationPopup::ClickOnConfirmation() {
    TrackEvent(_animal->Name() + "_Customized");
    GetService<CustomizationService>().SaveCustomization();
    _isConfirmed = true;
    Close();
}

void CustomizationPopup::SwitchCustomisation(Shared<const DressableAnimal> next) {
    auto& service = GetService<CustomizationService>();
    service.SaveCustomization();
    const Ref<Customization> before = CloseUp();
    service.SwitchCustomizationStart(*next);
    if (!(before == &CloseUp())) CloseUp().RotationElement().Follow(*_dragSurface);
    _tabControl->SetActiveTab(0);
    _tabControl->ResetTabs();
    SetUp(std::move(next));
    StartRoutine(Switching(_animal));
}

Routine CustomizationPopup::Switching(Shared<const DressableAnimal> next) {
    co_await CloseUp().Enter(next);
    _picturePanel->ReactivateButtons();
}

}  // namespace game
