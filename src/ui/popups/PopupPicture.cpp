#include "ui/popups/PopupPicture.h"

#include <algorithm>

#include "engine/scene/Area.h"
#include "engine/ui/Image.h"

namespace game {

void ShowPopupPicture(Image& image, const Sprite& sprite) {
    constexpr float Longest = 400;
    image.SetActive(static_cast<bool>(sprite));
    image.SetSprite(sprite);
    Vector2 size = sprite.Size();
    image.Object().Area()->SetSize({std::min(size.x, Longest), std::min(size.y, Longest)});
}

}  // namespace game
