#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// The bar below the board: what the selected thing is, and what can be done with it.
class MergeGridInfoWidget : public Component {
 private:
    BOOST_DESCRIBE_CLASS(MergeGridInfoWidget, (Component), (), (), ())
};

}  // namespace game
