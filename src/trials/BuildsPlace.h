#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

/// A button of a test scene that builds everything in a place of the park one stage further, and in the end
/// lets it go to ruin again. No service is at work there, only the looks, how they come and what changes
/// around them.
class BuildsPlace : public Component {
 public:
    void Created() override;

 private:
    void Build();

    Ref<SceneObject> _parent;
    Template<SceneObject> _place;
    BOOST_DESCRIBE_CLASS(BuildsPlace, (Component), (), (), (_parent, _place))

    std::size_t _built = 0;
};

}  // namespace game
