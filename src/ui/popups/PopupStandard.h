#pragma once

#include "ui/popups/StandardPopupData.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

/// Tells the player something, with a picture and one button where there is something to do.
class PopupStandard : public Popup<StandardPopupData> {
    void Fill() override;

    Ref<Text> _title, _text, _label;
    Ref<Image> _picture;
    Ref<Button> _actionButton;
    BOOST_DESCRIBE_CLASS(PopupStandard, (BasePopup), (), (), (_title, _text, _label, _picture, _actionButton))
};

}  // namespace game
