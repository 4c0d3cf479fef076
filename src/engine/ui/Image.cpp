#include "engine/ui/Image.h"

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Area.h"

namespace engine {

REGISTER(Image);

void Image::SetSprite(const engine::Sprite& sprite) {
    if (sprite == _sprite) return;
    _sprite = sprite;
    Changed();
}

void Image::SetNativeSize() {
    if (_sprite && Object().Area()) Object().Area()->SetSize(_sprite.Size());
}

void Image::SetGrey(bool grey) {
    if (grey == _grey) return;
    _grey = grey;
    Changed();
}

void Image::SetFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (amount == _fillAmount) return;
    _fillAmount = amount;
    Changed();
}

void Image::Draw(Drawing& drawing) const {
    Area* own = Object().Area();
    if (!own) return;
    Rect area = own->Bounds();
    if (!_sprite) return drawing.Box(Object(), area, Color());
    if (_keepAspect && !_sprite->Nine.Any()) {
        Vector2 sprite = _sprite.Size();
        Vector2 size = sprite * std::min(area.width / sprite.x, area.height / sprite.y);
        area = {area.Center().x - size.x / 2, area.Center().y - size.y / 2, size.x, size.y};
    }
    Drawing::Look look{.Color = Color(), .FlipX = _flipX, .Grey = _grey};
    switch (_fill) {
        case Fill::Whole:
            break;
        case Fill::FromLeft:
            look.Part = {0, 0, _fillAmount, 1};
            break;
        case Fill::FromRight:
            look.Part = {1 - _fillAmount, 0, _fillAmount, 1};
            break;
        case Fill::FromBottom:
            look.Part = {0, 0, 1, _fillAmount};
            break;
        case Fill::FromTop:
            look.Part = {0, 1 - _fillAmount, 1, _fillAmount};
            break;
    }
    drawing.Picture(Object(), area, _sprite, look);
}

bool Image::Covers(Vector3 point) const {
    return _touchable && Object().Area() && Object().Area()->Contains(point);
}

}  // namespace engine
