#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/base/Map.h"
#include "engine/paint/Picture.h"

namespace engine {

/// All pictures of the game, as `pack_art` packed them. Each is read and unpacked when it is shown, so that
/// the start and the memory don't depend on how many there are. Each comes with half-size levels, so that
/// small ones stay smooth. Owned by the application; sprites point into it.
class Atlas {
 public:
    /// One picture at one size. Pixels are RGBA, 8 bits each, not premultiplied, rows from the top.
    struct Level {
        int Width = 0, Height = 0;
        std::vector<std::uint8_t> Pixels;
    };

    /// Reads what `pack_art` wrote into the folder. Throws with one clear line when that is missing or
    /// damaged.
    explicit Atlas(const std::filesystem::path& folder);
    ~Atlas();

    /// The picture of this name ("UI/Check"), or none.
    Sprite Find(std::string_view name) const;
    std::span<const Picture> Pictures() const;
    /// Level 0 is the full size, each further one half of the one before. Good until the next call; those
    /// asked for lately are at hand.
    const Level& Unpack(const Picture& picture, int level) const;

 private:
    struct Data;
    std::unique_ptr<Data> _data;
};

}  // namespace engine
