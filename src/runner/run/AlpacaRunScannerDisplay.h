#pragma once

#include "ui/display/Display.h"

namespace engine {
class Text;
}

namespace game {

/// The Scanner's pointer: a marker over the runner, with an arrow to the next rare find and the way there.
/// Its target is that find.
class AlpacaRunScannerDisplay : public Display<> {
 public:
    Ref<SceneObject> PlayerTransform;

    void UpdateItemDistance(std::int32_t metres);

    void Created() override;
    void UpdatePosition() override;

 private:
    Ref<SceneObject> _arrowRect;
    Ref<Text> _distance;
    BOOST_DESCRIBE_CLASS(AlpacaRunScannerDisplay, (BaseDisplay), (), (), (_arrowRect, _distance))
};

}  // namespace game
