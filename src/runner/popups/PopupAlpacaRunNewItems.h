#pragma once

#include <vector>

#include "runner/event/CollectibleItem.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct PopupDataAlpacaRunNewItems {
    std::vector<Shared<const CollectibleItem>> NewItems;
    bool IsKept = true;  // in the album; what a run just for fun finds is only looked at
};

/// Unveils what a run has found for the first time, one thing after another. A tap anywhere brings the next
/// one, however far the last has come, and after the last one the popup closes.
class PopupAlpacaRunNewItems : public Popup<PopupDataAlpacaRunNewItems> {
 public:
    PopupManner Manner() const override;

 private:
    void Fill() override;
    Routine Opening() override;
    void OnTapToContinue();
    void ShowItem(std::size_t index);

    Ref<Text> _title, _itemName, _itemDescription, _countText;
    Ref<Image> _itemRarityIcon, _itemImage;
    Ref<SceneObject> _itemContentContainer;
    Ref<Button> _tapButton;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunNewItems, (BasePopup), (), (),
                         (_title, _itemName, _itemDescription, _countText, _itemRarityIcon, _itemImage,
                          _itemContentContainer, _tapButton))

    std::size_t _activeItemIndex = 0;
};

}  // namespace game
