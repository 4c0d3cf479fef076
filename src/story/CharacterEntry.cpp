#include "story/CharacterEntry.h"

#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "story/StoryCharacter.h"

namespace game {

REGISTER(CharacterEntry);

void CharacterEntry::Setup(const StoryCharacter& character, StoryCharacterAnimation animation,
                           bool showName) {
    _characterNameText->SetText(character.ShownName());
    _characterNameBorderImage->SetActive(showName);
    _characterNameBorderImage->SetColor(character.BorderColor);
    _characterPortraitBorderImage->SetColor(character.CharacterBorderColor);

    _animatedParent->SetActive(character.AnimatedCharacter);
    _spriteParent->SetActive(!character.AnimatedCharacter);
    if (character.AnimatedCharacter) {
        ShowFigure(character, animation);
    } else {
        _spriteImage->SetSprite(character.CharacterSprite);
    }
    Need<Animation>().Play(_openAnimationName);
}

void CharacterEntry::ShowFigure(const StoryCharacter& character, StoryCharacterAnimation animation) {
    if (_characterAnimator) {
        _characterAnimator->SetActive(false);  // it is there until the end of the frame
        _characterAnimator->Object().Destroy();
    }
    _characterAnimator = Instantiate(character.CharacterPrefab, *_animatedParent);
    _characterAnimator->SetBool(NameOf(animation), true);
}

void CharacterEntry::SetMood(StoryCharacterAnimation animation) {
    if (!_characterAnimator) return;
    _characterAnimator->ClearBools();
    _characterAnimator->SetBool(NameOf(animation), true);
}

void CharacterEntry::TintPicture(const Color& color, double seconds) {
    Tween(_spriteImage).Color(color, seconds);
    if (_characterAnimator) Tween(_characterAnimator->Need<Image>()).Color(color, seconds);
}

void CharacterEntry::FadeOut() { Need<Animation>().Play(_closeAnimationName); }

}  // namespace game
