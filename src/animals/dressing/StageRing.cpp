#include "animals/dressing/StageRing.h"

#include <cmath>
#include <numbers>

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"

namespace game {

REGISTER(StageRing);

void StageRing::SetHeading(float degrees) {
    _heading = degrees;
    Changed();
}

void StageRing::Draw(Drawing& drawing) const {
    constexpr float Slant = 0.28f;  // how high the circle is for its width
    drawing.Order = SortingOrder();
    for (int i = 0; i < _count; ++i) {
        const float angle = (_heading + 360.0f * i / _count) * std::numbers::pi_v<float> / 180;
        const float near = std::cos(angle);
        if ((_half == Half::Near && near < 0) || (_half == Half::Far && near >= 0)) continue;
        const engine::Sprite& sprite = _sprites[i % _sprites.size()];
        const float width = _size * (1 + _nearness * near),
                    height = width * sprite.Size().y / sprite.Size().x;
        const Vector2 at{std::sin(angle) * _radius, -near * _radius * Slant};
        const float foot = _nearness == 0 ? height / 2 : 0;  // what stands there stands on its place
        drawing.Picture(Object(), {at.x - width / 2, at.y - foot, width, height}, sprite, {.Color = Color()});
    }
}

}  // namespace game
