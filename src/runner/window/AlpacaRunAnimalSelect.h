#pragma once

#include "core/Engine.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
class Button;
class Text;
}  // namespace engine

namespace game {

class AnimalModel;
class CustomizationRotationElement;
class FingerSurface;
struct SelectableAnimal;

/// The animals that run, one at a time, on a round stage that a finger turns. Arrows lead from one to the
/// next. One that doesn't live in the park yet is a dark shape, and a line says what brings it there.
class AlpacaRunAnimalSelect : public Component {
 public:
    Signal<> OnAnimalChanged;

    const SelectableAnimal& Animal() const;

    void Created() override;

 private:
    void SetAnimalSelect(std::size_t index);
    void Step(std::size_t by);
    void RotateAnimal(float degrees);

    Ref<SceneObject> _animalSelectSpawnPoint, _lockImage;
    Ref<Text> _animalName, _lockHint;
    Ref<Animation> _walker;
    Ref<FingerSurface> _dragSurface;
    Ref<CustomizationRotationElement> _rotationElement;
    Ref<Button> _selectNextAnimal, _selectPreviousAnimal;
    BOOST_DESCRIBE_CLASS(AlpacaRunAnimalSelect, (Component), (), (),
                         (_animalSelectSpawnPoint, _lockImage, _animalName, _lockHint, _walker, _dragSurface,
                          _rotationElement, _selectNextAnimal, _selectPreviousAnimal))

    std::size_t _index = 0;
    Ref<AnimalModel> _currentSelectedAnimal;
};

}  // namespace game
