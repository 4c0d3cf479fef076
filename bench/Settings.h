#pragma once

#include "engine/app/App.h"
#include "support/Folders.h"

constexpr engine::Vector2Int WindowSize{540, 1170};

/// A new, empty folder for the player's files, gone with its owner.
struct PlayerFolder {
    std::filesystem::path Path = FreshFolder();

    PlayerFolder() = default;
    PlayerFolder(const PlayerFolder&) = delete;
    ~PlayerFolder() { std::filesystem::remove_all(Path); }
};

/// An application without a window, on the data that the build puts beside the programs.
inline engine::AppSettings SettingsFor(engine::Vector2Int pictureSize, const PlayerFolder& folder,
                                       const std::string& serverUri = "") {
    return {.DataFolder = BuildFolder() / "data",
            .PersistentFolder = folder.Path,
            .ServerUri = serverUri,
            .Window = false,
            .Sound = false,
            .PictureSize = pictureSize};
}
