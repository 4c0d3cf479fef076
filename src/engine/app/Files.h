#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The whole file, or nothing when it cannot be read.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

/// Replaces the file, with its folder made where it is missing. The old one stays until the new one is
/// complete, so that a crash or a full disk never leaves half a file. False when it could not be written.
/// Nobody but its owner can read it, unless other rights are given.
bool WriteFile(const std::filesystem::path& file, std::string_view content, unsigned rights = 0600);
/// The usual rights, for what is no secret of the player.
constexpr unsigned ForEverybody = 0666;

/// The folder that this user's games keep their files in.
std::filesystem::path UserDataFolder(std::string_view application);

}  // namespace engine
