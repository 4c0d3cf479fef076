#pragma once

#include "quests/special/SpecialQuestData.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

struct PopupSpecialQuestData {
    Shared<const SpecialQuestData> Quest;
};

/// Introduces the next special quest with the one who asks for it, and starts it when the player agrees.
class PopupSpecialQuest : public Popup<PopupSpecialQuestData> {
 public:
    PopupManner Manner() const override {
        return {.ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Merge, CanvasName::Popup}}};
    }

 private:
    void Fill() override;
    void Start();

    Ref<SceneObject> _parentCharacter;
    Ref<Text> _descriptionText;
    Ref<Button> _solveButton;
    BOOST_DESCRIBE_CLASS(PopupSpecialQuest, (BasePopup), (), (),
                         (_parentCharacter, _descriptionText, _solveButton))
};

}  // namespace game
