#include "engine/paint/Blur.h"

#include <algorithm>

namespace engine {
namespace {

constexpr int SmallWidth = 120;
constexpr int BlurReach = 1;
constexpr int RowStep = 3;  // nobody misses the rows between in what is blurred anyway
constexpr int Passes = 3;   // three plain averages in a row look like one soft lens

/// Each pixel is the average of a block.
PixelImage Smaller(const PixelImage& image, int width, int height) {
    PixelImage result = {width, height, std::vector<Argb>(static_cast<std::size_t>(width) * height)};
    for (int y = 0; y < height; ++y) {
        int top = y * image.Height / height, bottom = std::max(top + 1, (y + 1) * image.Height / height);
        for (int x = 0; x < width; ++x) {
            int left = x * image.Width / width, right = std::max(left + 1, (x + 1) * image.Width / width);
            unsigned r = 0, g = 0, b = 0, count = 0;
            for (int row = top; row < bottom; row += RowStep, count += right - left) {
                const Argb* pixels = &image.Pixels[static_cast<std::size_t>(row) * image.Width];
                for (int i = left; i < right; ++i) {
                    r += pixels[i] >> 16 & 255;
                    g += pixels[i] >> 8 & 255;
                    b += pixels[i] & 255;
                }
            }
            result.Pixels[static_cast<std::size_t>(y) * width + x] =
                MakeArgb(r / count, g / count, b / count, 255);
        }
    }
    return result;
}

/// Averages each pixel of a line with its neighbours; beyond the ends the last pixel goes on.
void Soften(Argb* line, int step, int count, std::vector<Argb>& copy) {
    copy.resize(count);
    for (int i = 0; i < count; ++i) copy[i] = line[i * step];
    for (int i = 0; i < count; ++i) {
        unsigned r = BlurReach, g = BlurReach, b = BlurReach;  // rounds to the nearest
        for (int n = i - BlurReach; n <= i + BlurReach; ++n) {
            Argb pixel = copy[std::clamp(n, 0, count - 1)];
            r += pixel >> 16 & 255;
            g += pixel >> 8 & 255;
            b += pixel & 255;
        }
        constexpr unsigned taps = 2 * BlurReach + 1;
        line[i * step] = MakeArgb(r / taps, g / taps, b / taps, 255);
    }
}

}  // namespace

PixelImage Blurred(const PixelImage& screen) {
    int width = std::min(screen.Width, SmallWidth);
    PixelImage image = Smaller(screen, width, std::max(1, screen.Height * width / screen.Width));
    std::vector<Argb> copy;
    for (int pass = 0; pass < Passes; ++pass) {
        for (int y = 0; y < image.Height; ++y) {
            Soften(&image.Pixels[static_cast<std::size_t>(y) * image.Width], 1, image.Width, copy);
        }
        for (int x = 0; x < image.Width; ++x) Soften(&image.Pixels[x], image.Width, image.Height, copy);
    }
    return image;
}

}  // namespace engine
