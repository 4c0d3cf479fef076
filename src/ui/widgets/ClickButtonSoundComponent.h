#pragma once

#include <string>

#include "ui/sound/SoundSettings.h"

#include "engine/scene/Component.h"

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
