#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

namespace game {

/// What players see while the game starts: its version, the id by which the support finds them, and a bar
/// that follows the start of the services.
class LoadingScreen : public Component {
 public:
    void Created() override;
    void Started() override;

 private:
    void InitializationProgress(float progress);
    void ShowUserId();

    Ref<Text> _versionText, _userId, _loadingText;
    Ref<Slider> _loadingSlider;
    BOOST_DESCRIBE_CLASS(LoadingScreen, (Component), (), (),
                         (_versionText, _userId, _loadingText, _loadingSlider))
};

}  // namespace game
