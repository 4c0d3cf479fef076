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
        int width = picture->Source.Pixels.Width + 2 * AtlasRim,
            height = picture->Source.Pixels.Height + 2 * AtlasRim;
        if (x + width > PageSize || height > rowHeight) x = 0, y += rowHeight, rowHeight = height;
        if (heights.empty() || y + height > PageSize) y = 0, heights.push_back(0);
        picture->Page = static_cast<int>(heights.size()) - 1;
        picture->X = x + AtlasRim, picture->Y = y + AtlasRim;
        x += width;
        heights.back() = std::max(heights.back(), y + height);
    }
    return heights;
}

/// A game that runs keeps the file that it has mapped, because files are replaced, not changed.
void Write(const std::filesystem::path& file, const std::string& content) {
    if (!WriteFile(file, content, ForEverybody))
        throw std::runtime_error(file.string() + " cannot be written");
}

boost::json::object Describe(const std::string& name, const PlacedPicture& picture,
                             const boost::json::array& packed) {
    auto& [pixels, size, trimmed, nine] = picture.Source;
    return {{"Name", name},
            {"Size", {size.x, size.y}},
            {"Trimmed", {trimmed.x, trimmed.y, trimmed.width, trimmed.height}},
            {"Border", {nine.Left, nine.Bottom, nine.Right, nine.Top}},
            {"Page", picture.Page},
            {"Pixels", {picture.X, picture.Y, pixels.Width, pixels.Height}},
            {"Opaque", IsOpaque(pixels)},
            {"Packed", packed}};
}

}  // namespace

boost::json::array AppendLevels(Image picture, std::string& pixels) {
    boost::json::array places{pixels.size()};
    for (int level = 0; level < AtlasLevels; ++level) {
        if (level > 0) picture = Halved(picture);
        SpreadColors(picture);
        std::string packed = PackPixels(picture.Pixels, picture.Width, picture.Height);
        places.push_back(packed.size());
        pixels += packed;
    }
    return places;
}

std::vector<std::string> PackArt(const std::filesystem::path& art, const std::filesystem::path& emojis,
                                 const std::filesystem::path& output, const std::filesystem::path& made) {
    std::vector<std::string> faults;
    std::vector<SpriteEntry> entries = ReadSpriteTables(art, faults);
    if (!made.empty()) std::ranges::move(ReadSpriteTables(made, faults), std::back_inserter(entries));
    PictureSource source(art / "shapes", emojis, faults);

    std::vector<PlacedPicture> pictures;
    std::map<std::tuple<std::string, std::string, std::string, float, float>, std::size_t> known;
    std::vector<std::size_t> pictureOf;
    std::map<std::string, std::string> places;  // by sprites
    for (const SpriteEntry& entry : entries) {
        if (auto [first, isNew] = places.try_emplace(entry.Name, entry.Place); !isNew)
            faults.push_back(entry.Place + ": its sprite has the name of " + first->second);
        auto [place, isNew] =
            known.try_emplace({entry.Picture, entry.Color, entry.Shows, entry.Size, entry.Shadow}, pictures.size());
        pictureOf.push_back(place->second);
        if (!isNew) continue;
        pictures.emplace_back().Atlas = entry.Name.substr(0, entry.Name.find('/'));
        if (entry.Picture.empty()) continue;
        try {
            SourcePicture made = source.Make(entry);
            if (std::max(made.Pixels.Width, made.Pixels.Height) + 2 * AtlasRim > PageSize)
                throw std::runtime_error("is larger than a page");
            pictures.back().Source = std::move(made);
        } catch (const std::exception& e) {
            faults.push_back(entry.Place + ": " + entry.Picture + ": " + e.what());
        }
    }
    if (!faults.empty()) return faults;

    boost::json::array pages, sprites;
    for (int height : Place(pictures)) pages.push_back({PageSize, height});
    std::string pixels;
    std::vector<boost::json::array> packed;
    for (auto& picture : pictures) packed.push_back(AppendLevels(picture.Source.Pixels, pixels));
    for (std::size_t i = 0; i < entries.size(); ++i)
        sprites.push_back(Describe(entries[i].Name, pictures[pictureOf[i]], packed[pictureOf[i]]));
    Write(output / AtlasPixelsFile, pixels);
    boost::json::object index{{"Pages", std::move(pages)}, {"Pictures", std::move(sprites)}};
    Write(output / AtlasIndexFile, boost::json::serialize(index));
    return {};
}

}  // namespace engine::art
