#include "trials/TellsStory.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "story/StoryService.h"

namespace game {

REGISTER(TellsStory);

void TellsStory::Created() {
    Need<Button>().OnClicked.Add(this, [this] {
        if (!_telling.Running()) _telling = StartRoutine(Tell());
    });
}

Routine TellsStory::Tell() {
    auto& stories = GetService<StoryService>();
    stories.SetStoryActive(true);
    stories.OnStoryTriggered.Raise("Trial");
    co_await Seconds(_seconds);
    stories.SetStoryActive(false);
    stories.OnStorySeen.Raise("Trial");
}

}  // namespace game
