#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

#include "core/services/Service.h"
#include "engine/paint/Picture.h"

namespace game {

/// The atlases in which the game looks for sprites by name.
enum class SpriteAtlasName : std::int32_t { Tilemaps, MergeObjects, UI };
BOOST_DESCRIBE_ENUM(SpriteAtlasName, Tilemaps, MergeObjects, UI)

/// Finds sprites by name for those that know one only while the game runs. Icons of items come from `Icons`.
class SpriteService : public Service {
 public:
    /// `GetSprite(SpriteAtlasName::UI, "Check")`; an empty sprite when there is none of that name.
    Sprite GetSprite(SpriteAtlasName atlas, const std::string& name) const;

 private:
    BOOST_DESCRIBE_CLASS(SpriteService, (Service), (), (), ())
};

}  // namespace game
