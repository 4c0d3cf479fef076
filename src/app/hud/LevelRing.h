#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// A ring that fills clockwise from the top. Each side is a mask, into which half a ring turns from the
/// other.
class LevelRing : public Component {
 public:
    void Created() override { SetShare(_share); }

    /// How much is filled, from 0 to 1.
    float Share() const { return _share; }
    void SetShare(float share);

 private:
    Ref<SceneObject> _right, _left;
    Ref<SceneObject> _tip;  // at the end of what is filled
    float _share = 0;
    BOOST_DESCRIBE_CLASS(LevelRing, (Component), (), (), (_right, _left, _tip, _share))
};

}  // namespace game
