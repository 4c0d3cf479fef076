#pragma once

#include "story/dialogues/StoryDialogue.h"
#include "ui/popup/Popup.h"

namespace game {

struct StoryPopupData {
    Shared<const game::StoryDialogue> StoryDialogue;
    PopupType Type = PopupType::NonStackable;
};

/// A dialogue on the screen, in the form that its type asks for. It has the screen for itself while it is
/// open, and can be left at any line. `StoryService` remembers who has seen it, however it closes.
class BaseStoryPopup : public Popup<StoryPopupData> {
 public:
    PopupManner Manner() const override;

 protected:
    const game::StoryDialogue& StoryDialogue() const { return *Data().StoryDialogue; }

 private:
    BOOST_DESCRIBE_CLASS(BaseStoryPopup, (Popup<StoryPopupData>), (), (), ())
};

/// Whether or not the player knows the dialogue.
void OpenStoryPopup(const Shared<const StoryDialogue>& dialogue);
bool IsStoryPopupOpen();

}  // namespace game
