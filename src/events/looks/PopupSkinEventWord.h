#pragma once

#include <string>

#include "engine/base/Shared.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}  // namespace engine

namespace game {

struct EventSkinTemplate;

struct PopupSkinEventData {
    PopupType Type = PopupType::NonStackable;
    Shared<const EventSkinTemplate> Season;
};

/// The host says what a season brings, or that it is over. Both buttons close it.
class PopupSkinEventWord : public Popup<PopupSkinEventData> {
 private:
    void Fill() override;

    Ref<Text> _titleText, _speechText, _descriptionText;
    Ref<SceneObject> _scenery, _character;
    Ref<Button> _startButton;
    std::string _word;  // in the keys of its texts: "Start" or "End"
    BOOST_DESCRIBE_CLASS(PopupSkinEventWord, (BasePopup), (), (),
                         (_titleText, _speechText, _descriptionText, _scenery, _character, _startButton,
                          _word))
};

class PopupSkinEventStart : public PopupSkinEventWord {
    BOOST_DESCRIBE_CLASS(PopupSkinEventStart, (PopupSkinEventWord), (), (), ())
};

class PopupSkinEventEnd : public PopupSkinEventWord {
    BOOST_DESCRIBE_CLASS(PopupSkinEventEnd, (PopupSkinEventWord), (), (), ())
};

}  // namespace game
