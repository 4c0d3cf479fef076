#include "runner/run/RunGround.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "runner/run/FogScript.h"
#include "runner/run/TrackGenerator.h"

namespace game {

REGISTER(RunGround);
REGISTER(RunSky);

namespace {

constexpr float Tile = 2, Half = 4, Rim = 0.35f, Meadow = 80;
constexpr float Behind = 12;                                            // the camera's object
constexpr float HillsFoot = 295, HillsHeight = 300, HillsSlide = 0.5f;  // on the screen, from its middle

}  // namespace

struct RunGround::Row {
    int Number;
    float Middle, Z;  // across the way and along it
    float Contrast;   // far tiles would flicker
    float WayHaze, MeadowHaze;
};

void RunGround::Draw(Drawing& drawing) const {
    if (_trackGenerator->CurrentSections().empty()) return;
    drawing.Order = SortingOrder();
    const Vector3 origin = _trackGenerator->Position();
    const float here = _camera->Position().z - origin.z, hill = _camera->Perspective().Hill();
    const int last = static_cast<int>(std::floor((here + hill) / Tile));
    for (int row = static_cast<int>(std::floor((here - Behind) / Tile)); row <= last; ++row) {
        const float ahead = row * Tile - here, far = std::clamp(ahead / hill, 0.0f, 1.0f);
        const auto haze = [&](bool isBesideWay) {
            return std::max(0.35f * far * far, 1 - _fogScript->Clear(ahead + 4, isBesideWay));
        };
        DrawRow(drawing, {row, origin.x, origin.z + row * Tile, std::clamp(2 - 4 * far, 0.0f, 1.0f),
                          haze(false), haze(true)});
    }
}

/// All rows are cut at the same places, so that no gap opens between them.
void RunGround::DrawRow(Drawing& drawing, const Row& row) const {
    const Landscapes::Mix landscape = _trackGenerator->Landscapes().At(row.Z);
    const auto fill = [&](float left, float right, engine::Color RunColors::*color,
                          engine::Color RunColors::*dark, float haze, bool isBesideWay) {
        const float fog = _fogScript->Risen(isBesideWay);
        const auto now = [&](engine::Color RunColors::*part) { return landscape.Color(part, fog); };
        const engine::Color tile = Lerp(now(color), now(dark), row.Contrast);
        left += row.Middle;
        right += row.Middle;
        drawing.Ground(
            {Vector3{left, 0, row.Z}, {right, 0, row.Z}, {right, 0, row.Z + Tile}, {left, 0, row.Z + Tile}},
            Lerp(tile, now(&RunColors::Haze), haze));
    };
    const auto grass = row.Number & 2 ? &RunColors::Grass : &RunColors::DarkGrass;
    fill(-Meadow, -Half - Rim, &RunColors::Grass, grass, row.MeadowHaze, true);
    fill(-Half - Rim, -Half, &RunColors::Edge, &RunColors::Edge, row.WayHaze, false);
    fill(-Half, Half, &RunColors::Way, &RunColors::Way, row.WayHaze, false);
    fill(Half, Half + Rim, &RunColors::Edge, &RunColors::Edge, row.WayHaze, false);
    fill(Half + Rim, Meadow, &RunColors::Grass, grass, row.MeadowHaze, true);
    if (row.Contrast <= 0) return;
    for (float left = row.Number & 1 ? -Half : -Half + Tile; left < Half; left += 2 * Tile)
        fill(left, left + Tile, &RunColors::Way, &RunColors::DarkWay, row.WayHaze, false);
}

void RunSky::Draw(Drawing& drawing) const {
    if (_trackGenerator->CurrentSections().empty()) return;
    constexpr int Bands = 40;
    constexpr float Top = ScreenSize.y / 2, Low = 250, Side = ScreenSize.x / 2;
    drawing.Order = SortingOrder();
    const Landscapes::Mix landscape = _trackGenerator->Landscapes().At(_camera->Position().z);
    const float fog = _fogScript->Risen(true);
    const engine::Color high = landscape.Color(&RunColors::SkyTop, fog);
    const engine::Color low = landscape.Color(&RunColors::SkyLow, fog);
    for (int i = 0; i < Bands; ++i) {
        const float from = Low + (Top - Low) * i / Bands;
        drawing.Box(Object(), {-Side, from, 2 * Side, (Top - Low) / Bands},
                    Lerp(low, high, (i + 0.5f) / Bands));
    }
    // The range's ends fit each other, so it may slide along.
    const float slid = std::fmod(_camera->Position().z * HillsSlide, 2 * Side);
    const auto draw = [&](const Sprite& hills, float seen) {
        if (seen <= 0) return;
        for (float left : {-Side - slid, Side - slid})
            drawing.Picture(
                Object(), {left, HillsFoot, 2 * Side, HillsHeight}, hills,
                {.Color = engine::Color::White().WithAlpha(std::min(seen, 1.0f) * (1 - 0.7f * fog))});
    };
    draw(landscape.First->Hills, 2 - 2 * landscape.Share);
    draw(landscape.Next->Hills, 2 * landscape.Share);
}

}  // namespace game
