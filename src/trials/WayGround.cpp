#include "trials/WayGround.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"

namespace game {

REGISTER(WayGround);

namespace {

constexpr float Tile = 2, Half = 4, Rim = 0.35f, MeadowEnd = 80;
constexpr float Behind = 12;  // the camera's object

}  // namespace

void WayGround::Draw(Drawing& drawing) const {
    drawing.Order = SortingOrder();
    const float here = _camera->Position().z, hill = _camera->Perspective().Hill();
    const int last = static_cast<int>(std::floor((here + hill) / Tile));
    for (int row = static_cast<int>(std::floor((here - Behind) / Tile)); row <= last; ++row)
        DrawRow(drawing, row, std::clamp((row * Tile - here) / hill, 0.0f, 1.0f));
}

/// All rows are cut at the same places, so that no gap opens between them. `far` is the share of the way to
/// the hill.
void WayGround::DrawRow(Drawing& drawing, int row, float far) const {
    const float z = row * Tile;
    auto fill = [&](float left, float right, const engine::Color& color) {
        drawing.Ground({Vector3{left, 0, z}, {right, 0, z}, {right, 0, z + Tile}, {left, 0, z + Tile}},
                       Lerp(color, _haze, far * far * 0.5f));
    };
    const float contrast = std::clamp(2 - 4 * far, 0.0f, 1.0f);  // small tiles would flicker
    const engine::Color grass = Lerp(_grass, row & 2 ? _darkGrass : _grass, contrast);
    fill(-MeadowEnd, -Half - Rim, grass);
    fill(-Half - Rim, -Half, _edge);
    fill(-Half, Half, _way);
    fill(Half, Half + Rim, _edge);
    fill(Half + Rim, MeadowEnd, grass);
    if (contrast <= 0) return;
    for (float left = row & 1 ? -Half : -Half + Tile; left < Half; left += 2 * Tile)
        fill(left, left + Tile, Lerp(_way, _darkWay, contrast));
}

}  // namespace game
