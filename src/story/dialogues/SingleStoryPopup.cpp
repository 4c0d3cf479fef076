#include "story/dialogues/SingleStoryPopup.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Layout.h"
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
    auto& view = Instantiate(prefab, *_dialoguePartParent);
    view.Setup(part, isImage ? "" : StoryDialogue().LineText(_counter));
    KeepInSight(*view.Object().Area());
    GetService<SoundService>().PlaySound("Effects", "bubble_effect_04");

    const bool isLast = ++_counter == parts.size();
    _skipButton->SetActive(!isLast);
    _continueText->SetActive(!isLast);
    _ending->SetActive(isLast);
}

/// The column has only so much room above the buttons: those who talk for long push it up.
void SingleStoryPopup::KeepInSight(const Area& latest) {
    Layout::ArrangeAll(*_dialoguePartParent);
    const float below =
        _dialoguePartParent->Area()->Bounds().y - latest.Object().LocalPosition().y - latest.Bounds().y;
    if (below <= 0) return;
    if (!_top) _top = _dialoguePartParent->LocalPosition();
    Tween(*_dialoguePartParent).LocalMove(*_top + Vector3(0, below), 0.25);
}

}  // namespace game
