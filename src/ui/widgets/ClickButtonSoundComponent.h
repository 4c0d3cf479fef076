#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "ui/sound/SoundSettings.h"

namespace game {

/// Makes the button on its object heard. Scenes without services stay silent.
class ClickButtonSoundComponent : public Component {
 public:
    void Started() override;

 private:
    void Play();

    std::string _clipName = "Click";
    SoundSettings _soundSetting;
    BOOST_DESCRIBE_CLASS(ClickButtonSoundComponent, (Component), (), (), (_clipName, _soundSetting))
};

}  // namespace game
