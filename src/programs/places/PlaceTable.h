#pragma once

#include <filesystem>

#include "programs/MadeFiles.h"

/// What the game and the art packer read of the park's places, made from the tables that their authors edit:
/// content/park/places/NAME.json becomes the prefab `Biome_NAME`, and its first lines tell how to write it.
/// The authors' tools get a sample of players there. `shapes` is the folder of the park's drawings.
///
/// Problems name the table and the object. While there are any, the files are of no use.
std::vector<MadeFile> MakePlaces(const std::vector<std::filesystem::path>& tables,
                                 const std::filesystem::path& shapes, engine::Problems& problems);
