#pragma once

#include "animals/dressing/DressableAnimal.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

enum class AnimalPictureStatus : std::int32_t { Active, Inactive, Locked, Unknown };

/// The face of an animal in the ring above the one that is dressed. Only those that could take its place
/// answer a tap.
class CustomizationAnimalPicture : public Component {
 public:
    void Setup(const Shared<const DressableAnimal>& animal, AnimalPictureStatus status);
    void UpdateStatus(AnimalPictureStatus status);
    AnimalPictureStatus Status() const { return _status; }
    const Shared<const DressableAnimal>& Animal() const { return _animal; }
    engine::Button& Button() const { return *_button; }

 private:
    Ref<engine::Button> _button;
    Ref<Image> _animalImage;
    Ref<SceneObject> _chosen, _lockImage, _question;
    BOOST_DESCRIBE_CLASS(CustomizationAnimalPicture, (Component), (), (),
                         (_button, _animalImage, _chosen, _lockImage, _question))

    Shared<const DressableAnimal> _animal;
    AnimalPictureStatus _status = AnimalPictureStatus::Unknown;
};

}  // namespace game
