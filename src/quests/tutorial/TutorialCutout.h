#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/base/Rect.h"
#include "engine/draw/Visual.h"
#include "engine/paint/Picture.h"

namespace game {

/// A shade over the whole screen that leaves some places bright, each in a frame. It keeps no touch from what
/// lies behind it.
class TutorialCutout : public Visual {
 public:
    /// The bright places, in the units of its area; none: the shade goes. Those that touch become one.
    void Show(const std::vector<Rect>& places);

    void Draw(Drawing& drawing) const override;

 private:
    Sprite _frame;
    BOOST_DESCRIBE_CLASS(TutorialCutout, (Visual), (), (), (_frame))

    std::vector<Rect> _places;  // also while it fades
    bool _isShown = false;
};

}  // namespace game
