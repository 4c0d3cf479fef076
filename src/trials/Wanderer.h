#pragma once

#include "core/Engine.h"
#include "core/items/ItemType.h"
#include "engine/scene/Component.h"

namespace game {

class BaseDisplay;

/// An animal of a test scene that wanders about with something to give: a tap on its marker sends that to its
/// counter. After a while it has found more.
class Wanderer : public Component {
 public:
    void Created() override;

 private:
    void Begin();
    Routine Wander();
    void ShowMarker();
    void Give(BaseDisplay& marker);
    Routine FindMore();

    ItemType _gift = ItemType::None;
    BOOST_DESCRIBE_CLASS(Wanderer, (Component), (), (), (_gift))
};

}  // namespace game
