#pragma once

#include "core/Engine.h"
#include "engine/base/Color.h"

namespace game {

/// The colours of texts that code writes where no style says otherwise.
struct SpriteHelper {
    static constexpr Color DefaultLightColor{1.0f, 0.94f, 0.847f};
    static constexpr Color DefaultDarkColor{0.18f, 0.11f, 0.298f};
};

}  // namespace game
