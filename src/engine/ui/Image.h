#pragma once

#include "engine/draw/IShowsSprite.h"
#include "engine/draw/Visual.h"

namespace engine {

/// Fills its object's rectangle with a sprite; one with borders keeps its corners. Without a sprite it is a
/// plain coloured box.
class Image : public Visual, public virtual IShowsSprite {
 public:
    enum class Fill { Whole, FromLeft, FromRight, FromBottom, FromTop };
    BOOST_DESCRIBE_NESTED_ENUM(Fill, Whole, FromLeft, FromRight, FromBottom, FromTop)

    const engine::Sprite& Sprite() const { return _sprite; }
    void SetSprite(const engine::Sprite& sprite) override;
    /// Gives the rectangle the sprite's own size.
    void SetNativeSize();
    void SetGrey(bool grey);
    /// How much of it shows, from 0 to 1, when it fills from a side.
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount);
    /// Whether touches stop at it.
    void SetTouchable(bool touchable) { _touchable = touchable; }

    void Draw(Drawing& drawing) const override;
    bool Covers(Vector3 point) const override;

 private:
    OrNone<engine::Sprite> _sprite;
    Fill _fill = Fill::Whole;
    float _fillAmount = 1;
    bool _keepAspect = false, _grey = false, _flipX = false, _touchable = true;
    BOOST_DESCRIBE_CLASS(Image, (Visual), (), (),
                         (_sprite, _fill, _fillAmount, _keepAspect, _grey, _flipX, _touchable))
};

}  // namespace engine
