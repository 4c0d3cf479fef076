#pragma once

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "story/dialogues/BaseStoryPopup.h"

/// A dialogue is on the screen until `EndStory`; it waits for open popups.
inline void TellStory() {
    game::OpenStoryPopup(engine::App::Content().Get<game::StoryDialogue>("JustPassing"));
}
inline void EndStory() {
    for (auto* popup : engine::App::World().Root().AllInChildren<game::BaseStoryPopup>(true)) {
        popup->CloseAtOnce();
    }
}
