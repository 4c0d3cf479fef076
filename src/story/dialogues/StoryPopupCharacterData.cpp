#include "story/dialogues/StoryPopupCharacterData.h"

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "story/CharacterEntry.h"

namespace game {

REGISTER(StoryPopupCharacterData);

void StoryPopupCharacterData::Setup(const Shared<const StoryCharacter>& character, bool isTalking,
                                    StoryCharacterAnimation mood) {
    SetActive(character != nullptr);
    const bool comes = std::exchange(_actualCharacter, character) != character;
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
