// Makes the emoji of the art package as small as texts need them, so that a new one is shown at once:
// `pack_emoji EMOJI_FOLDER OUTPUT_FOLDER`. Part of the build; src/engine/text/EmojiPictures.h reads the
// result.

#include <algorithm>
#include <cstdio>

#include "engine/app/Files.h"
#include "engine/art/Image.h"
#include "engine/art/OnAllCores.h"
#include "engine/paint/AtlasFiles.h"
#include "engine/text/EmojiPictures.h"

int main(int count, char** arguments) {
    using namespace engine;
    if (count != 3) return std::fprintf(stderr, "usage: pack_emoji EMOJI_FOLDER OUTPUT_FOLDER\n"), 2;
    try {
        std::vector<std::filesystem::path> files;
        for (auto& file : std::filesystem::directory_iterator(arguments[1])) files.push_back(file.path());
        std::ranges::sort(files);
        std::vector<std::string> packed(files.size());
        art::OnAllCores(files.size(), [&](std::size_t i) {
            constexpr int Side = EmojiPictures::Side;
            art::Image small(Side, Side);
            try {
                PutOn(small, art::LoadImage(files[i]), {0, 0, Side, Side});
                packed[i] = PackPixels(std::move(small.Pixels), Side, Side);
            } catch (const std::exception& error) {
                std::fprintf(stderr, "error: %s: %s\n", files[i].c_str(), error.what());
            }
        });
        std::string names, pixels;
        for (std::size_t i = 0; i < files.size(); ++i) {
            if (packed[i].empty()) return 1;
            names += files[i].stem().string() + " " + std::to_string(packed[i].size()) + "\n";
            pixels += packed[i];
        }
        const std::filesystem::path output = arguments[2];
        if (!WriteFile(output / EmojiPictures::NamesFile, names, ForEverybody) ||
            !WriteFile(output / EmojiPictures::PixelsFile, pixels, ForEverybody))
            throw std::runtime_error("The emoji cannot be written");
        return 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "error: %s\n", error.what()), 1;
    }
}
