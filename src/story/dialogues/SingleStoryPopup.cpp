#include "story/dialogues/SingleStoryPopup.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "story/dialogues/DialoguePartView.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(SingleStoryPopup);

void SingleStoryPopup::Fill() {
    _nextButton->OnClicked.Add(this, &SingleStoryPopup::NextClick);
    _skipButton->OnClicked.Add(this, &SingleStoryPopup::Close);
    NextClick();
}

void SingleStoryPopup::NextClick() {
    auto& parts = StoryDialogue().DialogueParts;
    if (_counter == parts.size()) return;
    auto& part = parts[_counter];
    const bool isImage = part.Type == StoryDialoguePartType::Image;
    const bool isRight = part.Position == StoryDialoguePartPosition::Right;
    auto& prefab = isImage   ? _dialoguePartPrefabImage
                   : isRight ? _dialoguePartPrefabRight
                             : _dialoguePartPrefabLeft;
    Instantiate(prefab, *_dialoguePartParent).Setup(part, isImage ? "" : StoryDialogue().LineText(_counter));
    GetService<SoundService>().PlaySound("Effects", "bubble_effect_04");

    const bool isLast = ++_counter == parts.size();
    _skipButton->SetActive(!isLast);
    _continueText->SetActive(!isLast);
    _ending->SetActive(isLast);
}

}  // namespace game
