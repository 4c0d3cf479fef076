#pragma once

#include "core/Engine.h"
#include "engine/draw/ScreenBlur.h"
#include "engine/motion/Tween.h"

namespace game {

/// Blurs the screen in half a second, and makes it sharp again.
class BlurHelper : public Component {
 public:
    void StartBlur();
    void EndBlur() { FadeTo(_blurOffValue); }

 private:
    void FadeTo(float weight);

    Ref<ScreenBlur> _screenBlur;
    float _blurOnValue = 1, _blurOffValue = 0;
    BOOST_DESCRIBE_CLASS(BlurHelper, (Component), (), (), (_screenBlur, _blurOnValue, _blurOffValue))

    Tween _fade;
};

}  // namespace game
