#pragma once

#include <boost/json/array.hpp>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/art/Image.h"

namespace engine::art {

/// Packs every sprite that the tables in `art` name for engine::Atlas. `emojis` is the
/// folder of the art package with a picture for each code point. `made` may have more tables, written by the
/// build. Returns what is wrong, one line each; then nothing has been written.
std::vector<std::string> PackArt(const std::filesystem::path& art, const std::filesystem::path& emojis,
                                 const std::filesystem::path& output, const std::filesystem::path& made = {});

/// Appends the packed picture in all its sizes to the atlas's pixels, and says where it lies: the start, then
/// the length of each level.
boost::json::array AppendLevels(Image picture, std::string& pixels);

}  // namespace engine::art
