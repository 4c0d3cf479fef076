#pragma once

#include "core/Engine.h"
#include "engine/ui/Layout.h"

namespace game {

/// Spreads equal things over as few rows as its width allows, none much shorter than another and each in the
/// middle: four become two and two. With "fit" it is as high as they need.
class EvenRows : public Layout {
 private:
    Vector2 Place(const std::vector<Area*>& children, const Rect& room) override;
    BOOST_DESCRIBE_CLASS(EvenRows, (Layout), (), (), ())
};

}  // namespace game
