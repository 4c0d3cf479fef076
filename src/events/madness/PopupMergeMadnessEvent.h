#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

/// Who hosts the event speaks to the player: with one of some lines that follow each other in the table
/// "Popup", such as "merge_madness_0" to "merge_madness_4". Both buttons close it.
class PopupMergeMadnessEvent : public Popup<> {
 public:
    void CheckContent() const;

 private:
    void Fill() override;

    Ref<Text> _speechBubbleText;
    Ref<Button> _startButton;
    int _firstLine = 0, _lastLine = 0;
    BOOST_DESCRIBE_CLASS(PopupMergeMadnessEvent, (BasePopup), (), (),
                         (_speechBubbleText, _startButton, _firstLine, _lastLine))
};

}  // namespace game
