#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class EventBaseSpinEvent;

struct PopupDataSpinEvent {
    PopupType Type = PopupType::NonStackable;
    Ref<EventBaseSpinEvent> SpinEvent;
    Ref<BasePopup> Popup = nullptr;  // that asks whether it may close
};

/// A machine has come to town. Both buttons close the popup, and then the event begins.
class PopupSpinEventStart : public Popup<PopupDataSpinEvent> {
 protected:
    void Fill() override;
    /// How the keys of its texts begin.
    virtual std::string TextPrefix() const { return "spin_event_"; }

 private:
    Ref<Text> _titleText, _descriptionText;
    Ref<Image> _background;
    Ref<Button> _startButton;
    BOOST_DESCRIBE_CLASS(PopupSpinEventStart, (BasePopup), (), (),
                         (_titleText, _descriptionText, _background, _startButton))
};

}  // namespace game
