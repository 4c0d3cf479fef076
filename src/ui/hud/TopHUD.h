#pragma once

#include <string_view>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace game {

class ResourceViewModel;

/// The bar at the top of the board and the park: the player's face and level, and what they have of each
/// currency. What the player gets flies there.
class TopHUD : public Component {
 public:
    /// Of coins, energy and diamonds, from the end of the start on.
    const std::vector<Ref<ResourceViewModel>>& ResourceViewModels() const { return _resourceViewModels; }
    /// The counter of an item, by its identifier, or none.
    ResourceViewModel* FindCounter(std::string_view itemIdentifier) const;
    /// Experience flies there.
    Button& LevelButton() const { return *_levelButton; }

 private:
    Ref<Button> _levelButton;
    BOOST_DESCRIBE_CLASS(TopHUD, (Component), (), (), (_levelButton))

    std::vector<Ref<ResourceViewModel>> _resourceViewModels;
};

}  // namespace game
