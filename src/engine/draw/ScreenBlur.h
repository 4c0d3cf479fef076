#pragma once

#include "engine/motion/IFading.h"
#include "engine/scene/Component.h"

namespace engine {

/// Blurs the screen behind the canvases from one sorting order on, as long as it takes part. Its weight is
/// what tweens and clips know as alpha: `Tween(_blur).Alpha(1, 0.5)`. It also fades along with what it lies
/// in, such as a popup. One at a time has the say.
class ScreenBlur : public Component, public virtual IFading {
 public:
    /// 0 is sharp, 1 fully blurred.
    float Weight() const { return _weight; }
    void SetWeight(float weight);

    float Alpha() const override { return _weight; }
    void SetAlpha(float alpha) override { SetWeight(alpha); }

    void Activated() override { Apply(); }
    void LateInFrame() override { Apply(); }
    void Deactivated() override;

 private:
    void Apply();

    float _weight = 1;
    int _sharpFrom = 1;  // the lowest sorting order of a canvas that stays sharp
    BOOST_DESCRIBE_CLASS(ScreenBlur, (Component), (), (), (_weight, _sharpFrom))
};

}  // namespace engine
