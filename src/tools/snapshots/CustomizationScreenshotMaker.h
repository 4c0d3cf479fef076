#pragma once

#include "core/Engine.h"
#include "engine/draw/Camera.h"

namespace game {

/// Writes a picture of each object below its own, on a transparent ground, into the player's folder, as
/// NAME.png. They are inactive until their turn comes. `./play Snapshots` pictures what animals can wear; its
/// scene, content/tools/snapshots.json, says what else.
class CustomizationScreenshotMaker : public Component {
 public:
    void Started() override { StartRoutine(TakePictures()); }
    static constexpr std::string_view Needed[] = {"width", "height"};

 private:
    Routine TakePictures();

    Ref<Camera> _camera;              // what it sees in the middle gets into the picture
    int _width = 512, _height = 512;  // in pixels
    BOOST_DESCRIBE_CLASS(CustomizationScreenshotMaker, (Component), (), (), (_camera, _width, _height))
};

}  // namespace game
