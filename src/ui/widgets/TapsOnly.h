#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace game {

/// For a button as large as the screen: who draws a finger across it has not tapped it.
class TapsOnly : public Component, public virtual IDragTarget {
 public:
    bool TakesDrag(Vector2) const override { return true; }
    void StartDrag(const Touch&) override {}
    void Drag(const Touch&) override {}
    void EndDrag(const Touch&) override {}

 private:
    BOOST_DESCRIBE_CLASS(TapsOnly, (Component), (), (), ())
};

}  // namespace game
