#pragma once

#include "ui/display/Display.h"

namespace engine {
class Button;
}

namespace game {

/// While its target, such as the place of the next task, lies beyond the edge of the screen, it points there
/// from the edge. A tap moves the camera to the place.
class ShowNextDisplay : public Display<> {
 public:
    void Created() override;

 private:
    void UpdatePosition() override;
    void Appear() override {}
    void PopIn();
    void Press();

    Ref<Button> _button;
    Ref<SceneObject> _arrow;  // turns around the button; at rest it points up
    BOOST_DESCRIBE_CLASS(ShowNextDisplay, (BaseDisplay), (), (), (_button, _arrow))
};

}  // namespace game
