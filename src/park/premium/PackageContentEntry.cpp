#include "park/premium/PackageContentEntry.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(PackageContentEntry);

void PackageContentEntry::Setup(const Sprite& icon, const std::string& title) {
    _iconImage->SetSprite(icon);
    _titleText->SetText(title);
    Object().SetLocalScale(0);
}

}  // namespace game
