/*
 * Supplies a quad's picture as a copy in its exact screen size, as a single colour, or as a
 * half-size level to be stretched. Find looks up a version by picture, part, size, flips and grey,
 * and has Make fill it from the atlas once the size has settled and the frame's allowance permits;
 * until then it returns the version without pixels. EndFrame closes a frame: it drops passing
 * sizes, trims memory and advances the frame number by which ages are measured.
 */
#include "engine/paint/ScaledPictures.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <optional>

#include "engine/paint/AtlasFiles.h"
#include "engine/paint/QuadDrawer.h"
#include "engine/paint/Resample.h"

namespace engine {
namespace {

constexpr std::size_t Budget = 48 << 20;
/// After so many frames in one size a picture rests. Things far ahead, which grow by a pixel now and then,
/// would flicker if each size were soft at first and sharp a moment later.
constexpr std::uint32_t RestingFrames = 4;
/// Copies are made for so many pixels a frame, and the others wait: a quarter of a large window.
constexpr int MostMade = 160'000;
/// Copies are not made larger than this.
constexpr std::int64_t LargestCopy = 4'000'000;
/// Beyond the atlas's own levels, further ones are made for what is drawn very small.
constexpr int SmallestLevel = 6;
/// Levels that nothing has been drawn from for so many frames go.
constexpr std::uint32_t LevelFrames = 60;

/// The colour of an area that has only one, like the middle of a panel; such an area needs no copy.
std::optional<Argb> OnlyColor(const PixelArea& area) {
    int left = std::max(area.Left, static_cast<int>(area.Part.x));
    int top = std::max(area.Top, static_cast<int>(area.Part.y));
    int right = std::min(area.Right, static_cast<int>(std::ceil(area.Part.Right())));
    int bottom = std::min(area.Bottom, static_cast<int>(std::ceil(area.Part.Top())));
    auto pixel = [&](int x, int y) {
        return ReadRgba(area.Rgba + (static_cast<std::size_t>(y) * area.Stride + x) * 4);
    };
    for (int y = top; y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            if (pixel(x, y) != pixel(left, top)) return {};
        }
    }
    return Premultiplied(pixel(left, top));
}

void Flip(PixelImage& image, bool x, bool y) {
    for (int row = 0; x && row < image.Height; ++row)
        std::reverse(image.Row(row), image.Row(row) + image.Width);
    // Half the rows are enough, since a swap settles two: of five, 0 and 4, then 1 and 3 change
    // places, and row 2 stays.
    for (int row = 0; y && row < image.Height / 2; ++row)
        std::swap_ranges(image.Row(row), image.Row(row) + image.Width, image.Row(image.Height - 1 - row));
}

/// Each pixel is the average of four. Both have a clear rim.
PixelImage Halved(const PixelImage& large, int width, int height) {
    PixelImage small = PixelImage::OfSize(width + 2, height + 2);
    for (int y = 1; y <= height; ++y) {
        // Row 3 comes from rows 5 and 6 of the large image. The limit matters where that is only
        // one pixel high or wide: the pixel is then averaged with itself and not with the clear
        // rim.
        const Argb *upper = large.Row(2 * y - 1), *lower = large.Row(std::min(2 * y, large.Height - 2));
        for (int x = 1; x <= width; ++x) {
            const int left = 2 * x - 1, right = std::min(2 * x, large.Width - 2);
            Argb& pixel = small.Row(y)[x];
            for (int part = 0; part < 32; part += 8) {
                // A channel's sum is at most 1020 and adding 2 rounds to the nearest, so the
                // result fits its eight bits: 10, 11, 11 and 11 give 45 / 4 = 11.
                const unsigned sum = (upper[left] >> part & 255) + (upper[right] >> part & 255) +
                                     (lower[left] >> part & 255) + (lower[right] >> part & 255);
                pixel |= (sum + 2) / 4 << part;
            }
        }
    }
    return small;
}

}  // namespace

