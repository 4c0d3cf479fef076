#pragma once

#include "core/Engine.h"
#include "engine/ui/Slider.h"

namespace game {

/// Plays the game's music in a test scene, and sets the volumes with two sliders.
class SoundBoard : public Component {
 public:
    void Created() override;

 private:
    void Begin();
    void SetVolumes();

    Ref<Slider> _musicVolume, _effectsVolume;
    BOOST_DESCRIBE_CLASS(SoundBoard, (Component), (), (), (_musicVolume, _effectsVolume))
};

}  // namespace game
