#include "engine/text/Rim.h"

#include <ft2build.h>
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>

#include "engine/base/Vector.h"

namespace engine {
namespace {

/// How far each pixel lies from the lines of a shape, as far as the rim reaches.
class Distances {
 public:
    Distances(const LetterPicture& letter, float reach)
        : _left(static_cast<float>(letter.Left) + 0.5f),
          _top(static_cast<float>(letter.Top) + 0.5f),
          _width(letter.Width),
          _height(letter.Height),
          _reach(reach),
          _squares(letter.Cover.size(), reach * reach) {}

    void MoveTo(Vector2 to) { _pen = to; }

    void LineTo(Vector2 to) {
        Vector2 from = _pen, way = to - from;
        _pen = to;
        const float square = way.x * way.x + way.y * way.y, scale = square > 0 ? 1 / square : 0;
        const int left = Within(std::min(from.x, to.x) - _reach, _width),
                  right = Within(std::max(from.x, to.x) + _reach + 1, _width),
                  top = Within(std::min(from.y, to.y) - _reach, _height),
                  bottom = Within(std::max(from.y, to.y) + _reach + 1, _height);
        for (int y = top; y < bottom; ++y) {
            float* row = &_squares[static_cast<std::size_t>(y) * _width];
            const float down = static_cast<float>(y) - from.y;
            for (int x = left; x < right; ++x) {
                float across = static_cast<float>(x) - from.x;
                float along = std::clamp((across * way.x + down * way.y) * scale, 0.0f, 1.0f);
                float dx = across - along * way.x, dy = down - along * way.y;
                row[x] = std::min(row[x], dx * dx + dy * dy);
            }
        }
    }

    /// A curve by three points, as lines that keep within a tenth of a pixel.
    void CurveTo(Vector2 control, Vector2 to) {
        const Vector2 from = _pen, bend = from + to - control * 2;
        const int lines = 1 + static_cast<int>(std::sqrt(std::hypot(bend.x, bend.y) * 2.5f));
        for (int i = 1; i <= lines; ++i) {
            float t = static_cast<float>(i) / static_cast<float>(lines), rest = 1 - t;
            LineTo(from * (rest * rest) + control * (2 * rest * t) + to * (t * t));
        }
    }

    /// From FreeType's units, y up, to pixels of the picture.
    Vector2 Place(const FT_Vector* point) const {
        return {static_cast<float>(point->x) / 64 - _left, -static_cast<float>(point->y) / 64 - _top};
    }

    float At(std::size_t pixel) const { return std::sqrt(_squares[pixel]); }

 private:
    static int Within(float place, int end) { return std::clamp(static_cast<int>(place), 0, end); }

    float _left, _top;
    int _width, _height;
    float _reach;
    std::vector<float> _squares;
    Vector2 _pen;
};

int MoveTo(const FT_Vector* to, void* user) {
    auto& distances = *static_cast<Distances*>(user);
    distances.MoveTo(distances.Place(to));
    return 0;
}
int LineTo(const FT_Vector* to, void* user) {
    auto& distances = *static_cast<Distances*>(user);
    distances.LineTo(distances.Place(to));
    return 0;
}
int CurveTo(const FT_Vector* control, const FT_Vector* to, void* user) {
    auto& distances = *static_cast<Distances*>(user);
    distances.CurveTo(distances.Place(control), distances.Place(to));
    return 0;
}
/// The game's fonts have none of these.
int CubicTo(const FT_Vector*, const FT_Vector*, const FT_Vector* to, void* user) { return LineTo(to, user); }

}  // namespace

void AddRim(LetterPicture& letter, const FT_Outline_& shape, float width) {
    Distances distances(letter, width + 1);
    const FT_Outline_Funcs functions = {MoveTo, LineTo, CurveTo, CubicTo, 0, 0};
    FT_Outline_Decompose(const_cast<FT_Outline*>(&shape), &functions, &distances);
    for (std::size_t i = 0; i < letter.Cover.size(); ++i) {
        float cover = std::clamp(width + 0.5f - distances.At(i), 0.0f, 1.0f) * 255;
        letter.Cover[i] = std::max(letter.Cover[i], static_cast<std::uint8_t>(cover));
    }
}

}  // namespace engine
