#pragma once

#include <vector>

#include "animals/dressing/CustomizationAnimalPicture.h"
#include "engine/scene/Template.h"

namespace game {

class CarouselUIElement;

/// The faces of all animals, in a ring that a finger turns; where there are few, each is there several times.
/// A tap on one asks for that animal to be dressed next; until it has come, no other one can be asked for.
class CustomizationAnimalPicturePanel : public Component {
 public:
    Signal<Shared<const DressableAnimal>> OnSwitchCustomisation;

    void SetUp(const DressableAnimal& dressed);
    void ReactivateButtons() { _clickable = true; }

 private:
    void OnClickOnFace(std::size_t index);

    Template<CustomizationAnimalPicture> _animalPicturePrefab;
    Ref<CarouselUIElement> _carousel;
    BOOST_DESCRIBE_CLASS(CustomizationAnimalPicturePanel, (Component), (), (),
                         (_animalPicturePrefab, _carousel))

    std::vector<Ref<CustomizationAnimalPicture>> _animalPictures;
    bool _clickable = true;
};

}  // namespace game
