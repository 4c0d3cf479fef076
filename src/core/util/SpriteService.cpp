#include "core/util/SpriteService.h"

#include "engine/app/App.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/paint/Atlas.h"

namespace game {

REGISTER(SpriteService);

Sprite SpriteService::GetSprite(SpriteAtlasName atlas, const std::string& name) const {
    return App::Atlas().Find(NameOf(atlas) + "/" + name);
}

}  // namespace game
