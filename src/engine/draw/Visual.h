#pragma once

#include "engine/base/Color.h"
#include "engine/motion/IFading.h"
#include "engine/scene/Component.h"

namespace engine {

/// A component that shows something in a colour: a sprite, an image, a text. Tweens and clips fade and colour
/// them.
class Visual : public Component, public virtual IFading {
 public:
    const engine::Color& Color() const { return _color; }
    void SetColor(const engine::Color& color) {
        if (color == _color) return;
        _color = color;
        Changed();
    }
    float Alpha() const override { return _color.a; }
    void SetAlpha(float alpha) override { SetColor(_color.WithAlpha(alpha)); }

 protected:
    /// To be called whenever it would look different now.
    void Changed() const;

    engine::Color _color;
    BOOST_DESCRIBE_CLASS(Visual, (Component), (), (_color), ())
};

}  // namespace engine
