#include "story/dialogues/StoryPopup.h"

#include <cmath>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "story/dialogues/StoryPopupCharacterData.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(StoryPopup);

void StoryPopup::Fill() {
    _descriptionButton->OnClicked.Add(this, &StoryPopup::DescriptionButtonClick);
    ShowText();
    _contentParent->SetSize({_contentParent->Size().x, ContentHeight()});
    ShowCharacters();
}

/// Taps in a hurry don't pass over a line.
void StoryPopup::DescriptionButtonClick() {
    if (_turning.Running()) return;
    if (_index + 1 == StoryDialogue().DialogueParts.size()) return Close();
    ++_index;
    _turning = StartRoutine(NextLine());
}

Routine StoryPopup::NextLine() {
    ShowText();
    ShowCharacters();
    const float width = _contentParent->Size().x;
    Tween(_contentParent)
        .Count(_contentParent->Size().y, ContentHeight(), 0.25, {this, [this, width](float height) {
                                                                     _contentParent->SetSize({width, height});
                                                                 }});
    co_await Seconds(PopupAnimation().Play("Story_Next"));
}

void StoryPopup::ShowText() {
    // No page is turned before the first line, whoever says it.
    const bool isWritten = _index == 0 || StoryDialogue().DialogueParts[_index].LeftCharacterIsTalking;
    GetService<SoundService>().PlaySound("Effects", isWritten ? "Writing (5)" : "Book Page (2)");
    _descriptionText->SetText(StoryDialogue().LineText(_index));
}

float StoryPopup::ContentHeight() const { return _descriptionText->PreferredSize().y + _heightAroundText; }

void StoryPopup::ShowCharacters() {
    auto& part = StoryDialogue().DialogueParts[_index];
    auto& left = part.LeftCharacterInformation;
    // Whoever stands on the right is there to talk with somebody.
    auto right = left ? part.RightCharacterInformation : nullptr;
    _leftCharacter->Setup(left, part.LeftCharacterIsTalking, part.CharacterAnimation);
    _rightCharacter->Setup(right, part.RightCharacterIsTalking, part.CharacterAnimation);
    _characterNameBorderImage->SetActive(left != nullptr);
    if (part.LeftCharacterIsTalking && left) return ShowName(*left, true);
    if (right) ShowName(*right, false);
}

void StoryPopup::ShowName(const StoryCharacter& speaker, bool isLeft) {
    _characterNameText->SetText(speaker.ShownName());
    _characterNameBorderImage->SetColor(speaker.BorderColor);
    Area& plate = *_characterNameBorderImage->Object().Area();
    const Vector2 place = plate.AnchoredPosition();
    plate.SetAnchoredPosition({isLeft ? -std::abs(place.x) : std::abs(place.x), place.y});
}

}  // namespace game
