#pragma once

#include "ui/display/Display.h"

namespace engine {
class Button;
}

namespace game {

/// Opens the park to visitors once more when it is tapped, and goes. The park opens by itself each day, so
/// only tests show it.
class OpenTarrowinDisplay : public Display<> {
 public:
    void Created() override;

 private:
    Ref<Button> _button;
    BOOST_DESCRIBE_CLASS(OpenTarrowinDisplay, (BaseDisplay), (), (), (_button))
};

}  // namespace game
