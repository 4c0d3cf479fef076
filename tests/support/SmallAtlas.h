#pragma once

#include <boost/json.hpp>
#include <filesystem>
#include <functional>
#include <string>

#include "engine/app/Files.h"
#include "engine/art/PackArt.h"
#include "engine/base/Finally.h"
#include "engine/paint/Atlas.h"
#include "engine/paint/AtlasFiles.h"
#include "support/Folders.h"

/// An atlas that a test paints itself: each picture is drawn by a function that gives every pixel's colour as
/// 0xRRGGBBAA.
class SmallAtlas {
 public:
    using Paint = std::function<std::uint32_t(int x, int y)>;

    SmallAtlas& Add(const std::string& name, int width, int height, const Paint& paint) {
        engine::art::Image picture(width, height);
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                for (int part = 0; part < 4; ++part) picture.At(x, y)[part] = paint(x, y) >> (24 - 8 * part);
            }
        }
        _pictures.push_back({{"Name", name},
                             {"Size", {width, height}},
                             {"Trimmed", {0, 0, width, height}},
                             {"Border", {0, 0, 0, 0}},
                             {"Pixels", {width, height}},
                             {"Opaque", engine::art::IsOpaque(picture)},
                             {"Packed", engine::art::AppendLevels(picture, _pixels)}});
        return *this;
    }
    /// The last one under another name, as a picture of its own.
    SmallAtlas& Again(const std::string& name) {
        boost::json::object copy = _pictures.back().as_object();
        copy["Name"] = name;
        _pictures.push_back(std::move(copy));
        return *this;
    }

    engine::Atlas Load() const {
        std::filesystem::path folder = FreshFolder();
        engine::Finally clean = [&] { std::filesystem::remove_all(folder); };
        engine::WriteFile(folder / engine::AtlasIndexFile,
                          boost::json::serialize(boost::json::object{{"Pictures", _pictures}}));
        engine::WriteFile(folder / engine::AtlasPixelsFile, _pixels);
        return engine::Atlas(folder);
    }

 private:
    boost::json::array _pictures;
    std::string _pixels;
};
