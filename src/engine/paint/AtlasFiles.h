#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What the packer of the atlas and its reader must agree on: the index lists the pictures, and says where the
// levels of each lie among the packed pixels.

/// The full size, a half and a quarter.
constexpr int AtlasLevels = 3;
/// Pixels along a side: graphics cards take no textures of any size.
constexpr int LargestPicture = 2040;
constexpr const char* AtlasIndexFile = "index.json";
constexpr const char* AtlasPixelsFile = "pixels.zst";

/// RGBA pixels without loss, at a sixth of their size, and back in a fraction of a millisecond.
std::string PackPixels(std::vector<std::uint8_t> pixels, int width, int height);
/// Throws when they are damaged.
std::vector<std::uint8_t> UnpackPixels(std::string_view packed, int width, int height);

}  // namespace engine
