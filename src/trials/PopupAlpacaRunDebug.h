#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "runner/event/CollectibleItem.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// A metre of the runs of this window: how many finds of each rarity may lie there, and which.
class AlpacaRunDebugDistanceSpawns : public Component {
 public:
    void Setup(std::int32_t distance, const std::vector<Shared<const CollectibleItem>>& items);

 private:
    Ref<Text> _distanceText, _rarityAmount1, _rarityAmount2, _rarityAmount3, _rarityAmount4, _rarityAmount5;
    Template<Image> _debugItemPrefab;
    Ref<SceneObject> _debugItemContainer;
    BOOST_DESCRIBE_CLASS(AlpacaRunDebugDistanceSpawns, (Component), (), (),
                         (_distanceText, _rarityAmount1, _rarityAmount2, _rarityAmount3, _rarityAmount4,
                          _rarityAmount5, _debugItemPrefab, _debugItemContainer))
};

/// Tells developers what may lie where in runs now.
class PopupAlpacaRunDebug : public Popup<> {
 private:
    void Fill() override;

    std::vector<std::int32_t> _distances;  // in metres
    Template<AlpacaRunDebugDistanceSpawns> _distanceSpawnsPrefab;
    Ref<SceneObject> _distanceSpawnsContainer;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunDebug, (BasePopup), (), (),
                         (_distances, _distanceSpawnsPrefab, _distanceSpawnsContainer))
};

}  // namespace game
