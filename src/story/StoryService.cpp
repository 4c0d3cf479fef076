#include "story/StoryService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(StoryService);

Routine StoryService::Load() {
    co_await PreloadData<StoryCharacter>(_preloadLabelsCharacter, {this, &StoryService::CharacterLoaded});
}

void StoryService::CharacterLoaded(Shared<const StoryCharacter> character) {
    _storyCharacters[character->CharacterName] = character;
}

void StoryService::SetStoryActive(bool is) {
    const ScreenNeeds needs{.Shows = Canvases{CanvasName::Popup}, .HoldsPopups = true, .Blurs = true};
    _screen = is ? ScreenClaim(this, needs) : ScreenClaim();
}

}  // namespace game
