#pragma once

#include "engine/ui/Image.h"
#include "runner/event/AlbumReward.h"

namespace game {

/// Beside a `TabButton`: shows which category of the album is on its page, and whether a reward waits there.
class AlpacaRunAlbumButton : public Component {
 public:
    void SetCategoryData(const CollectibleItemCategory& category);
    ItemCategory Category() const { return _category; }
    void SetRewardAvailable(bool available) { _rewardIndicator->SetActive(available); }

 private:
    Ref<Image> _icon;
    Ref<SceneObject> _rewardIndicator;
    BOOST_DESCRIBE_CLASS(AlpacaRunAlbumButton, (Component), (), (), (_icon, _rewardIndicator))

    ItemCategory _category = ItemCategory::LostProperty;
};

}  // namespace game
