#include "engine/art/PackArt.h"

#include <algorithm>
#include <boost/json.hpp>
#include <map>
#include <tuple>

#include "engine/app/Files.h"
#include "engine/art/PictureSource.h"
#include "engine/draw/AtlasFiles.h"

namespace engine::art {
namespace {

/// So far are the pixels at a picture's edge repeated outwards: its neighbours never show through, and
/// stretched edges stay clean, even on the smallest level.
constexpr int Rim = 4;
constexpr int PageSize = 2048;

struct PlacedPicture {
    SourcePicture Source;
    std::string Atlas;
    int Page = 0, X = 0, Y = 0;
};

/// Places the pictures in rows, the tall ones of each atlas first. Returns the used height of each page.
std::vector<int> Place(std::vector<PlacedPicture>& pictures) {
    std::vector<PlacedPicture*> order;
    for (auto& picture : pictures) order.push_back(&picture);
    std::ranges::stable_sort(order, [](auto* a, auto* b) {
        return std::tuple(a->Atlas, -a->Source.Pixels.Height) <
               std::tuple(b->Atlas, -b->Source.Pixels.Height);
    });
    std::vector<int> heights;
    int x = 0, y = 0, rowHeight = 0;
    for (PlacedPicture* picture : order) {
        int width = picture->Source.Pixels.Width + 2 * Rim, height = picture->Source.Pixels.Height + 2 * Rim;
        if (x + width > PageSize || height > rowHeight) x = 0, y += rowHeight, rowHeight = height;
        if (heights.empty() || y + height > PageSize) y = 0, heights.push_back(0);
        picture->Page = static_cast<int>(heights.size()) - 1;
        picture->X = x + Rim, picture->Y = y + Rim;
        x += width;
        heights.back() = std::max(heights.back(), y + height);
    }
    return heights;
}

void Draw(const PlacedPicture& picture, Image& page) {
    const Image& from = picture.Source.Pixels;
    for (int y = -Rim; y < from.Height + Rim; ++y)
        for (int x = -Rim; x < from.Width + Rim; ++x)
            std::copy_n(from.At(std::clamp(x, 0, from.Width - 1), std::clamp(y, 0, from.Height - 1)), 4,
                        page.At(picture.X + x, picture.Y + y));
}

/// A game that runs keeps the page that it has mapped, because files are replaced, not changed.
void Write(const std::filesystem::path& file, const std::string& content) {
    if (!WriteFile(file, content)) throw std::runtime_error(file.string() + " cannot be written");
}

void WritePage(const std::filesystem::path& file, Image level) {
    std::string levels;
    for (int i = 0; i < AtlasLevels; ++i) {
        if (i > 0) level = Halved(level);
        SpreadColors(level);
        levels.append(level.Pixels.begin(), level.Pixels.end());
    }
    Write(file, levels);
}

boost::json::object Describe(const std::string& name, const PlacedPicture& picture) {
    auto& [pixels, size, trimmed, nine] = picture.Source;
    return {{"Name", name},
            {"Size", {size.x, size.y}},
            {"Trimmed", {trimmed.x, trimmed.y, trimmed.width, trimmed.height}},
            {"Border", {nine.Left, nine.Bottom, nine.Right, nine.Top}},
            {"Page", picture.Page},
            {"Pixels", {picture.X, picture.Y, pixels.Width, pixels.Height}},
            {"Opaque", IsOpaque(pixels)}};
}

}  // namespace

std::vector<std::string> PackArt(const std::filesystem::path& art, const std::filesystem::path& emojis,
                                 const std::filesystem::path& output, const std::filesystem::path& made) {
    std::vector<std::string> faults;
    std::vector<SpriteEntry> entries = ReadSpriteTables(art, faults);
    if (!made.empty()) std::ranges::move(ReadSpriteTables(made, faults), std::back_inserter(entries));
    PictureSource source(art / "shapes", emojis, faults);

    std::vector<PlacedPicture> pictures;
    std::map<std::tuple<std::string, std::string, float, float>, std::size_t> known;
    std::vector<std::size_t> pictureOf;
    std::map<std::string, std::string> places;  // by sprites
    for (const SpriteEntry& entry : entries) {
        if (auto [first, isNew] = places.try_emplace(entry.Name, entry.Place); !isNew)
            faults.push_back(entry.Place + ": its sprite has the name of " + first->second);
        auto [place, isNew] =
            known.try_emplace({entry.Picture, entry.Color, entry.Size, entry.Shadow}, pictures.size());
        pictureOf.push_back(place->second);
        if (!isNew) continue;
        pictures.emplace_back().Atlas = entry.Name.substr(0, entry.Name.find('/'));
        if (entry.Picture.empty()) continue;
        try {
            SourcePicture made = source.Make(entry);
            if (std::max(made.Pixels.Width, made.Pixels.Height) + 2 * Rim > PageSize)
                throw std::runtime_error("is larger than a page");
            pictures.back().Source = std::move(made);
        } catch (const std::exception& e) {
            faults.push_back(entry.Place + ": " + entry.Picture + ": " + e.what());
        }
    }
    if (!faults.empty()) return faults;

    boost::json::array pages, sprites;
    std::vector<int> heights = Place(pictures);
    for (std::size_t i = 0; i < heights.size(); ++i) {
        Image page(PageSize, heights[i]);
        for (auto& picture : pictures)
            if (picture.Page == static_cast<int>(i)) Draw(picture, page);
        pages.push_back({page.Width, page.Height});
        WritePage(output / AtlasPageFile(i), std::move(page));
    }
    for (std::size_t i = 0; i < entries.size(); ++i)
        sprites.push_back(Describe(entries[i].Name, pictures[pictureOf[i]]));
    boost::json::object index{{"Pages", std::move(pages)}, {"Pictures", std::move(sprites)}};
    Write(output / AtlasIndexFile, boost::json::serialize(index));
    for (std::size_t old = heights.size(); std::filesystem::remove(output / AtlasPageFile(old)); ++old) {
    }
    return {};
}

}  // namespace engine::art
