#pragma once

#include "engine/base/Map.h"
#include "engine/ui/Button.h"
#include "runner/event/CollectibleItem.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// A find's sticker in the album, and in the list from which the Tracker's goal is chosen. It may be tapped;
/// what is not found yet only shows how rare it is, and from which metre on it lies about.
class AlpacaRunAlbumItem : public Component {
 public:
    const Shared<const CollectibleItem>& Item() const { return _item; }
    void SetItem(Shared<const CollectibleItem> item);
    /// A mark tells of a reward that still waits.
    void SetRewardClaimed(bool claimed);
    /// Not found yet, and nothing to tap.
    void SetToLocked();
    /// Pale, as what another animal finds.
    void SetAnimalMismatch();
    void SetAnimalMatch();
    Button& ItemButton() const { return Need<Button>(); }

 private:
    Ref<Image> _card, _itemImage, _dropShadow, _itemRarityIcon;
    Ref<Text> _lockedDistance;
    Ref<SceneObject> _rewardIndicator;
    Map<ItemRarity, Sprite> _cards;
    Sprite _lockedCard, _lockedImage;
    BOOST_DESCRIBE_CLASS(AlpacaRunAlbumItem, (Component), (), (),
                         (_card, _itemImage, _dropShadow, _itemRarityIcon, _lockedDistance, _rewardIndicator,
                          _cards, _lockedCard, _lockedImage))

    Shared<const CollectibleItem> _item;
    bool _rewardClaimed = false;
};

}  // namespace game
