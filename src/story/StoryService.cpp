#include "story/StoryService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(StoryService);

void StoryService::SetStoryActive(bool is) {
    const ScreenNeeds needs{.Shows = Canvases{CanvasName::Popup}, .HoldsPopups = true, .Blurs = true};
    _screen = is ? ScreenClaim(this, needs) : ScreenClaim();
}

}  // namespace game
