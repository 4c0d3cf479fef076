#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

class EventMergeMadness;
class MergeMadnessReward;

/// The ladder of the merge rush with Evelyn on it, who is as high as the player has come: between two steps,
/// too. She climbs there while the popup opens.
class MergeMadnessLadder : public Component {
 public:
    /// With `hasClimbed` she comes from the step before the last one, and passes that.
    void Setup(const EventMergeMadness& event, bool hasClimbed);
    /// How high a page has to be to show all of it.
    float Top() const;

 private:
    void AddSteps(const EventMergeMadness& event);
    void ShowHeight(float steps);

    Template<MergeMadnessReward> _rightRewardPrefab, _leftRewardPrefab, _goalRewardPrefab;
    Ref<SceneObject> _way, _rewardParent, _climber;
    BOOST_DESCRIBE_CLASS(MergeMadnessLadder, (Component), (), (),
                         (_rightRewardPrefab, _leftRewardPrefab, _goalRewardPrefab, _way, _rewardParent,
                          _climber))

    std::vector<Ref<MergeMadnessReward>> _rewards;  // from below
};

}  // namespace game
