#pragma once

#include "engine/motion/IFading.h"
#include "engine/scene/Component.h"

namespace engine {

/// Blurs what lies behind the canvas that it lies on, and the world alone where it lies on none. Its weight
/// is what tweens and clips know as alpha: `Tween(_blur).Alpha(1, 0.5)`. It also fades along with what it
/// lies in, such as a popup. Of several at once the strongest counts, so nobody needs to know of the others.
class ScreenBlur : public Component, public virtual IFading {
 public:
    /// 0 is sharp, 1 fully blurred.
    float Weight() const { return _weight; }
    void SetWeight(float weight);

    float Alpha() const override { return _weight; }
    void SetAlpha(float alpha) override { SetWeight(alpha); }

    void ShapeDrawing(Drawing& drawing) const override;

 private:
    float _weight = 1;
    BOOST_DESCRIBE_CLASS(ScreenBlur, (Component), (), (), (_weight))
};

}  // namespace engine
