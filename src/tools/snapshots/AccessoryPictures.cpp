#include "tools/snapshots/AccessoryPictures.h"

#include <algorithm>

#include "animals/dressing/CustomizationData.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"

namespace game {

REGISTER(AccessoryPictures);

void AccessoryPictures::Created() {
    for (auto& accessory : App::Content().All<CustomizationData>()) {
        if (accessory->IsNothing) continue;
        auto& picture = Instantiate(_picture, Object());
        const Vector2 size = accessory->WornPicture().Size();
        picture.SetSprite(accessory->WornPicture());
        picture.Object().SetName(accessory->Name());
        picture.Object().SetLocalScale(1 / std::max(size.x, size.y));
    }
}

}  // namespace game