/// The part of the picture on the smallest level that is still at least as large as it will be drawn.
PixelArea ScaledPictures::AreaOf(const Key& key) const {
    const Rect source = SourceOf(*key.Picture, key.Source);
    const float smaller = std::min(source.width / key.Width, source.height / key.Height);
    // A source of 400 by 300 drawn at 90 by 70 is about 4.3 times as large, which gives level 2
    // with 100 by 75, if the atlas goes that far. Ratios below 2, enlargements included, use level
    // 0.
    const int level = smaller < 2 ? 0 : std::min(std::ilogb(smaller), AtlasLevels - 1);
    const float scale = std::ldexp(1.0f, -level);
    const Atlas::Level& pixels = _atlas.Unpack(*key.Picture, level);
    return {.Rgba = pixels.Pixels.data(),
            .Stride = pixels.Width,
            .Part = {source.x * scale, source.y * scale, source.width * scale, source.height * scale},
            .Right = pixels.Width,
            .Bottom = pixels.Height};
}

std::size_t ScaledPictures::Hash::operator()(const Key& key) const {
    std::uint64_t hash = reinterpret_cast<std::uintptr_t>(key.Picture) >> 4;
    auto mix = [&](std::uint64_t value) { hash = (hash ^ value) * 0x9E3779B97F4A7C15u, hash ^= hash >> 32; };
    mix(std::uint64_t(key.Width) << 32 | std::uint32_t(key.Height) << 3 | key.FlipX << 2 | key.FlipY << 1 |
        key.Grey);
    mix(std::uint64_t(std::bit_cast<std::uint32_t>(key.Source.x)) << 32 |
        std::bit_cast<std::uint32_t>(key.Source.y));
    mix(std::uint64_t(std::bit_cast<std::uint32_t>(key.Source.width)) << 32 |
        std::bit_cast<std::uint32_t>(key.Source.height));
    return hash;
}

const ScaledPictures::Version& ScaledPictures::Find(const Quad& quad, int width, int height) {
    Key key = {quad.Picture, quad.Source, width, height, quad.FlipX, quad.FlipY, quad.Grey};
    if (_asked == _lastFound.size()) _lastFound.push_back(nullptr);
    // The pointer stays good while versions are added, because an unordered_map does not move its
    // elements. Only removal spoils it, and EndFrame then clears them all.
    Versions::value_type*& found = _lastFound[_asked++];
    if (!found || found->first != key) {
        auto [place, isNew] = _versions.try_emplace(key);
        found = &*place;
        if (isNew) {
            _new.push_back(key);
            _bytes += sizeof *found;
            // A picture that is not changing starts as rested: the count below makes it 5, and it
            // can be copied in this very frame. A changing one starts at 0 and waits for its fifth
            // frame in a row.
            if (!IsChanging(*quad.Picture)) found->second.Frames = RestingFrames;
            if (quad.Source.width > 0) FindColor(key, found->second);
        }
    }
    Version& version = found->second;
    if (version.LastFrame != _frame) {
        // A gap of even one frame starts the count again. LastFrame is 0 only in a new version,
        // whose head start from above must survive.
        if (version.LastFrame + 1 < _frame && version.LastFrame > 0) version.Frames = 0;
        version.LastFrame = _frame;
        ++version.Frames;
    }
    if (version.HasOneColor || !version.Pixels.Pixels.empty()) return version;
    // The limit is checked before the copy and without its size, so one larger than the whole
    // allowance still gets its turn.
    if (version.Frames > RestingFrames && _made < MostMade) {
        Make(key, version);
    } else if (static_cast<std::int64_t>(width) * height <= LargestCopy) {
        _willBeRough = true;
    }
    return version;
}

/// Whether the picture had another size a moment ago. It is asked for a new one, perhaps in several parts.
bool ScaledPictures::IsChanging(const Picture& picture) {
    Change& last = _changes[&picture - _atlas.Pictures().data()];
    // The first new size in a frame decides for the others in it. After one in frame 203, another
    // up to frame 207 counts as changing, and one in 208 does not.
    if (last.Frame != _frame) last = {_frame, last.Frame + RestingFrames >= _frame};
    return last.IsOneOfMany;
}

void ScaledPictures::FindColor(const Key& key, Version& version) {
    const std::optional<Argb> color = OnlyColor(AreaOf(key));
    version.HasOneColor = color.has_value();
    if (color) version.Color = key.Grey ? Greyed(*color) : *color;
}

void ScaledPictures::Make(const Key& key, Version& version) {
    FindColor(key, version);
    if (version.HasOneColor) return;
    if (static_cast<std::int64_t>(key.Width) * key.Height > LargestCopy) return;
    PixelImage& image = version.Pixels = PixelImage::OfSize(key.Width, key.Height);
    Resample(AreaOf(key), key.Width, key.Height, image.Pixels.data(), key.Width);
    Flip(image, key.FlipX, key.FlipY);
    if (key.Grey) std::ranges::transform(image.Pixels, image.Pixels.begin(), Greyed);
    version.IsOpaque = std::ranges::all_of(image.Pixels, [](Argb pixel) { return pixel >> 24 == 255; });
    _made += key.Width * key.Height;
    _bytes += image.Pixels.size() * sizeof(Argb);
}

