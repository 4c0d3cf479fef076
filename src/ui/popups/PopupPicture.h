#pragma once

#include "core/Engine.h"
#include "engine/paint/Picture.h"

namespace engine {
class Image;
}

namespace game {

/// Shows a popup's additional picture in its own size, or hides the image where there is none.
void ShowPopupPicture(Image& image, const Sprite& sprite);

}  // namespace game
