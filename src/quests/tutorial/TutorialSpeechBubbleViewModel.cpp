#include "quests/tutorial/TutorialSpeechBubbleViewModel.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/ui/Text.h"
#include "quests/tutorial/TutorialStepTemplate.h"
#include "quests/tutorial/TutorialTemplate.h"
#include "story/CharacterEntry.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(TutorialSpeechBubbleViewModel);

void TutorialSpeechBubbleViewModel::FadeIn(const TutorialStepTemplate& step) {
    _titleText->SetText(step.LocalizedBubbleTitle());
    _descriptionText->SetText(step.LocalizedBubbleDescription());
    _position = step.SpeechBubblePosition();
    const bool wasShown = std::exchange(_isShown, true);
    if (wasShown) {  // by the step before, in which the same one spoke
        _characterEntry->SetMood(step.StoryCharacterAnimation());
    } else {
        _characterEntry->Setup(step.Tutorial().TutorialCharacter(), step.StoryCharacterAnimation(), false);
        _height.reset();
    }
    _isPlaced = false;
    _leaving.Stop();
    SetActive(true);
    _tutAnimation->Play(wasShown ? "TutorialBubble_Wobble" : "TutorialBubble_FadeIn");
    GetService<SoundService>().PlaySound("Effects", wasShown ? "Click" : "bubble_effect_04");
}

void TutorialSpeechBubbleViewModel::FadeOut() {
    if (!std::exchange(_isShown, false)) return;
    GetService<SoundService>().PlaySound("Effects", "bubble_effect_04", {.Pitch = -1});
    _leaving = StartRoutine(Leave());
}

Routine TutorialSpeechBubbleViewModel::Leave() {
    _characterEntry->FadeOut();
    co_await Seconds(_tutAnimation->Play("TutorialBubble_FadeOut"));
    SetActive(false);
}

/// Until somebody says the next thing it stays where it is, as long as that is free.
void TutorialSpeechBubbleViewModel::Avoid(const std::vector<Rect>& places) {
    if (!_isShown || (_isPlaced && IsFree(*_height, places))) return;
    const auto free =
        std::find_if(_heights.begin(), _heights.end(), [&](float height) { return IsFree(height, places); });
    float height = free == _heights.end() ? _heights[0] : *free;
    if (_position) height = _positions.At(*_position);
    _isPlaced = true;
    const auto before = std::exchange(_height, height);
    if (before == height) return;
    StopTweens(*this);
    if (!before) return Object().SetLocalPosition({0, height});  // it pops up there
    Tween(*this).LocalMove({0, height}, 0.3, Ease::OutBack);
}

bool TutorialSpeechBubbleViewModel::IsFree(float height, const std::vector<Rect>& places) const {
    Rect own = Object().Area()->Bounds();
    own.y += height;
    return std::none_of(places.begin(), places.end(), [&](const Rect& place) {
        const Rect covered = Overlap(own, place);
        return covered.width > 0 && covered.height > 0;
    });
}

}  // namespace game
