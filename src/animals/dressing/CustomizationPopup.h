#pragma once

#include "animals/dressing/Customization.h"
#include "engine/base/Map.h"
#include "ui/popup/Popup.h"

namespace game {

class CustomizationAnimalPicturePanel;
class CustomizationPage;
class FingerSurface;
class TabButton;
class TabControl;

struct CustomizationPopupData {
    Shared<const DressableAnimal> Animal;
};

/// Lies over the close-up of an animal: what it can wear, and the faces of those that could come next. It
/// comes once the animal stands on its stage, and leaves together with it. Closed without a word, it leaves
/// the animal as it was; those that were dressed before it keep what they have got.
class CustomizationPopup : public Popup<CustomizationPopupData> {
 public:
    PopupManner Manner() const override;

 private:
    void Fill() override;
    Routine Opening() override;
    Routine Closing() override;

    void SetUp(Shared<const DressableAnimal> animal);
    void ClickOnConfirmation();
    void SwitchCustomisation(Shared<const DressableAnimal> next);
    Routine Switching(Shared<const DressableAnimal> next);

    Customization& CloseUp() const;

    Ref<Button> _confirmationButton;
    Ref<FingerSurface> _dragSurface;
    Ref<CustomizationAnimalPicturePanel> _picturePanel;
    Ref<TabControl> _tabControl;
    Ref<SceneObject> _tabs, _pages;
    Template<TabButton> _tabPrefab;
    Template<CustomizationPage> _pagePrefab;
    Map<CustomizationSlot, Sprite> _slotIcons;
    Map<CustomizationSlot, Sprite> _inactiveSlotIcons;  // in their place while another slot is chosen
    BOOST_DESCRIBE_CLASS(CustomizationPopup, (BasePopup), (), (),
                         (_confirmationButton, _dragSurface, _picturePanel, _tabControl, _tabs, _pages,
                          _tabPrefab, _pagePrefab, _slotIcons, _inactiveSlotIcons))

    Shared<const DressableAnimal> _animal;
    bool _isConfirmed = false;
};

}  // namespace game