PixelPart ScaledPictures::Level(const Quad& quad) {
    const Picture& picture = *quad.Picture;
    const Rect source = SourceOf(picture, quad.Source);
    const int level = LevelFor(quad, SmallestLevel);
    const PixelImage& pixels = LevelOf(picture, level, quad.Grey);
    const float scale = std::ldexp(1.0f, -level);
    // The clear rim shifts everything by one pixel: a source x of 64 lies at 17 on level 2.
    return {.Pixels = &pixels,
            .Part = {source.x * scale + 1, source.y * scale + 1, source.width * scale, source.height * scale},
            .Bounds = {1, 1, pixels.Width - 2, pixels.Height - 2},
            .FlipX = quad.FlipX,
            .FlipY = quad.FlipY};
}

const PixelImage& ScaledPictures::LevelOf(const Picture& picture, int level, bool grey) {
    // This reference must outlast MakeLevel, which may call LevelOf again and add the next larger
    // level. A map leaves its elements in place.
    LevelPixels& found = _levels[{&picture, level, grey}];
    if (found.Pixels.Pixels.empty()) found.Pixels = MakeLevel(picture, level, grey);
    found.LastFrame = _frame;
    return found.Pixels;
}

PixelImage ScaledPictures::MakeLevel(const Picture& picture, int level, bool grey) {
    const int width = std::max(1, picture.Width >> level), height = std::max(1, picture.Height >> level);
    if (level >= AtlasLevels) return Halved(LevelOf(picture, level - 1, grey), width, height);
    const Atlas::Level& from = _atlas.Unpack(picture, level);
    PixelImage image = PixelImage::OfSize(from.Width + 2, from.Height + 2);
    const std::uint8_t* pixel = from.Pixels.data();
    for (int y = 1; y <= from.Height; ++y) {
        for (int x = 1; x <= from.Width; ++x, pixel += 4) {
            const Argb color = Premultiplied(ReadRgba(pixel));
            image.Row(y)[x] = grey ? Greyed(color) : color;
        }
    }
    return image;
}

void ScaledPictures::Remove(Versions::iterator version) {
    // Takes off exactly what Find and Make added, so versions must go only through here. The
    // caller has to clear _lastFound afterwards.
    _bytes -= sizeof *version + version->second.Pixels.Pixels.size() * sizeof(Argb);
    _versions.erase(version);
}

void ScaledPictures::EndFrame() {
    const std::size_t before = _versions.size();
    for (std::size_t i = 0; i < _newBefore; ++i) {
        // The first _newBefore keys were new in the last frame, and one not asked for again was a
        // passing size. They are looked up afresh, since KeepBudget may have removed them already.
        auto version = _versions.find(_new[i]);
        if (version != _versions.end() && version->second.LastFrame != _frame) Remove(version);
    }
    _new.erase(_new.begin(), _new.begin() + _newBefore);
    _newBefore = _new.size();
    if (_bytes > Budget) KeepBudget();
    // Nothing is added here, so a different count means a removal, after which remembered pointers
    // may dangle.
    if (_versions.size() != before) std::ranges::fill(_lastFound, nullptr);
    std::erase_if(_levels, [&](auto& level) { return level.second.LastFrame + LevelFrames < _frame; });
    _isRough = std::exchange(_willBeRough, false);
    _asked = _made = 0;
    ++_frame;
}

void ScaledPictures::KeepBudget() {
    std::vector<std::pair<std::uint32_t, Versions::iterator>> unused;
    for (auto version = _versions.begin(); version != _versions.end(); ++version) {
        if (version->second.LastFrame != _frame) unused.emplace_back(version->second.LastFrame, version);
    }
    std::sort(unused.begin(), unused.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (auto& [frame, version] : unused) {
        // Going down to three quarters, 36 of 48 MiB, leaves room before the next search. What
        // this frame used is not in the list, so the total can stay above the budget.
        if (_bytes <= Budget * 3 / 4) return;
        Remove(version);
    }
}

}  // namespace engine
