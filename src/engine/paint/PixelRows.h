#pragma once

#include <array>
#include <bit>
#include <cstring>

#include "engine/paint/Pixels.h"

namespace engine {

// Rows of premultiplied pixels, computed several at a time: here drawing in software spends its time.

/// Two pixels, with room for products.
using TwoPixels = std::uint16_t __attribute__((vector_size(16)));
using FourPixels = std::uint8_t __attribute__((vector_size(16)));
static_assert(std::endian::native == std::endian::little, "an Argb ends with its alpha");

inline FourPixels LoadFour(const Argb* from) {
    FourPixels pixels;
    std::memcpy(&pixels, from, sizeof pixels);
    return pixels;
}
inline void Store(Argb* to, FourPixels pixels) { std::memcpy(to, &pixels, sizeof pixels); }

inline TwoPixels FirstTwo(FourPixels pixels) {
    return std::bit_cast<TwoPixels>(__builtin_shufflevector(pixels, FourPixels{}, 0, 16, 1, 17, 2, 18, 3, 19,
                                                            4, 20, 5, 21, 6, 22, 7, 23));
}
inline TwoPixels LastTwo(FourPixels pixels) {
    return std::bit_cast<TwoPixels>(__builtin_shufflevector(pixels, FourPixels{}, 8, 24, 9, 25, 10, 26, 11,
                                                            27, 12, 28, 13, 29, 14, 30, 15, 31));
}
inline FourPixels Joined(TwoPixels first, TwoPixels last) {
    return __builtin_shufflevector(std::bit_cast<FourPixels>(first), std::bit_cast<FourPixels>(last), 0, 2, 4,
                                   6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30);
}

/// As `Share` of two bytes, for each part of each pixel.
inline TwoPixels Shares(TwoPixels values, TwoPixels parts) {
    const TwoPixels product = values * parts + 128;
    return (product + (product >> 8)) >> 8;
}

/// Puts pixels over others, each multiplied with the tint first.
void BlendRow(Argb* target, const Argb* source, int count, Argb tint);
void FillRow(Argb* target, int count, Argb color);
/// Between two rows: a share of 0 is the first one, 256 the second.
void MixRows(Argb* target, const Argb* first, const Argb* second, int count, int share);

/// How much of a pixel and of its right neighbour, in 256ths, is seen at each point between them.
struct NeighbourShares {
    TwoPixels At[257];
    constexpr NeighbourShares() : At{} {
        for (std::uint16_t i = 0; i <= 256; ++i) {
            const auto rest = static_cast<std::uint16_t>(256 - i);
            At[i] = TwoPixels{rest, rest, rest, rest, i, i, i, i};
        }
    }
};
inline const NeighbourShares SharesOfNeighbours;

/// The colour between two neighbours.
inline Argb Mixed(TwoPixels neighbours, int share) {
    const TwoPixels parts = neighbours * SharesOfNeighbours.At[share];
    const TwoPixels sum = (parts + __builtin_shufflevector(parts, parts, 4, 5, 6, 7, 0, 1, 2, 3)) >> 8;
    return std::bit_cast<std::array<Argb, 4>>(Joined(sum, sum))[0];
}

inline TwoPixels LoadTwo(const Argb* from) {
    FourPixels pixels = {};
    std::memcpy(&pixels, from, 2 * sizeof(Argb));
    return FirstTwo(pixels);
}

}  // namespace engine
