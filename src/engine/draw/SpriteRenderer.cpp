#include "engine/draw/SpriteRenderer.h"

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"

namespace engine {

REGISTER(SpriteRenderer);

void SpriteRenderer::SetSprite(const engine::Sprite& sprite) {
    if (sprite == _sprite) return;
    _sprite = sprite;
    Changed();
}
void SpriteRenderer::SetSize(Vector2 size) {
    _size = size;
    Changed();
}
void SpriteRenderer::SetFlip(bool x, bool y) {
    _flipX = x;
    _flipY = y;
    Changed();
}
void SpriteRenderer::SetGrey(bool grey) {
    _grey = grey;
    Changed();
}

void SpriteRenderer::Draw(Drawing& drawing) const {
    drawing.Order = SortingOrder();
    Vector2 size = _size == Vector2() ? _sprite.Size() / _unitsPerSprite : _size;
    drawing.Picture(Object(), {_offset.x - size.x * _pivot.x, _offset.y - size.y * _pivot.y, size.x, size.y},
                    _sprite,
                    {.Color = Color(),
                     .FlipX = _flipX,
                     .FlipY = _flipY,
                     .Grey = _grey,
                     .BorderScale = 1 / _unitsPerSprite});
}

}  // namespace engine
