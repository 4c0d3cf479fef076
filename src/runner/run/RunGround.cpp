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

/// Paints a row as the fog leaves its colours. That may lie beside the way alone.
struct RunGround::Brush {
    Drawing& Target;
    const RunGround::Row& Row;
    const Landscapes::Mix& Landscape;
    float Fog, HazeShare;
    engine::Color Haze = Of(&RunColors::Haze);

    engine::Color Of(engine::Color RunColors::*part) const { return Landscape.Color(part, Fog); }
    TrackTile Of(TrackTile own) const {
        for (auto* color : {&own.Light, &own.Dark, &own.Edge}) *color = Lerp(*color, Haze, 0.3f * Fog);
        return own;
    }
    void Fill(float left, float right, const engine::Color& color) const {
        left += Row.Middle;
        right += Row.Middle;
        Target.Ground(
            {Vector3{left, 0, Row.Z}, {right, 0, Row.Z}, {right, 0, Row.Z + Tile}, {left, 0, Row.Z + Tile}},
            Lerp(color, Haze, HazeShare));
    }
    void FillAtBothSides(float from, float to, const engine::Color& color) const {
        Fill(-to, -from, color);
        Fill(from, to, color);
    }
};

/// All rows are cut at the same places, so that no gap opens between them; a section's own ground lies over
/// that.
void RunGround::DrawRow(Drawing& drawing, const Row& row) const {
    const Landscapes::Mix landscape = _trackGenerator->Landscapes().At(row.Z);
    const Brush onWay{drawing, row, landscape, _fogScript->Risen(false), row.WayHaze};
    const Brush beside{drawing, row, landscape, _fogScript->Risen(true), row.MeadowHaze};
    const auto& sections = _trackGenerator->CurrentSections();
    const auto here = std::ranges::find_if(sections, [&](auto& section) { return row.Z < section->End(); });
    const TrackSection* section = here == sections.end() ? nullptr : here->Get();

    constexpr float Beside = Half + Rim;
    const float dark = row.Number & 2 ? 0 : row.Contrast;
    beside.FillAtBothSides(Beside, Meadow,
                           Lerp(beside.Of(&RunColors::Grass), beside.Of(&RunColors::DarkGrass), dark));
    if (section && section->GroundTile()) {
        const TrackTile ground = beside.Of(*section->GroundTile());
        const float end = std::clamp(section->Width() / 2, Beside, Meadow);
        beside.FillAtBothSides(Beside, end, Lerp(ground.Light, ground.Dark, dark));
        beside.FillAtBothSides(end, end + Rim, ground.Edge);
    }
    const TrackTile way =
        section && section->PathTile()
            ? onWay.Of(*section->PathTile())
            : TrackTile{onWay.Of(&RunColors::Way), onWay.Of(&RunColors::DarkWay), onWay.Of(&RunColors::Edge)};
    onWay.FillAtBothSides(Half, Beside, way.Edge);
    onWay.Fill(-Half, Half, way.Light);
    if (row.Contrast <= 0) return;
    for (float left = row.Number & 1 ? -Half : -Half + Tile; left < Half; left += 2 * Tile)
        onWay.Fill(left, left + Tile, Lerp(way.Light, way.Dark, row.Contrast));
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
