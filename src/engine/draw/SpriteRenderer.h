#pragma once

#include "engine/draw/IShowsSprite.h"
#include "engine/draw/WorldVisual.h"

namespace engine {

/// Shows a sprite in the world, centred on its object and facing the camera.
class SpriteRenderer : public WorldVisual, public virtual IShowsSprite {
 public:
    const engine::Sprite& Sprite() const { return _sprite; }
    void SetSprite(const engine::Sprite& sprite) override;
    /// In world units, whatever the sprite's own is.
    void SetSize(Vector2 size);
    void SetFlip(bool x, bool y);
    void SetGrey(bool grey);

    void Draw(Drawing& drawing) const override;

 private:
    OrNone<engine::Sprite> _sprite;
    Vector2 _size;                // in world units; zero: the sprite's own
    float _unitsPerSprite = 137;  // units of the sprite that make one world unit, a cell of the board
    Vector2 _pivot{0.5f, 0.5f};   // the point of the picture that lies on the object
    Vector2 _offset;              // from there, to the right and up on the view: it turns and mirrors with it
    bool _flipX = false, _flipY = false, _grey = false;
    BOOST_DESCRIBE_CLASS(SpriteRenderer, (WorldVisual), (), (),
                         (_sprite, _size, _unitsPerSprite, _pivot, _offset, _flipX, _flipY, _grey))
};

}  // namespace engine
