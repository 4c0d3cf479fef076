#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"
#include "park/data/BeautifyObjectData.h"
#include "park/data/BeautifyState.h"
#include "park/objects/BeautifyObjectVisualChange.h"

namespace engine {
class Animation;
struct AnimationClip;
}  // namespace engine

namespace game {

class BeautifyObject;

/// One stage of a park object. It sits below the object, which leads it from state to state:
///
///     { "name": "stage2", "BeautifyObjectVisual": { "changes": [ … ] }, "children": [
///         { "name": "look", "prefab": "Carousel" }, { "name": "displayPosition", "position": [0, 3, 0] } ] }
///
/// Its look is seen once it is built, and until a later stage is. One that stays is seen for good, such as a
/// fence around what grows. It comes as its `buildClip` and a `Timeline` beside it say; without both it
/// rises from the ground.
class BeautifyObjectVisual : public Component {
 public:
    void Setup(game::BeautifyObject& owner, Shared<const game::BeautifyObjectVisualData> data,
               game::BeautifyState state);

    game::BeautifyObject& BeautifyObject() const { return *_owner; }
    const Shared<const game::BeautifyObjectVisualData>& BeautifyObjectVisualData() const { return _data; }
    game::BeautifyState BeautifyState() const { return _state; }
    /// What changes around it then grows outwards from it. Where it is finished, that waits for
    /// `GrowChanges`.
    void SetBeautifyState(game::BeautifyState state);

    /// What the player gets for building it.
    const std::vector<BeautifyItem>& UpgradeRewards() const { return _data->BeautifyUpgradeRewards; }
    /// Above what is to be seen: where its marker floats.
    SceneObject& DisplayPosition() const;

    bool Stays() const { return _stays; }
    void ShowLook(bool isSeen);
    /// What its state changes around it: at once, or growing outwards from it.
    void MakeChanges() const;
    void GrowChanges() { StartRoutine(Grow(_state)); }
    /// The new look arrives, in the way that it has for that. Tells how many seconds this takes.
    float Arrive();
    /// As it is after that.
    void PoseArrived();

    /// Throws when a change paints with a letter that its map doesn't know, or its clip moves what it lacks.
    void CheckContent() const;

 private:
    Animation& Motion() const;
    Routine Grow(game::BeautifyState state);

    Optional<SceneObject> _look, _displayPosition;
    bool _stays = false;
    OrNone<Shared<const AnimationClip>> _buildClip;  // of the stage's object
    std::vector<BeautifyObjectVisualChange> _changes;
    BOOST_DESCRIBE_CLASS(BeautifyObjectVisual, (Component), (), (),
                         (_look, _displayPosition, _stays, _buildClip, _changes))

    Ref<game::BeautifyObject> _owner;
    Shared<const game::BeautifyObjectVisualData> _data;
    game::BeautifyState _state = game::BeautifyState::Locked;
};

}  // namespace game
