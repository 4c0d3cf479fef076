#include "story/dialogues/BaseStoryPopup.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/draw/Stage.h"
#include "story/dialogues/SingleStoryPopup.h"
#include "story/dialogues/StoryPopup.h"
#include "ui/popup/PopupService.h"

namespace game {

PopupManner BaseStoryPopup::Manner() const {
    return {.OpenClip = "Story_Open",
            .CloseClip = "Story_Close",
            .OpenSeconds = 0.5,  // a tap that was meant for what lay there before turns no page
            .Screen = {.Shows = Canvases{CanvasName::Popup}, .HoldsAll = true, .Blurs = true}};
}

void OpenStoryPopup(const Shared<const StoryDialogue>& dialogue) {
    App::Stage().Melt(0.2);  // the interface goes
    auto& popups = GetService<PopupService>();
    if (dialogue->DialogueType == StoryDialogueType::Single) {
        popups.OpenPopup<SingleStoryPopup>({dialogue});
    } else {
        popups.OpenPopup<StoryPopup>({dialogue});
    }
}

bool IsStoryPopupOpen() {
    auto& popups = GetService<PopupService>();
    return popups.CheckPopupOpen<StoryPopup>() || popups.CheckPopupOpen<SingleStoryPopup>();
}

}  // namespace game
