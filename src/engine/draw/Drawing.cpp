#include "engine/draw/Drawing.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr float SizeSteps = 48;  // until a thing is twice as large
constexpr std::size_t MostCorners = std::numeric_limits<std::int16_t>::max();

/// Gives the quad whole pixels, as many wherever it lies, and leaves its foot in place.
void KeepSize(Quad& quad) {
    const float foot = std::round(quad.Y + quad.Height / 2), width = std::max(1.0f, std::round(quad.Width));
    quad.X = std::round(quad.X - width / 2) + width / 2;
    quad.Width = width;
    quad.Height = std::max(1.0f, std::round(quad.Height));
    quad.Y = foot - quad.Height / 2;
}

/// Where a part of the picture, in its own units, lies in its pixels, counted from the top left corner.
Rect PixelsOf(const Picture& picture, const Rect& part) {
    const Rect& whole = picture.Trimmed;
    Vector2 density{picture.Width / whole.width, picture.Height / whole.height};
    return {(part.x - whole.x) * density.x, (whole.Top() - part.Top()) * density.y, part.width * density.x,
            part.height * density.y};
}

}  // namespace

Drawing::Drawing(const Camera& camera, Painter& painter, Fonts& fonts, std::vector<Quad>& quads,
                 std::vector<Rect>& clips, std::vector<QuadCorners>& corners)
    : _camera(camera),
      _painter(painter),
      _fonts(fonts),
      _quads(quads),
      _clips(clips),
      _corners(corners),
      _fit(painter.Size()),
      _growsInSteps(camera.LooksAlong() == Camera::Direction::Ahead && painter.KeepsSizes()) {}

Vector2 Drawing::Frame::At(Vector2 point) const {
    Vector2 offset = Turned(point * Scale, -Degrees);
    return {Origin.x + offset.x, Origin.y - offset.y};
}

Drawing::Frame Drawing::FrameOf(const SceneObject& at) const {
    Vector3 scale = at.Scale();
    Vector3 place = at.Position();
    float pixels = _fit.PixelsPerUnit() / (Current.Within ? Current.Within->UnitsPerScreenUnit(_camera)
                                                          : _camera.UnitsPerScreenUnit(place));
    if (_growsInSteps) pixels = std::exp2(std::round(std::log2(pixels) * SizeSteps) / SizeSteps);
    return {_fit.ToPixels(Current.Within ? Current.Within->ToScreen(_camera, place)
                                         : _camera.WorldToScreen(place).xy()),
            {scale.x * pixels, scale.y * pixels},
            -at.Rotation()};
}

