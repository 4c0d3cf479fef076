#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <functional>
#include <sstream>
#include <string>
#include <vector>

#include "engine/draw/Atlas.h"
#include "engine/draw/AtlasFiles.h"

/// An atlas of one page that a test paints itself: pictures stand side by side, each drawn by a function that
/// gives every pixel's colour as 0xRRGGBBAA.
class SmallAtlas {
 public:
    using Paint = std::function<std::uint32_t(int x, int y)>;

    SmallAtlas& Add(const std::string& name, int width, int height, const Paint& paint) {
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) Pixel(_next + x, 8 + y) = paint(x, y);
        }
        std::ostringstream entry;
        entry << (_pictures.empty() ? "" : ",") << "{\"Name\":\"" << name << "\",\"Size\":[" << width << ","
              << height << "],\"Trimmed\":[0,0," << width << "," << height
              << "],\"Border\":[0,0,0,0],\"Page\":0,\"Pixels\":[" << _next << ",8," << width << "," << height
              << "],\"Opaque\":false}";
        _pictures += entry.str();
        _next += (width + 15) / 8 * 8;
        return *this;
    }

    engine::Atlas Load() const {
        std::filesystem::path folder =
            std::filesystem::temp_directory_path() / ("small-atlas-" + std::to_string(getpid()));
        std::filesystem::create_directories(folder);
        std::ofstream(folder / engine::AtlasIndexFile)
            << "{\"Pages\":[[" << Side << "," << Side << "]],\"Pictures\":[" << _pictures << "]}";
        std::ofstream page(folder / engine::AtlasPageFile(0), std::ios::binary);
        for (int level = 0; level < engine::AtlasLevels; ++level) {
            for (int y = 0; y < Side; y += 1 << level) {
                for (int x = 0; x < Side; x += 1 << level) {
                    std::uint32_t color = _page[y * Side + x];
                    for (int shift = 24; shift >= 0; shift -= 8) page.put(static_cast<char>(color >> shift));
                }
            }
        }
        page.close();
        struct Cleaner {
            std::filesystem::path folder;
            ~Cleaner() { std::filesystem::remove_all(folder); }
        } cleaner = {folder};
        return engine::Atlas(folder);
    }

 private:
    static constexpr int Side = 256;

    std::uint32_t& Pixel(int x, int y) { return _page.at(y * Side + x); }

    std::vector<std::uint32_t> _page = std::vector<std::uint32_t>(Side * Side);
    std::string _pictures;
    int _next = 8;
};
