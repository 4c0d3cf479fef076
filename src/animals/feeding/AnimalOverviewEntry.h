#pragma once

#include "animals/feeding/AnimalData.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

class AnimalLevelBadge;

/// An animal in the list of all: who it is, its level, and whether something waits there. One that has not
/// come yet is a shadow with a hint.
class AnimalOverviewEntry : public Component {
 public:
    void Setup(const Shared<const AnimalData>& animal);
    /// Its level and its mark.
    void Refresh();

 private:
    void OpenAnimal();

    Ref<Button> _animalButton;
    Ref<AnimalLevelBadge> _levelBadge;
    Ref<SceneObject> _exclamation, _unlocked, _locked;
    Ref<Text> _animalNameText, _animalDescriptionText;
    Ref<Image> _animalAvatarImage, _ground;
    Color _shadowColor;
    BOOST_DESCRIBE_CLASS(AnimalOverviewEntry, (Component), (), (),
                         (_animalButton, _levelBadge, _exclamation, _unlocked, _locked, _animalNameText,
                          _animalDescriptionText, _animalAvatarImage, _ground, _shadowColor))

    Shared<const AnimalData> _animal;
};

}  // namespace game
