#pragma once

#include "engine/describe/Describe.h"
#include "engine/paint/Picture.h"

namespace engine {

/// Content names a sprite by its atlas and its name: "UI/Check".
template <>
struct Spelling<Sprite> {
    static constexpr bool OnlyContent = true;
    static bool Read(std::string_view text, Sprite& sprite);
    static std::string Write(const Sprite& sprite);
};

}  // namespace engine
