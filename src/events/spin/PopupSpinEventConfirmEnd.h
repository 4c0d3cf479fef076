#pragma once

#include "events/spin/PopupSpinEventStart.h"

namespace game {

/// The machine has left town, and who closes it now won't come back to the turns that are left. Confirming
/// closes the machine, too.
class PopupSpinEventConfirmEnd : public Popup<PopupDataSpinEvent> {
    void Fill() override;
    void Confirm();

    Ref<Text> _descriptionText;
    Ref<Image> _background;
    Ref<Button> _confirmButton, _cancelButton;
    BOOST_DESCRIBE_CLASS(PopupSpinEventConfirmEnd, (BasePopup), (), (),
                         (_descriptionText, _background, _confirmButton, _cancelButton))
};

}  // namespace game
