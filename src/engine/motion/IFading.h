#pragma once

namespace engine {

/// What can fade: a picture, a text, or an interface group with all below it. Tweens and clips fade through
/// it.
struct IFading {
    virtual ~IFading() = default;
    virtual float Alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
};

}  // namespace engine
