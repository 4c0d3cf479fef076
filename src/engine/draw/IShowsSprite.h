#pragma once

#include "engine/paint/Picture.h"

namespace engine {

/// What shows one sprite, be it in the world or on the interface.
struct IShowsSprite {
    virtual ~IShowsSprite() = default;
    virtual void SetSprite(const Sprite& sprite) = 0;
};

}  // namespace engine
