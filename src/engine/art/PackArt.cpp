#include "engine/art/PackArt.h"

#include <algorithm>
#include <array>
#include <boost/json.hpp>
#include <map>
#include <tuple>

#include "engine/app/Files.h"
#include "engine/art/OnAllCores.h"
#include "engine/art/PictureSource.h"
#include "engine/paint/AtlasFiles.h"

namespace engine::art {
namespace {

using PackedLevels = std::array<std::string, AtlasLevels>;

PackedLevels PackLevels(Image picture) {
    PackedLevels levels;
    for (int level = 0; level < AtlasLevels; ++level) {
        if (level > 0) picture = Halved(picture);
        SpreadColors(picture);
        levels[level] = PackPixels(picture.Pixels, picture.Width, picture.Height);
    }
    return levels;
}

boost::json::array Append(const PackedLevels& levels, std::string& pixels) {
    boost::json::array places{pixels.size()};
    for (const std::string& packed : levels) {
        places.push_back(packed.size());
        pixels += packed;
    }
    return places;
}

struct PackedPicture {
    const SpriteEntry* Entry;  // the first of those that show it
    SourcePicture Source;      // whose pixels are gone
    int Width = 0, Height = 0;
    bool Opaque = false;
    PackedLevels Levels;
    std::string Fault;
};

void Pack(PackedPicture& picture, const PictureSource& source) {
    const SpriteEntry& entry = *picture.Entry;
    if (entry.Picture.empty()) return;
    try {
        picture.Source = source.Make(entry);
        Image pixels = std::exchange(picture.Source.Pixels, {});
        picture.Width = pixels.Width, picture.Height = pixels.Height;
        if (std::max(pixels.Width, pixels.Height) > LargestPicture)
            throw std::runtime_error("is larger than " + std::to_string(LargestPicture) + " pixels");
        picture.Opaque = IsOpaque(pixels);
        picture.Levels = PackLevels(std::move(pixels));
    } catch (const std::exception& e) {
        picture.Fault = entry.Place + ": " + entry.Picture + ": " + e.what();
    }
}

/// A game that runs keeps the file that it has mapped, because files are replaced, not changed.
void Write(const std::filesystem::path& file, const std::string& content) {
    if (!WriteFile(file, content, ForEverybody))
        throw std::runtime_error(file.string() + " cannot be written");
}

boost::json::object Describe(const std::string& name, const PackedPicture& picture,
                             const boost::json::array& packed) {
    auto& [pixels, size, trimmed, nine] = picture.Source;
    return {{"Name", name},
            {"Size", {size.x, size.y}},
            {"Trimmed", {trimmed.x, trimmed.y, trimmed.width, trimmed.height}},
            {"Border", {nine.Left, nine.Bottom, nine.Right, nine.Top}},
            {"Pixels", {picture.Width, picture.Height}},
            {"Opaque", picture.Opaque},
            {"Packed", packed}};
}

}  // namespace

boost::json::array AppendLevels(Image picture, std::string& pixels) {
    return Append(PackLevels(std::move(picture)), pixels);
}

std::vector<std::string> PackArt(const std::filesystem::path& art, const std::filesystem::path& emojis,
                                 const std::filesystem::path& output, const std::filesystem::path& made) {
    std::vector<std::string> faults;
    std::vector<SpriteEntry> entries = ReadSpriteTables(art, faults);
    if (!made.empty()) std::ranges::move(ReadSpriteTables(made, faults), std::back_inserter(entries));
    PictureSource source(art / "shapes", emojis, faults);

    std::vector<PackedPicture> pictures;
    std::map<std::tuple<std::string, std::string, std::string, float, float>, std::size_t> known;
    std::vector<std::size_t> pictureOf;
    std::map<std::string, std::string> places;  // by sprites
    for (const SpriteEntry& entry : entries) {
        if (auto [first, isNew] = places.try_emplace(entry.Name, entry.Place); !isNew)
            faults.push_back(entry.Place + ": its sprite has the name of " + first->second);
        auto [place, isNew] = known.try_emplace(
            {entry.Picture, entry.Color, entry.Shows, entry.Size, entry.Shadow}, pictures.size());
        pictureOf.push_back(place->second);
        if (isNew) pictures.push_back({.Entry = &entry});
    }
    OnAllCores(pictures.size(), [&](std::size_t i) { Pack(pictures[i], source); });
    for (const PackedPicture& picture : pictures)
        if (!picture.Fault.empty()) faults.push_back(picture.Fault);
    if (!faults.empty()) return faults;

    boost::json::array sprites;
    std::string pixels;
    std::vector<boost::json::array> packed;
    for (auto& picture : pictures) packed.push_back(Append(picture.Levels, pixels));
    for (std::size_t i = 0; i < entries.size(); ++i)
        sprites.push_back(Describe(entries[i].Name, pictures[pictureOf[i]], packed[pictureOf[i]]));
    Write(output / AtlasPixelsFile, pixels);
    boost::json::object index{{"Pictures", std::move(sprites)}};
    Write(output / AtlasIndexFile, boost::json::serialize(index));
    return {};
}

}  // namespace engine::art
