#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runner/event/CollectibleItem.h"

namespace game {

/// One kind of what a run has brought, in its result: what it is, how rare, how many, and what each of them
/// is worth. It is not seen before `StartFadeInAnimation`, so that they come one after another.
class AlpacaRunCollectedItem : public Component {
 public:
    void Setup(const CollectedItem& collected, bool isNew);
    void StartFadeInAnimation();

 private:
    Ref<Image> _itemImage, _rarityIcon;
    Ref<Text> _countText, _scoreText, _upgradeCurrencyText;
    Ref<SceneObject> _newMark;
    BOOST_DESCRIBE_CLASS(AlpacaRunCollectedItem, (Component), (), (),
                         (_itemImage, _rarityIcon, _countText, _scoreText, _upgradeCurrencyText, _newMark))
};

}  // namespace game
