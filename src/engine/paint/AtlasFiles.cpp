#include "engine/paint/AtlasFiles.h"

#include <zstd.h>

#include "engine/app/Installation.h"

namespace engine {

// Neighbours in a picture are alike, so their differences are small numbers, which pack well: first from the
// row above, then from the pixel to the left.

std::string PackPixels(std::vector<std::uint8_t> pixels, int width, int height) {
    const std::size_t row = 4 * std::size_t(width);
    for (std::size_t i = row * height; i-- > row;) pixels[i] -= pixels[i - row];
    for (std::size_t i = row * height; i-- > 0;)
        if (i % row >= 4) pixels[i] -= pixels[i - 4];
    std::string packed(ZSTD_compressBound(pixels.size()), '\0');
    constexpr int Effort = 6;  // 12 takes twice as long for 3 % less
    packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size(), Effort));
    return packed;
}

std::vector<std::uint8_t> UnpackPixels(std::string_view packed, int width, int height) {
    const std::size_t row = 4 * std::size_t(width);
    std::vector<std::uint8_t> pixels(row * height);
    if (ZSTD_decompress(pixels.data(), pixels.size(), packed.data(), packed.size()) != pixels.size())
        throw DamagedInstallation("The pictures of the game are damaged");
    for (std::size_t start = 0; start < pixels.size(); start += row)
        for (std::size_t i = start + 4; i < start + row; ++i) pixels[i] += pixels[i - 4];
    for (std::size_t i = row; i < pixels.size(); ++i) pixels[i] += pixels[i - row];
    return pixels;
}

}  // namespace engine
