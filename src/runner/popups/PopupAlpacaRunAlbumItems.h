#pragma once

#include <vector>

#include "runner/event/CollectibleItem.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class EventAlpacaRun;

struct PopupDataAlpacaRunAlbumItems {
    std::vector<Shared<const CollectibleItem>> Items;  // one at least
    std::size_t SelectedItemIndex = 0;
};

/// Pages through the finds of the album, round and round: what there is to say of each, on its back where it
/// lies about and what it is worth, and a reward for having found it, once.
class PopupAlpacaRunAlbumItems : public Popup<PopupDataAlpacaRunAlbumItems> {
 public:
    PopupManner Manner() const override { return {}; }

 private:
    void Fill() override;
    void Turn(std::size_t by);
    void Flip();
    void ShowItem();
    void ClaimItemReward();
    const CollectibleItem& Item() const { return *Data().Items.at(_selectedIndex); }

    Ref<SceneObject> _contentOverview, _contentDescription;
    Ref<Text> _itemName, _itemDescription, _descriptionText, _minDistance, _upgradeCurrency, _score,
        _rewardAmount;
    Ref<Image> _itemImage, _itemRarityIcon, _rewardIcon;
    Ref<Button> _buttonInfo, _buttonNext, _buttonPrevious, _rewardButton;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunAlbumItems, (BasePopup), (), (),
                         (_contentOverview, _contentDescription, _itemName, _itemDescription,
                          _descriptionText, _minDistance, _upgradeCurrency, _score, _rewardAmount, _itemImage,
                          _itemRarityIcon, _rewardIcon, _buttonInfo, _buttonNext, _buttonPrevious,
                          _rewardButton))

    Ref<EventAlpacaRun> _event;
    std::size_t _selectedIndex = 0;
};

}  // namespace game
