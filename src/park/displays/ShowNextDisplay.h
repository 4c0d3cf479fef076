#pragma once

#include "engine/paint/Picture.h"
#include "ui/display/Display.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

struct ShowNextDisplayData {
    Sprite Icon;
};

/// While its target, such as the place of the next task, lies beyond the edge of the screen, it points there
/// from the edge, and shows who or what waits. A tap moves the camera to the place.
class ShowNextDisplay : public Display<ShowNextDisplayData> {
 public:
    void Created() override;
    bool Stop() override { return false; }  // it has not moved with the world

 private:
    void Refresh() override;
    void UpdatePosition() override;
    void Appear() override {}
    void PopIn();
    void Press();

    Ref<Button> _button;
    Ref<SceneObject> _arrow;  // turns around the button; at rest it points up
    Ref<Image> _icon;
    BOOST_DESCRIBE_CLASS(ShowNextDisplay, (BaseDisplay), (), (), (_button, _arrow, _icon))
};

}  // namespace game
