#include "runner/window/RaceLandscape.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/run/RunTheme.h"

namespace game {

REGISTER(RaceLandscape);

namespace {

constexpr int SkyBands = 40, Rows = 16, Tiles = 4;  // tiles across the way
// In widths of the picture
constexpr float HillsHeight = 0.28f;
constexpr float Half = 0.62f, Rim = 0.04f;  // of the way, at the lower edge
constexpr float RowDepth = 0.5f;            // the lower edge is 1 away from the eye
constexpr float MostHaze = 0.35f;           // as at the far end of a run's way

}  // namespace

void RaceLandscape::Created() {
    SetSprite(TheRace().CurrentEventTemplate().StartTabBackground);
    if (_clouds) _clouds->SetActive(!Sprite());
    if (Sprite()) return;
    _theme = TheRace().Landscape();
    for (std::size_t i = 0; i < _places->ChildCount(); ++i) {
        auto& kinds = _theme->Letters.At(_kinds.at(i % _kinds.size()));
        Instantiate(kinds[i % kinds.size()], _places->Child(i)).SetLocalPosition({});
    }
}

void RaceLandscape::Draw(Drawing& drawing) const {
    const Rect area = Object().Area()->Bounds();
    if (Sprite()) return DrawPicture(drawing, area);
    const float horizon = area.y + area.height * _horizon;
    const RunColors& colors = _theme->Day;
    const float band = (area.Top() - horizon) / SkyBands;
    for (int i = 0; i < SkyBands; ++i)
        drawing.Box(Object(), {area.x, horizon + i * band, area.width, band},
                    Lerp(colors.SkyLow, colors.SkyTop, (i + 0.5f) / SkyBands));
    drawing.Box(Object(), {area.x, area.y, area.width, horizon - area.y},
                Lerp(colors.Grass, colors.Haze, MostHaze));
    for (int row = 0; row < Rows; ++row) DrawRow(drawing, area, row);
    drawing.Picture(Object(), {area.x, horizon - 6, area.width, area.width * HillsHeight}, _theme->Hills, {});
}

/// It fills the area, and what is too much hangs over on both sides.
void RaceLandscape::DrawPicture(Drawing& drawing, const Rect& area) const {
    const Vector2 picture = Sprite().Size();
    const Vector2 size = picture * std::max(area.width / picture.x, area.height / picture.y);
    drawing.Picture(Object(), {area.Center().x - size.x / 2, area.Center().y - size.y / 2, size.x, size.y},
                    Sprite(), {});
}

/// What is twice as far from the eye is half as large, and half as far below the horizon.
void RaceLandscape::DrawRow(Drawing& drawing, const Rect& area, int row) const {
    const RunColors& colors = _theme->Day;
    const float near = 1 + RowDepth * row, far = near + RowDepth, side = far / 2;
    const float haze = MostHaze * static_cast<float>(row) / Rows;
    const auto fill = [&](float left, float right, const engine::Color& color) {
        const auto point = [&](float across, float away) {
            return Object().ToWorld({area.Center().x + across * area.width / away,
                                     area.y + area.height * _horizon * (1 - 1 / away)});
        };
        drawing.Ground({point(left, near), point(right, near), point(right, far), point(left, far)},
                       Lerp(color, colors.Haze, haze));
    };
    const engine::Color& grass = row & 2 ? colors.Grass : colors.DarkGrass;
    fill(-side, -Half - Rim, grass);
    fill(-Half - Rim, -Half, colors.Edge);
    for (int i = 0; i < Tiles; ++i)
        fill(Half * (2 * i - Tiles) / Tiles, Half * (2 * i + 2 - Tiles) / Tiles,
             (row + i) & 1 ? colors.Way : colors.DarkWay);
    fill(Half, Half + Rim, colors.Edge);
    fill(Half + Rim, side, grass);
}

}  // namespace game
