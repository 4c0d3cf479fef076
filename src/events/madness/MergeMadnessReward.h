#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace engine {
class Burst;
class Image;
}  // namespace engine

namespace game {

class EventRewardEntry;
struct EventMergeMadnessStep;

/// A step on the ladder of the merge rush, with the rungs that lead to it and a bubble with what it gives.
class MergeMadnessReward : public Component {
 public:
    void Setup(const EventMergeMadnessStep& step);
    /// How much of the way to it is done, from 0 to 1. Below that it lies ahead; above, it has been reached.
    void ShowClimbed(float share);

 private:
    enum class Stage { Ahead, Next, Reached };
    struct Look {
        Sprite Dot, Bubble, Tail;
        BOOST_DESCRIBE_CLASS(Look, (), (Dot, Bubble, Tail), (), ())
    };
    void Show(Stage stage);

    Template<EventRewardEntry> _rewardPrefab;
    Ref<SceneObject> _rewardParent, _rungs;
    Ref<Image> _dotImage;
    Optional<Image> _bubbleImage, _tailImage;
    Ref<Burst> _sparks;
    Sprite _climbedRung;
    Look _ahead, _next, _reached;
    BOOST_DESCRIBE_CLASS(MergeMadnessReward, (Component), (), (),
                         (_rewardPrefab, _rewardParent, _rungs, _dotImage, _bubbleImage, _tailImage, _sparks,
                          _climbedRung, _ahead, _next, _reached))

    std::optional<Stage> _stage;  // that it shows
};

}  // namespace game
