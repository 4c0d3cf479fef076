#include "story/dialogues/StoryPopupCharacterData.h"

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "story/CharacterEntry.h"

namespace game {

REGISTER(StoryPopupCharacterData);

namespace {

bool IsSameFigure(const StoryCharacter& one, const StoryCharacter& other) {
    if (one.AnimatedCharacter != other.AnimatedCharacter) return false;
    return one.AnimatedCharacter ? one.CharacterPrefab == other.CharacterPrefab
                                 : one.CharacterSprite == other.CharacterSprite;
}

}  // namespace

void StoryPopupCharacterData::Setup(const Shared<const StoryCharacter>& character, bool isTalking,
                                    StoryCharacterAnimation mood) {
    SetActive(character != nullptr);
    const auto before = std::exchange(_actualCharacter, character);
    // Somebody whose name comes out is still the same.
    const bool comes = !before || !character || !IsSameFigure(*before, *character);
    const bool turns = std::exchange(_isTalking, isTalking) != isTalking;
    if (!character) return;
    if (!isTalking) mood = StoryCharacterAnimation::Normal;
    comes ? _characterEntry->Setup(*character, mood, false) : _characterEntry->SetMood(mood);
    if (comes || turns) Light(comes ? 0 : 0.25);
}

void StoryPopupCharacterData::Light(double seconds) {
    constexpr float SilentSize = 0.85f, SilentBrightness = 150 / 255.0f;
    const float brightness = _isTalking ? 1 : SilentBrightness;
    Tween(*this).Scale(_isTalking ? 1 : SilentSize, seconds);
    _characterEntry->TintPicture({brightness, brightness, brightness}, seconds);
}

}  // namespace game
