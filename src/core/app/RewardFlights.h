#pragma once

#include "core/services/Service.h"
#include "engine/draw/Picture.h"
#include "park/BeautifyItem.h"
#include "ui/shop/ItemType.h"

namespace game {

/// Shows the player what they get: icons fly from where it came from to the place that counts it, and burst
/// there. With `increaseInventoryItem` each icon that lands also gives one, so that the counter rises with
/// them; without it the caller has given them already. Nothing is lost when the game is left before they have
/// landed.
///
/// Places are the canvas's: `Position()` of something on it, or `EffectService::OnCanvas` of a place of the
/// screen.
class RewardFlights : public Service {
 public:
    void CollectBeautifyReward(const BeautifyItem& beautifyItem, Vector3 startPosition,
                               bool increaseInventoryItem);
    void CollectItem(ItemType item, std::int32_t itemAmount, Vector3 startPosition,
                     bool increaseInventoryItem);
    /// What an event counts in, to where the event is shown.
    void CollectEventItem(Sprite itemIcon, std::int32_t itemAmount, Vector3 startPosition,
                          Vector3 endPosition);
    /// Any icon, over so many seconds, to something that may move meanwhile.
    void PlayFlyingItemEffect(Sprite icon, std::int32_t amount, Vector3 startPosition, SceneObject& target,
                              double time);

 private:
    BOOST_DESCRIBE_CLASS(RewardFlights, (Service), (), (), ())
};

}  // namespace game
