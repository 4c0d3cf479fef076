#pragma once

#include "animals/feeding/AnimalData.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

/// A kind of piece that an animal can be fed with, and how many of them the player has.
class AnimalViewPuzzleEntry : public Component {
 public:
    Signal<AnimalViewPuzzleEntry&> OnSelect;

    void Setup(const AnimalPuzzleData& piece);
    const AnimalPuzzleData& Piece() const { return _piece; }
    Sprite Icon() const;
    void Refresh();
    void SetSelected(bool isSelected);
    /// Those that the player has, without those on their way to the animal.
    std::int32_t Left() const;
    void Leave() { ++_flying, Refresh(); }
    void Arrive() { --_flying, Refresh(); }

 private:
    Ref<Button> _selectButton;
    Ref<Text> _amountText;
    Ref<Image> _iconImage;
    Ref<SceneObject> _selectObject, _emptyObject;
    BOOST_DESCRIBE_CLASS(AnimalViewPuzzleEntry, (Component), (), (),
                         (_selectButton, _amountText, _iconImage, _selectObject, _emptyObject))

    AnimalPuzzleData _piece;
    std::int32_t _flying = 0;
};

}  // namespace game
