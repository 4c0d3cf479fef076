#pragma once

#include "animals/dressing/DressableAnimal.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
struct AnimationClip;
class Burst;
}  // namespace engine

namespace game {

class CustomizationRotationElement;

/// The close-up: a round stage with a camera and an input mode of its own, on which an animal is dressed. It
/// turns under the player's finger, and the animal with it. `CustomizationService` makes it for that time.
class Customization : public Component {
 public:
    /// Comes onto the stage while whoever was there leaves it.
    Routine Enter(Shared<const DressableAnimal> animal);
    /// Leaves the stage empty, with a bow first if it likes what it wears.
    Routine Leave(bool bows);
    /// It has got something new.
    void Rejoice();

    CustomizationRotationElement& RotationElement() const { return *_rotationElement; }
    AnimalModel* Model() const { return _model.Get(); }

    void Created() override;

 private:
    void ShowHeading(float degrees);
    void SendAway();

    Ref<CustomizationRotationElement> _rotationElement;
    Ref<SceneObject> _animal;  // copied for each that comes
    // How that moves:
    Shared<const AnimationClip> _walkClip, _arriveClip, _rejoiceClip, _bowClip;
    Ref<Burst> _hearts;
    BOOST_DESCRIBE_CLASS(Customization, (Component), (), (),
                         (_rotationElement, _animal, _walkClip, _arriveClip, _rejoiceClip, _bowClip, _hearts))

    Ref<Animation> _walker;
    Ref<AnimalModel> _model;
};

}  // namespace game
