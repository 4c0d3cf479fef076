/*
 * Scales a part of a picture, first across and then down, with a triangular filter that widens as
 * the picture shrinks. Weights works out for an axis which source pixels count and how much; Rows
 * brings source rows to the target's width as premultiplied floats; Resample adds these up
 * downwards and rounds only at the end. Rows keeps just as many rows as one target row needs, so
 * the target has to be filled from top to bottom.
 */
#include "engine/paint/Resample.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <type_traits>
#include <vector>

namespace engine {
namespace {

/// Blue, green, red and alpha of a pixel, computed with at once.
using Four = float __attribute__((vector_size(16)));
using FourBytes = std::uint8_t __attribute__((vector_size(4)));
using FourInts = std::int32_t __attribute__((vector_size(16)));
static_assert(std::endian::native == std::endian::little, "an Argb begins with its blue");

/// Which source pixels make up each target pixel along one axis, and how much of each.
struct Weights {
    int Low = 0, High = 0;  // the source pixels that matter at all
    int Taps = 0;
    // Target pixel i takes Taps source pixels from First[i] on, with the weights that begin at
    // Values[i * Taps].
    std::vector<int> First;
    std::vector<float> Values;

    // A weight falls evenly from 1 at the centre to 0 at the reach, which is at least 1, so that
    // enlarging mixes two neighbours. From 8 pixels to 4, the step and reach are 2 and Taps is 4:
    // target pixel 1 has its centre at 2.5 and takes pixels 1 to 4 with 0.125, 0.375, 0.375 and
    // 0.125. The count must be above 0, and high above low.
    Weights(float start, float length, int count, int low, int high) {
        float step = length / count, reach = std::max(step, 1.0f);
        // The parameters are narrowed along with the fields, since the clamping of First below
        // relies on them.
        Low = low = std::clamp(static_cast<int>(start - reach), low, high - 1);
        High = high = std::clamp(static_cast<int>(std::ceil(start + length + reach)), low + 1, high);
        Taps = std::min(static_cast<int>(std::ceil(reach * 2)), high - low);
        First.resize(count);
        Values.resize(static_cast<std::size_t>(count) * Taps);
        for (int i = 0; i < count; ++i) {
            float center = start + (i + 0.5f) * step - 0.5f;
            int from = static_cast<int>(std::ceil(center - reach)),
                to = from + static_cast<int>(2 * reach) + 1;
            First[i] = std::clamp(from, low, high - Taps);
            float* values = &Values[static_cast<std::size_t>(i) * Taps];
            float sum = 0;
            for (int p = from; p <= to; ++p) {
                float weight = 1 - std::abs(p - center) / reach;
                if (weight <= 0) continue;
                // Weight that falls outside the bounds goes to the outermost pixel, as if the edge
                // were repeated.
                values[std::clamp(p - First[i], 0, Taps - 1)] += weight;
                sum += weight;
            }
            // Weights that add up to 1 keep an even area at its brightness.
            for (int t = 0; t < Taps; ++t) values[t] /= sum;
        }
    }
};

/// Hands the number on as a constant where it is one of the usual ones: the sums, which take most of the
/// time, are then written out.
template <class Work>
void WithTaps(int taps, const Work& work) {
    switch (taps) {
        case 2:
            return work(std::integral_constant<int, 2>());
        case 3:
            return work(std::integral_constant<int, 3>());
        case 4:
            return work(std::integral_constant<int, 4>());
        default:
            return work(taps);
    }
}

/// Rows of the source, already at the target's width, kept as long as the rows below need them.
class Rows {
 public:
    Rows(const PixelArea& area, const Weights& across, int width, int kept)
        : _area(area),
          _across(across),
          _width(width),
          _kept(kept),
          _line(across.High - across.Low),
          _rows(static_cast<std::size_t>(width) * kept) {}

    // Rows must be asked for in an order that never goes back more than the kept number from the
    // furthest one made. The first call decides where making starts, so rows above the part are
    // not computed. The pointer holds until a later row takes the same slot.
    const Four* Row(int y) {
        if (_next < 0) _next = y;
        for (; _next <= y; ++_next) Make(_next);
        return &_rows[static_cast<std::size_t>(y % _kept) * _width];
    }

 private:
    void Make(int y) {
        const std::uint8_t* source =
            _area.Rgba + (static_cast<std::size_t>(y) * _area.Stride + _across.Low) * 4;
        for (std::size_t x = 0; x < _line.size(); ++x, source += 4) {
            // With alpha set to 255 first, one multiplication premultiplies the colours and
            // restores alpha too: red 200 at alpha 128 becomes about 100.4, and alpha 128. Unless
            // premultiplied before the sums, hidden colours of clear pixels would bleed into the
            // edges.
            const auto bytes = std::bit_cast<FourBytes>(ReadRgba(source) | 0xFF000000);
            _line[x] = __builtin_convertvector(bytes, Four) * (source[3] * (1 / 255.0f));
        }
        Four* row = &_rows[static_cast<std::size_t>(y % _kept) * _width];
        WithTaps(_across.Taps, [&](auto taps) {
            const float* weight = _across.Values.data();
            for (int x = 0; x < _width; ++x, weight += taps) {
                const Four* pixel = &_line[_across.First[x] - _across.Low];
                Four sum = {};
                for (int t = 0; t < taps; ++t) sum += pixel[t] * weight[t];
                row[x] = sum;
            }
        });
    }

    const PixelArea& _area;
    const Weights& _across;
    int _width, _kept, _next = -1;
    std::vector<Four> _line;
    std::vector<Four> _rows;
};

Argb Rounded(Four color) {
    // Adding a half makes the cut to whole numbers round to the nearest: 99.6 becomes 100. The
    // limit of 255 keeps the bytes from wrapping.
    const FourInts rounded = __builtin_convertvector(color + 0.5f, FourInts), most = FourInts{} + 255;
    return std::bit_cast<Argb>(__builtin_convertvector(rounded < most ? rounded : most, FourBytes));
}

}  // namespace

void Resample(const PixelArea& area, int width, int height, Argb* target, int stride) {
    Weights across(area.Part.x, area.Part.width, width, area.Left, area.Right);
    Weights down(area.Part.y, area.Part.height, height, area.Top, area.Bottom);
    Rows rows(area, across, width, down.Taps);
    std::vector<const Four*> taps(down.Taps);
    for (int y = 0; y < height; ++y) {
        // These rows follow one another and number no more than are kept, so making the last does
        // not overwrite the first. Halving 8 rows, target row 0 needs 0 to 3 and row 1 needs 1 to
        // 4: only row 4 is made, in the slot of row 0.
        for (int t = 0; t < down.Taps; ++t) taps[t] = rows.Row(down.First[y] + t);
        const float* weights = &down.Values[static_cast<std::size_t>(y) * down.Taps];
        Argb* out = target + static_cast<std::size_t>(y) * stride;
        WithTaps(down.Taps, [&](auto count) {
            for (int x = 0; x < width; ++x) {
                Four sum = {};
                for (int t = 0; t < count; ++t) sum += taps[t][x] * weights[t];
                out[x] = Rounded(sum);
            }
        });
    }
}

}  // namespace engine
