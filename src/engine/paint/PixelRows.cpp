/*
 * Blends, fills and mixes rows of premultiplied pixels four at a time in vector registers. The
 * three row functions hand their arithmetic to ByFours, which walks the target group by group.
 * Bytes are widened to 16 bits for the products and narrowed again before they are stored.
 */
#include "engine/paint/PixelRows.h"

namespace engine {
namespace {

/// Calls the work for each four pixels; for the last few, with a copy of them.
template <class Work>
void ByFours(Argb* target, int count, const Work& work) {
    int x = 0;
    for (; x + 4 <= count; x += 4) work(target + x, x, 4);
    if (x == count) return;
    // The work stores 16 bytes at once, so a short rest goes through a copy, or it would write
    // beyond the row: of 10 pixels, 8 go directly and the last 2 this way.
    Argb last[4] = {};
    std::copy_n(target + x, count - x, last);
    work(last, x, count - x);
    std::copy_n(last, count - x, target + x);
}

FourPixels LoadUpToFour(const Argb* from, int count) {
    if (count == 4) return LoadFour(from);
    Argb pixels[4] = {};
    std::copy_n(from, count, pixels);
    return LoadFour(pixels);
}

// Most of a picture is one or the other.
bool AreClear(FourPixels pixels) {
    // Colour counts as well as alpha: a pixel with alpha 0 but some colour would still add light.
    const auto halves = std::bit_cast<std::array<std::uint64_t, 2>>(pixels);
    return (halves[0] | halves[1]) == 0;
}
bool AreOpaque(FourPixels pixels) {
    constexpr std::uint64_t Alphas = 0xFF000000'FF000000;
    const auto halves = std::bit_cast<std::array<std::uint64_t, 2>>(pixels);
    return (halves[0] & halves[1] & Alphas) == Alphas;
}

/// What shines through the pixels.
TwoPixels Through(TwoPixels pixels, TwoPixels behind) {
    // Lanes 3 and 7 hold the alphas. Under an alpha of 128, a value of 200 keeps 127 of 255 parts:
    // 100.
    return Shares(behind, 255 - __builtin_shufflevector(pixels, pixels, 3, 3, 3, 3, 7, 7, 7, 7));
}

// The sums fit a byte as long as no colour exceeds its alpha; Joined keeps only the low bytes, so
// a larger sum would wrap.
void Blend(Argb* target, TwoPixels first, TwoPixels last) {
    const FourPixels behind = LoadFour(target);
    Store(target, Joined(first + Through(first, FirstTwo(behind)), last + Through(last, LastTwo(behind))));
}

FourPixels FourOf(Argb color) {
    using FourColors = Argb __attribute__((vector_size(16)));
    return std::bit_cast<FourPixels>(FourColors{color, color, color, color});
}

}  // namespace

void BlendRow(Argb* target, const Argb* source, int count, Argb tint) {
    const TwoPixels tints = FirstTwo(FourOf(tint));
    const auto blend = [&](auto isTinted) {
        ByFours(target, count, [&](Argb* behind, int x, int some) {
            const FourPixels pixels = LoadUpToFour(source + x, some);
            if (AreClear(pixels)) return;
            if constexpr (isTinted) {
                Blend(behind, Shares(FirstTwo(pixels), tints), Shares(LastTwo(pixels), tints));
            } else if (AreOpaque(pixels)) {
                // A short last group is padded with clear pixels and never comes here; Blend gives
                // the same result for its opaque ones.
                Store(behind, pixels);
            } else {
                Blend(behind, FirstTwo(pixels), LastTwo(pixels));
            }
        });
    };
    tint == 0xFFFFFFFF ? blend(std::false_type()) : blend(std::true_type());
}

void FillRow(Argb* target, int count, Argb color) {
    if (color >> 24 == 255) {
        std::fill_n(target, count, color);
        return;
    }
    const TwoPixels colors = FirstTwo(FourOf(color));
    ByFours(target, count, [&](Argb* behind, int, int) { Blend(behind, colors, colors); });
}

void MixRows(Argb* target, const Argb* first, const Argb* second, int count, int share) {
    // The weights add up to 256, so a sum is at most 255 * 256 = 65280 and fits 16 bits. A share
    // of 64 between 100 and 200 gives 32000 >> 8 = 125.
    const auto rest = static_cast<std::uint16_t>(256 - share), part = static_cast<std::uint16_t>(share);
    ByFours(target, count, [&](Argb* to, int x, int some) {
        const FourPixels a = LoadUpToFour(first + x, some), b = LoadUpToFour(second + x, some);
        Store(to, Joined((FirstTwo(a) * rest + FirstTwo(b) * part) >> 8,
                         (LastTwo(a) * rest + LastTwo(b) * part) >> 8));
    });
}

}  // namespace engine
