#pragma once

#include "animals/feeding/AnimalData.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class AnimalLevelBadge;
class AnimalViewRewardEntryRewardEntry;

/// A level in an animal's popup: what it gives, and whether the player can claim that, has had it, or has yet
/// to feed for it. Above the highest level stands what each full bar gives there.
class AnimalViewRewardEntry : public Component {
 public:
    /// The player asks what something is that it gives.
    Signal<AnimalViewRewardEntryRewardEntry&> OnSelect;
    /// The player has what it gives.
    Signal<> OnClaimed;

    void Setup(const Shared<const AnimalData>& animal, std::int32_t level);
    void Refresh();

 private:
    void ShowRewards(const AnimalRewardData& level);
    AnimalViewRewardEntryRewardEntry& AddReward();
    void Claim();

    Ref<Button> _claimButton;
    Ref<SceneObject> _claimedObject, _claimable, _next, _ahead, _way;
    Ref<SceneObject> _rewardParent;
    Ref<AnimalLevelBadge> _levelBadge;
    Ref<Image> _levelFill;  // of the way from the level below
    Template<AnimalViewRewardEntryRewardEntry> _rewardPrefab;
    Sprite _dressingSprite, _sceneSprite;
    BOOST_DESCRIBE_CLASS(AnimalViewRewardEntry, (Component), (), (),
                         (_claimButton, _claimedObject, _claimable, _next, _ahead, _way, _rewardParent,
                          _levelBadge, _levelFill, _rewardPrefab, _dressingSprite, _sceneSprite))

    Shared<const AnimalData> _animal;
    std::int32_t _level = 0;
};

}  // namespace game
