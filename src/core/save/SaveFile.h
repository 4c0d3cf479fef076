#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace game {

/// The save on this device. Released versions of the game scramble it, development builds leave it readable,
/// and both read both. What the player might still need is never overwritten: copies lie beside it, one of
/// each kind.
class SaveFile {
 public:
    explicit SaveFile(std::filesystem::path file) : _file(std::move(file)) {}

    /// The text as it lies there, or none without a file. One that cannot be read is moved aside, because the
    /// next save would take its place.
    std::optional<std::string> Read() const;
    /// The old save stays until the new one is complete; false when that could not be written.
    bool Write(std::string_view text) const;
    void Delete() const;
    /// Keeps a text as "saveData.game.KIND".
    void KeepCopy(std::string_view text, std::string_view kind) const;

 private:
    std::filesystem::path Beside(std::string_view kind) const;

    std::filesystem::path _file;
};

}  // namespace game
