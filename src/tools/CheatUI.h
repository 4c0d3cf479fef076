#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// A panel for cheats that scenes may still carry. It is gone before anybody sees it.
class CheatUI : public Component {
 public:
    void Created() override { Object().Destroy(); }

 private:
    BOOST_DESCRIBE_CLASS(CheatUI, (Component), (), (), ())
};

}  // namespace game
