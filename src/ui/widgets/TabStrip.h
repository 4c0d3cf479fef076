#pragma once

#include "core/Engine.h"
#include "engine/ui/Layout.h"

namespace game {

/// Stands tabs side by side on its lower edge; they share its width.
class TabStrip : public Layout {
 private:
    Vector2 Place(const std::vector<Area*>& children, const Rect& room) override;
    BOOST_DESCRIBE_CLASS(TabStrip, (Layout), (), (), ())
};

}  // namespace game