Rect Drawing::Seen(const SceneObject& at) const {
    Frame frame = FrameOf(at);
    if (frame.Scale.x == 0 || frame.Scale.y == 0) return {};
    Vector2 low{INFINITY, INFINITY}, high = -low;
    for (Vector2 corner : {Vector2{0, 0}, Vector2{ScreenSize.x, 0}, Vector2{0, ScreenSize.y}, ScreenSize}) {
        Vector2 pixel = _fit.ToPixels(corner);
        Vector2 offset = Turned({pixel.x - frame.Origin.x, frame.Origin.y - pixel.y}, frame.Degrees);
        Vector2 point{offset.x / frame.Scale.x, offset.y / frame.Scale.y};
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vector2 Drawing::OnView(Vector3 way) const { return _camera.OnView(way); }

void Drawing::Part(const Frame& frame, const Rect& area, const engine::Picture& picture, const Rect& source,
                   const Look& look) {
    if (area.width <= 0 || area.height <= 0) return;
    Vector2 center = frame.At(area.Center());
    Quad& quad = _quads.emplace_back();
    quad.Picture = &picture;
    quad.Source = source;
    quad.X = center.x;
    quad.Y = center.y;
    quad.Width = area.width * std::abs(frame.Scale.x);
    quad.Height = area.height * std::abs(frame.Scale.y);
    bool mirrored = (frame.Scale.x < 0) != (frame.Scale.y < 0);
    quad.Degrees = frame.Degrees + (mirrored ? look.Degrees : -look.Degrees);
    quad.Tint = ToTint(look.Color.WithAlpha(look.Color.a * Current.Alpha));
    quad.FlipX = look.FlipX != (frame.Scale.x < 0);
    quad.FlipY = look.FlipY != (frame.Scale.y < 0);
    quad.Grey = look.Grey || Current.Grey;
    quad.Clip = Current.Clip;
    if (_growsInSteps && quad.Degrees == 0 && !picture.Nine.Any()) KeepSize(quad);  // nine parts must meet
}

void Drawing::Picture(const SceneObject& at, const Rect& area, const Sprite& sprite, const Look& look) {
    if (!sprite || look.Color.a * Current.Alpha <= 0) return;
    if (sprite->Nine.Any()) {
        NineParts(FrameOf(at), area, *sprite.Get(), look);
    } else {
        OnePart(FrameOf(at), area, *sprite.Get(), look);
    }
}

void Drawing::OnePart(const Frame& frame, const Rect& area, const engine::Picture& picture,
                      const Look& look) {
    Rect shown = picture.Trimmed;
    // As a whole the picture keeps its shadow, which lies outside of its size.
    if (look.Part != Rect{0, 0, 1, 1}) {
        shown = Overlap(shown, {look.Part.x * picture.Size.x, look.Part.y * picture.Size.y,
                                look.Part.width * picture.Size.x, look.Part.height * picture.Size.y});
    }
    Vector2 stretch{area.width / picture.Size.x, area.height / picture.Size.y};
    Rect target{area.x + shown.x * stretch.x, area.y + shown.y * stretch.y, shown.width * stretch.x,
                shown.height * stretch.y};
    if (look.FlipX) target.x = 2 * area.Center().x - target.Right();
    if (look.FlipY) target.y = 2 * area.Center().y - target.Top();
    Vector2 center = area.Center() + Turned(target.Center() - area.Center(), look.Degrees);
    Part(frame, {center.x - target.width / 2, center.y - target.height / 2, target.width, target.height},
         picture, PixelsOf(picture, shown), look);
}

/// Columns and rows at the borders, in the area and in the picture. A small area shrinks the corners.
void Drawing::NineParts(const Frame& frame, const Rect& area, const engine::Picture& picture,
                        const Look& look) {
    const Border& nine = picture.Nine;
    float shrink = std::min({look.BorderScale, area.width / std::max(nine.Left + nine.Right, 1.0f),
                             area.height / std::max(nine.Bottom + nine.Top, 1.0f)});
    float x[4] = {area.x, area.x + nine.Left * shrink, area.Right() - nine.Right * shrink, area.Right()};
    float y[4] = {area.y, area.y + nine.Bottom * shrink, area.Top() - nine.Top * shrink, area.Top()};
    float u[4] = {0, nine.Left, picture.Size.x - nine.Right, picture.Size.x};
    float v[4] = {0, nine.Bottom, picture.Size.y - nine.Top, picture.Size.y};
    Rect part{area.x + look.Part.x * area.width, area.y + look.Part.y * area.height,
              look.Part.width * area.width, look.Part.height * area.height};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            Rect target{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
            Rect cut = Overlap(target, part);
            if (cut.width <= 0 || cut.height <= 0) continue;
            Vector2 stretch{(u[column + 1] - u[column]) / target.width,
                            (v[row + 1] - v[row]) / target.height};
            Rect shown{u[column] + (cut.x - target.x) * stretch.x, v[row] + (cut.y - target.y) * stretch.y,
                       cut.width * stretch.x, cut.height * stretch.y};
            Part(frame, cut, picture, PixelsOf(picture, shown), look);
        }
    }
}

void Drawing::Box(const SceneObject& at, const Rect& area, const Color& color) {
    if (color.a * Current.Alpha <= 0) return;
    Frame frame = FrameOf(at);
    Vector2 center = frame.At(area.Center());
    Quad& quad = _quads.emplace_back();
    quad.X = center.x;
    quad.Y = center.y;
    quad.Width = area.width * std::abs(frame.Scale.x);
    quad.Height = area.height * std::abs(frame.Scale.y);
    quad.Degrees = frame.Degrees;
    quad.Tint = ToTint(color.WithAlpha(color.a * Current.Alpha));
    quad.Clip = Current.Clip;
}

void Drawing::Ground(const std::array<Vector3, 4>& points, const Color& color) {
    if (color.a * Current.Alpha <= 0) return;
    _camera.Outline(points, _outline);
    for (Vector2& corner : _outline) corner = _fit.ToPixels(corner);
    // Usually one quad. What was cut may have more corners, or only three.
    for (std::size_t i = 1; i + 1 < _outline.size() && _corners.size() < MostCorners; i += 2) {
        const QuadCorners corners{_outline[0], _outline[i], _outline[i + 1],
                                  _outline[std::min(i + 2, _outline.size() - 1)]};
        const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
        const auto [low, high] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
        Quad& quad = _quads.emplace_back();
        quad.X = (left + right) / 2;
        quad.Y = (low + high) / 2;
        quad.Width = right - left;
        quad.Height = high - low;
        quad.Tint = ToTint(color.WithAlpha(color.a * Current.Alpha));
        quad.Clip = Current.Clip;
        quad.Corners = static_cast<std::int16_t>(_corners.size());
        _corners.push_back(corners);
    }
}

void Drawing::Text(const SceneObject& at, const Rect& area, const TextLayout& text, const TextStyle& style,
                   float alpha) {
    if (alpha * Current.Alpha <= 0) return;
    Frame frame = FrameOf(at);
    Fonts::Place place{frame.At({area.x, area.y}), std::abs(frame.Scale.y), frame.Degrees,
                       alpha * Current.Alpha, Current.Clip};
    _fonts.Draw(text, style, place, _painter, _quads);
}

void Drawing::Blur::Add(const Blur& other) {
    if (other.Weight <= 0) return;
    Weight = std::max(Weight, other.Weight);
    SharpFrom = std::min(SharpFrom, other.SharpFrom);
}

void Drawing::BlurBehind(float weight) {
    const Canvas* canvas = Current.Within;
    Screen.Add({weight * Current.Alpha, canvas ? canvas->SortingOrder() : std::numeric_limits<int>::min()});
}

void Drawing::ClipTo(const SceneObject& at, const Rect& area) {
    Frame frame = FrameOf(at);
    Vector2 a = frame.At({area.x, area.y}), b = frame.At({area.Right(), area.Top()});
    Rect clip{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
    if (Current.Clip >= 0) clip = Overlap(clip, _clips[Current.Clip]);
    Current.Clip = static_cast<std::int16_t>(_clips.size());
    _clips.push_back(clip);
}

}  // namespace engine
