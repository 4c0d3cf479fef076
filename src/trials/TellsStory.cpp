#include "trials/TellsStory.h"

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "story/dialogues/BaseStoryPopup.h"

namespace game {

REGISTER(TellsStory);
REGISTER(TellsAllStories);

void TellsStory::Created() {
    Need<Button>().OnClicked.Add(this, [this] { OpenStoryPopup(_dialogue); });
}

void TellsStory::SetDialogue(Shared<const StoryDialogue> dialogue) {
    _dialogue = std::move(dialogue);
    Object().SetName(_dialogue->Name());
    Object().GetInChildren<Text>()->SetText(_dialogue->Name());
}

void TellsAllStories::Started() {
    for (auto& dialogue : App::Content().All<StoryDialogue>()) {
        Instantiate(_button, Object()).SetDialogue(dialogue);
    }
}

}  // namespace game
