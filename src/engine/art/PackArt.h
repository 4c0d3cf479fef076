#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace engine::art {

/// Packs every sprite that the tables in `art` name into atlas pages for engine::Atlas. `emojis` is the
/// folder of the art package with a picture for each code point. `made` may have more tables, written by the
/// build. Returns what is wrong, one line each; then nothing has been written.
std::vector<std::string> PackArt(const std::filesystem::path& art, const std::filesystem::path& emojis,
                                 const std::filesystem::path& output, const std::filesystem::path& made = {});

}  // namespace engine::art
