#pragma once

#include "core/Engine.h"
#include "engine/ui/Layout.h"

namespace game {

/// A panel that is as high as its first child needs; its padding is what it has around that. The others, such
/// as title and close button, stay at its edges. Content that is too high for the screen becomes smaller.
class PopupPanel : public Layout {
 public:
    PopupPanel() { _fit = true; }

 private:
    Vector2 Place(const std::vector<Area*>& children, const Rect& room) override;

    BOOST_DESCRIBE_CLASS(PopupPanel, (Layout), (), (), ())
};

}  // namespace game
