#include "runner/window/AlpacaRunAlbumButton.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AlpacaRunAlbumButton);

void AlpacaRunAlbumButton::SetCategoryData(const CollectibleItemCategory& category) {
    _category = category.Category;
    _icon->SetSprite(category.Icon);
}

}  // namespace game
