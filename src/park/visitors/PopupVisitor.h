#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

/// Tells how visitors come, and how many are there.
class PopupVisitor : public Popup<> {
 private:
    void Fill() override;
    void Refresh();

    Ref<Text> _descriptionText, _visitorAmountText;
    BOOST_DESCRIBE_CLASS(PopupVisitor, (BasePopup), (), (), (_descriptionText, _visitorAmountText))
};

}  // namespace game
