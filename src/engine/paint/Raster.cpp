#include "engine/paint/Raster.h"

#include <algorithm>
#include <cmath>

#include "engine/paint/PixelRows.h"

namespace engine {
namespace {

/// Where `start + step * x` lies between two values: the whole numbers x from `From` up to `To`.
struct Span {
    int From, To;

    void Keep(double start, double step, double low, double high) {
        if (std::abs(step) < 1e-9) {
            if (start < low || start > high) To = From;
            return;
        }
        double first = (low - start) / step, last = (high - start) / step;
        if (first > last) std::swap(first, last);
        From = static_cast<int>(std::ceil(std::clamp<double>(first, From, To)));
        To = std::max(From, static_cast<int>(std::floor(std::clamp<double>(last, From - 1, To - 1))) + 1);
    }
};

/// The first pixel, of those from `low` up to `high`, whose middle lies at this place or beyond it.
int FirstFrom(float place, int low, int high) {
    return static_cast<int>(std::ceil(std::clamp<float>(place - 0.5f, low, high)));
}

struct Place {
    double X, Y;
};

/// Fills the row with what is seen at a place on the pixels, at the one that lies a step further, and so on.
void ReadAlong(const PixelImage& pixels, Place from, Place step, std::vector<Argb>& row) {
    constexpr int Fine = 1 << 16;  // whole numbers are quicker; a pixel has so many places
    // One pixel more, so that no number is below 0.
    int atX = std::lround((from.X + 1) * Fine), atY = std::lround((from.Y + 1) * Fine);
    const int stepX = std::lround(step.X * Fine), stepY = std::lround(step.Y * Fine);
    const int stride = pixels.Width;
    const Argb* first = pixels.Pixels.data() - stride - 1;
    for (Argb& pixel : row) {
        const Argb* upper = first + static_cast<std::ptrdiff_t>(atY / Fine) * stride + atX / Fine;
        const auto share = static_cast<std::uint16_t>(atY % Fine / 256);
        pixel = Mixed(
            (LoadTwo(upper) * static_cast<std::uint16_t>(256 - share) + LoadTwo(upper + stride) * share) >> 8,
            atX % Fine / 256);
        atX += stepX, atY += stepY;
    }
}

}  // namespace

void Raster::Fill(const SDL_Rect& place, Argb color) {
    SDL_Rect seen;
    if (color >> 24 == 0 || !SDL_IntersectRect(&place, &_clip, &seen)) return;
    for (int y = seen.y; y < seen.y + seen.h; ++y) FillRow(_target.Row(y) + seen.x, seen.w, color);
}

void Raster::Fill(const QuadCorners& corners, Argb color) {
    const auto [top, bottom] = std::ranges::minmax(corners, {}, [](Vector2 corner) { return corner.y; });
    const int end = _clip.y + _clip.h, last = FirstFrom(bottom.y, _clip.y, end);
    for (int y = FirstFrom(top.y, _clip.y, end); y < last; ++y) {
        const float middle = y + 0.5f;
        float left = INFINITY, right = -INFINITY;
        for (int i = 0; i < 4; ++i) {
            Vector2 a = corners[i], b = corners[(i + 1) % 4];
            if (a.y > b.y) std::swap(a, b);  // so that the neighbour finds the same edge
            if (middle < a.y || middle >= b.y) continue;
            const float x = a.x + (middle - a.y) / (b.y - a.y) * (b.x - a.x);
            left = std::min(left, x), right = std::max(right, x);
        }
        const int from = FirstFrom(left, _clip.x, _clip.x + _clip.w),
                  to = FirstFrom(right, _clip.x, _clip.x + _clip.w);
        if (from < to) FillRow(_target.Row(y) + from, to - from, color);
    }
}

void Raster::Copy(const PixelImage& picture, const SDL_Rect& part, int x, int y, Argb tint, bool isOpaque) {
    const SDL_Rect place = {x, y, part.w, part.h};
    SDL_Rect seen;
    if (!SDL_IntersectRect(&place, &_clip, &seen)) return;
    for (int row = seen.y; row < seen.y + seen.h; ++row) {
        const Argb* source = picture.Row(part.y + row - y) + part.x + (seen.x - x);
        if (isOpaque && tint == 0xFFFFFFFF) {
            std::copy_n(source, seen.w, _target.Row(row) + seen.x);
        } else {
            BlendRow(_target.Row(row) + seen.x, source, seen.w, tint);
        }
    }
}

/// Which pixels are seen at one of the places along a stretched line.
Raster::Point Raster::PointAt(int at, int length, float from, float size, int low, int high, bool isFlipped) {
    float way = (at + 0.5f) / length;
    if (isFlipped) way = 1 - way;
    const float point = std::clamp<float>(from + way * size - 0.5f, low, high - 1);
    const int pixel = point;
    return {pixel, static_cast<int>((point - pixel) * 256)};
}

/// The row that is seen at a point between two of the part's own, from one of its columns to another.
const Argb* Raster::Between(const PixelPart& part, Point row, int left, int right) {
    const Argb* upper = part.Pixels->Row(row.Pixel) + left;
    const int count = right - left + 1, last = part.Bounds.x + part.Bounds.w - 1 - left;
    _mixed.resize(count + 1);
    if (row.Share == 0) {
        std::copy_n(upper, count, _mixed.data());
    } else {
        MixRows(_mixed.data(), upper, upper + part.Pixels->Width, count, row.Share);
    }
    _mixed[count] = _mixed[std::min(count, last)];
    return _mixed.data();
}

void Raster::Stretch(const PixelPart& part, const SDL_Rect& place, Argb tint) {
    SDL_Rect seen;
    if (!SDL_IntersectRect(&place, &_clip, &seen)) return;
    const Rect& from = part.Part;
    const SDL_Rect& bounds = part.Bounds;
    _columns.resize(seen.w);
    int left = bounds.x + bounds.w - 1, right = bounds.x;
    for (int x = 0; x < seen.w; ++x) {
        _columns[x] = PointAt(seen.x - place.x + x, place.w, from.x, from.width, bounds.x,
                              bounds.x + bounds.w, part.FlipX);
        left = std::min(left, _columns[x].Pixel), right = std::max(right, _columns[x].Pixel);
    }
    if (right < bounds.x + bounds.w - 1) ++right;
    _row.resize(seen.w);
    for (int y = seen.y; y < seen.y + seen.h; ++y) {
        const Point row =
            PointAt(y - place.y, place.h, from.y, from.height, bounds.y, bounds.y + bounds.h, part.FlipY);
        const Argb* mixed = Between(part, row, left, right) - left;
        for (int x = 0; x < seen.w; ++x)
            _row[x] = Mixed(LoadTwo(mixed + _columns[x].Pixel), _columns[x].Share);
        BlendRow(_target.Row(y) + seen.x, _row.data(), seen.w, tint);
    }
}

void Raster::Turn(const PixelPart& part, Vector2 center, Vector2 size, float degrees, Argb tint) {
    const Rect& from = part.Part;
    const SDL_Rect& bounds = part.Bounds;
    const float scaleX = (part.FlipX ? -1 : 1) * from.width / size.x,
                scaleY = (part.FlipY ? -1 : 1) * from.height / size.y;
    // How far one goes on the part with a step to the right on the target, and with one down.
    const Vector2 right = Turned({1, 0}, -degrees), down = Turned({0, 1}, -degrees);
    const Place step{scaleX * right.x, scaleY * right.y};
    // Half a pixel further than the part goes, or its edges would be hard.
    constexpr double Inside = 0.02;
    const double left = std::max<double>(from.x, bounds.x) - 1 + Inside,
                 top = std::max<double>(from.y, bounds.y) - 1 + Inside,
                 end = std::min<double>(from.Right(), bounds.x + bounds.w) - Inside,
                 bottom = std::min<double>(from.Top(), bounds.y + bounds.h) - Inside;
    const float reach = (std::abs(right.y) * size.x + std::abs(right.x) * size.y) / 2 + 1;
    const int last = FirstFrom(center.y + reach, _clip.y, _clip.y + _clip.h);
    for (int y = FirstFrom(center.y - reach, _clip.y, last); y < last; ++y) {
        const float aside = 0.5f - center.x, below = y + 0.5f - center.y;
        const Place start{from.Center().x - 0.5 + scaleX * (right.x * aside + down.x * below),
                          from.Center().y - 0.5 + scaleY * (right.y * aside + down.y * below)};
        Span seen{_clip.x, _clip.x + _clip.w};
        seen.Keep(start.X, step.X, left, end);
        seen.Keep(start.Y, step.Y, top, bottom);
        if (seen.From >= seen.To) continue;
        _row.resize(seen.To - seen.From);
        ReadAlong(*part.Pixels, {start.X + step.X * seen.From, start.Y + step.Y * seen.From}, step, _row);
        BlendRow(_target.Row(y) + seen.From, _row.data(), seen.To - seen.From, tint);
    }
}

}  // namespace engine
