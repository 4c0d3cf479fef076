#include "story/dialogues/DialoguePartView.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "story/CharacterEntry.h"
#include "story/dialogues/StoryDialogue.h"

namespace game {

REGISTER(DialoguePartView);

void DialoguePartView::Setup(const StoryDialoguePart& part, const std::string& text) {
    if (_imageImage) return _imageImage->SetSprite(part.BigImage);
    const StoryCharacter& speaker = *part.CharacterInformation;
    const bool isThought = part.Type == StoryDialoguePartType::Think;
    _speakBorderImage->SetActive(!isThought);
    _thinkBorderImage->SetActive(isThought);
    for (auto* border : {&_speakBorderImage, &_thinkBorderImage, &_thinkBubble1Image, &_thinkBubble2Image})
        (*border)->SetColor(speaker.BorderColor);
    _text->SetText(text);
    _characterEntry->Setup(speaker, part.CharacterAnimation, true);
}

}  // namespace game
