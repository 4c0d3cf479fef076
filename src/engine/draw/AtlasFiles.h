#pragma once

#include <cstddef>
#include <string>

namespace engine {

// What the packer of the atlas and its reader must agree on: the index lists pages and pictures, and a page's
// file holds the pixels of its levels, one after the other.

/// The full size, a half and a quarter.
constexpr int AtlasLevels = 3;
constexpr const char* AtlasIndexFile = "index.json";

inline std::string AtlasPageFile(std::size_t page) { return "page" + std::to_string(page) + ".rgba"; }

}  // namespace engine
