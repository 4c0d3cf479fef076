#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Keeps some of its objects, by chance, and removes the others, so that no two copies look the same.
class GameObjectHelper : public Component {
 public:
    void Created() override;

 private:
    int _minAmount = 0, _maxAmount = 0;  // of objects that stay
    std::vector<Ref<SceneObject>> _gameObjects;
    BOOST_DESCRIBE_CLASS(GameObjectHelper, (Component), (), (), (_minAmount, _maxAmount, _gameObjects))
};

}  // namespace game
