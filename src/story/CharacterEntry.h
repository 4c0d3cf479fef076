#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/Color.h"
#include "engine/scene/Component.h"
#include "story/StoryCharacterAnimation.h"

namespace engine {
class Animator;
class Image;
class Text;
}  // namespace engine

namespace game {

struct StoryCharacter;

/// The portrait of somebody who speaks to the player, alive or still, with or without a name.
class CharacterEntry : public Component {
 public:
    void Setup(const StoryCharacter& character, StoryCharacterAnimation animation, bool showName);
    /// Of whoever is shown.
    void SetMood(StoryCharacterAnimation animation);
    /// The figure alone, without frame and name.
    void TintPicture(const Color& color, double seconds);
    void FadeOut();

 private:
    void ShowFigure(const StoryCharacter& character, StoryCharacterAnimation animation);

    Ref<SceneObject> _spriteParent, _animatedParent;
    Ref<Image> _characterPortraitBorderImage, _characterNameBorderImage, _spriteImage;
    Ref<Text> _characterNameText;
    std::string _openAnimationName = "CharacterEntryFadeIn", _closeAnimationName = "CharacterEntryFadeOut";
    BOOST_DESCRIBE_CLASS(CharacterEntry, (Component), (), (),
                         (_spriteParent, _animatedParent, _characterPortraitBorderImage,
                          _characterNameBorderImage, _spriteImage, _characterNameText, _openAnimationName,
                          _closeAnimationName))

    Ref<Animator> _characterAnimator;  // of the figure that it shows
};

}  // namespace game
