#pragma once

#include "engine/app/App.h"

/// An application without a window, on the data that the build puts beside the programs.
inline engine::AppSettings SettingsFor(engine::Vector2Int pictureSize) {
    return {.DataFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "data",
            .PersistentFolder = std::filesystem::temp_directory_path() / "tarrowin-bench",
            .Window = false,
            .Sound = false,
            .PictureSize = pictureSize};
}
