#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

/// A button of a test scene that opens a popup which needs no data.
class OpensPopup : public Component {
 public:
    void Created() override;

 private:
    Template<SceneObject> _popup;
    BOOST_DESCRIBE_CLASS(OpensPopup, (Component), (), (), (_popup))
};

}  // namespace game
