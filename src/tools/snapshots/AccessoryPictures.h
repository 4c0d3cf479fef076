#pragma once

#include "core/Engine.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Template.h"

namespace game {

/// Adds all that animals can wear below its object, each by itself and equally large.
class AccessoryPictures : public Component {
 public:
    void Created() override;

 private:
    Template<SpriteRenderer> _picture;
    BOOST_DESCRIBE_CLASS(AccessoryPictures, (Component), (), (), (_picture))
};

}  // namespace game
