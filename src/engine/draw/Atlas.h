#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/base/Map.h"
#include "engine/draw/Picture.h"

namespace engine {

/// All pictures of the game, packed into large pages by `pack_art` and read back in a few milliseconds: a
/// page is raw pixels on disk that the system maps into memory as they are needed. Each page comes with
/// half-size levels, so that small pictures stay smooth. Owned by the application; sprites point into it.
class Atlas {
 public:
    /// One page at one size. Pixels are RGBA, 8 bits each, not premultiplied, rows from the top.
    struct Level {
        int Width = 0, Height = 0;
        const std::uint8_t* Pixels = nullptr;
    };

    /// Reads what `pack_art` wrote into the folder. Throws with one clear line when that is missing or
    /// damaged.
    explicit Atlas(const std::filesystem::path& folder);
    ~Atlas();

    /// The picture of this name ("UI/Check"), or none.
    Sprite Find(std::string_view name) const;
    std::span<const Picture> Pictures() const;
    std::size_t PageCount() const;
    /// Level 0 is the full size, each further one half of the one before.
    std::span<const Level> Page(std::size_t page) const;

 private:
    struct Data;
    std::unique_ptr<Data> _data;
};

}  // namespace engine
