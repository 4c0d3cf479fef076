#include "core/app/RewardFlights.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(RewardFlights);

void RewardFlights::CollectBeautifyReward(const BeautifyItem&, Vector3, bool) {}
void RewardFlights::CollectItem(ItemType, std::int32_t, Vector3, bool) {}
void RewardFlights::CollectEventItem(Sprite, std::int32_t, Vector3, Vector3) {}
void RewardFlights::PlayFlyingItemEffect(Sprite, std::int32_t, Vector3, SceneObject&, double) {}

}  // namespace game
