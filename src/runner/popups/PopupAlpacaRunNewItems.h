#pragma once

#include "engine/motion/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runner/event/CollectibleItem.h"
#include "ui/popup/Popup.h"

namespace game {

struct PopupDataAlpacaRunNewItems {
    std::vector<Shared<const CollectibleItem>> NewItems;
};

/// Unveils what a run has found for the first time, one thing after another, each at a tap.
class PopupAlpacaRunNewItems : public Popup<PopupDataAlpacaRunNewItems> {
 public:
    PopupManner Manner() const override;

 private:
    void Fill() override;
    void OnTapToContinue();
    void ShowItem();

    Ref<Text> _itemName, _itemDescription;
    Ref<Image> _itemRarityIcon, _itemImage;
    Ref<Animation> _itemContentContainer;
    Ref<Button> _tapButton;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunNewItems, (BasePopup), (), (),
                         (_itemName, _itemDescription, _itemRarityIcon, _itemImage, _itemContentContainer,
                          _tapButton))

    std::size_t _activeItemIndex = 0;
};

}  // namespace game
