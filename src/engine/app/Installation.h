#pragma once

#include <filesystem>
#include <stdexcept>

namespace engine {

/// Thrown where files that came with the game are missing or damaged. No player can help that but by
/// installing the game anew.
struct DamagedInstallation : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Writes down which files there are, and how long each is. The build does so once they are complete.
void ListInstalledFiles(const std::filesystem::path& folder);

/// Throws when one of them is missing or has another length. That takes some milliseconds, because nothing is
/// read: what was changed in its place shows when it is used.
void CheckInstallation(const std::filesystem::path& folder);

}  // namespace engine
