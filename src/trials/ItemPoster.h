#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

/// Shows every merge line of the content: a row each, with the pictures as they lie on the board.
class ItemPoster : public Component {
 public:
    void Created() override;

 private:
    Template<SceneObject> _line, _item;  // each with a "picture" or "items", and a "label"
    BOOST_DESCRIBE_CLASS(ItemPoster, (Component), (), (), (_line, _item))
};

}  // namespace game
