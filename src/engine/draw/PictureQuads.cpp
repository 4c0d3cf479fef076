#include "engine/draw/PictureQuads.h"

#include <algorithm>

namespace engine {
namespace {

/// A stretch of the picture along one axis, in its pixels, and where it is drawn, from the centre.
struct Piece {
    float From = 0, Length = 0;
    float Start = 0, End = 0;
};

struct Pieces {
    Piece List[3];
    int Count = 0;
};

/// All along one axis, from the left or from the top: the picture's length and its part with pixels, in
/// units; the borders that keep their size; the length on the target.
struct Axis {
    float Length, TrimStart, TrimLength;
    int Pixels;
    float BorderStart, BorderEnd;
    float TargetLength, Scale;
    bool Flip;

    Pieces Cut() const {
        // Where there is no room for both borders they shrink alike.
        float borders = (BorderStart + BorderEnd) * Scale;
        float shrink = borders > TargetLength ? TargetLength / borders : 1;
        float from[] = {0, BorderStart, Length - BorderEnd, Length};
        float to[] = {0, BorderStart * Scale * shrink, TargetLength - BorderEnd * Scale * shrink,
                      TargetLength};
        Pieces pieces;
        for (int i = 0; i < 3; ++i) {
            float low = std::max(from[i], TrimStart), high = std::min(from[i + 1], TrimStart + TrimLength);
            if (high <= low || to[i + 1] <= to[i]) continue;
            float stretch = (to[i + 1] - to[i]) / (from[i + 1] - from[i]);
            float pixels = Pixels / TrimLength;
            Piece piece = {(low - TrimStart) * pixels, (high - low) * pixels,
                           to[i] + (low - from[i]) * stretch - TargetLength / 2,
                           to[i] + (high - from[i]) * stretch - TargetLength / 2};
            if (Flip) piece = {piece.From, piece.Length, -piece.End, -piece.Start};
            pieces.List[pieces.Count++] = piece;
        }
        return pieces;
    }
};

}  // namespace

void AddPicture(const Quad& whole, float scale, std::vector<Quad>& quads) {
    const Picture& picture = *whole.Picture;
    const Rect& trimmed = picture.Trimmed;
    const Border& nine = picture.Nine;
    Axis across = {picture.Size.x, trimmed.x,   trimmed.width, picture.Width, nine.Left,
                   nine.Right,     whole.Width, scale,         whole.FlipX};
    Axis down = {picture.Size.y, picture.Size.y - trimmed.Top(),
                 trimmed.height, picture.Height,
                 nine.Top,       nine.Bottom,
                 whole.Height,   scale,
                 whole.FlipY};
    Pieces columns = across.Cut(), rows = down.Cut();
    for (int row = 0; row < rows.Count; ++row) {
        const Piece& y = rows.List[row];
        for (int column = 0; column < columns.Count; ++column) {
            const Piece& x = columns.List[column];
            Quad quad = whole;
            if (rows.Count * columns.Count > 1) quad.Source = {x.From, y.From, x.Length, y.Length};
            Vector2 center = Turned({(x.Start + x.End) / 2, (y.Start + y.End) / 2}, whole.Degrees);
            quad.X += center.x;
            quad.Y += center.y;
            quad.Width = x.End - x.Start;
            quad.Height = y.End - y.Start;
            quads.push_back(quad);
        }
    }
}

}  // namespace engine
