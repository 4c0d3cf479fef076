#include "ui/SpriteService.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Atlas.h"

namespace game {

REGISTER(SpriteService);

Sprite SpriteService::GetSprite(SpriteAtlasName atlas, const std::string& name) const {
    return App::Atlas().Find(boost::describe::enum_to_string(atlas, "") + ("/" + name));
}

}  // namespace game
