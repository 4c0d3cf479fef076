#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/base/Vector.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Group;
}

namespace game {

/// An endless ring of things on the interface, seen from the front: the one in the middle is the largest, and
/// those on the far side can't be seen. Places are counted from the middle to the right.
class CarouselUIElement : public Component {
 public:
    void SetUp(std::vector<Ref<Group>> elements, std::size_t middle);
    /// With fewer things than this, one would change sides while it is seen.
    std::size_t Places() const;
    /// Turns until that one is in the middle.
    void FocusOnElement(std::size_t index);

    /// A finger turns it, and leaves it where it lets go.
    void OnDragUpdate(float distance);
    void OnDragEnd(float distance);

    static constexpr std::string_view Needed[] = {"positionOffsetOverDistance", "scaleOffsetOverDistance",
                                                  "alphaOffsetOverDistance"};

 private:
    float PlaceOf(std::size_t index, float turned) const;
    void TurnTo(float turned);

    float _rotationSpeed = 0.006f;  // places for each unit that the finger goes
    // By how far from the middle a thing is: it is hidden beyond the last point of the first.
    Curve _positionOffsetOverDistance, _scaleOffsetOverDistance, _alphaOffsetOverDistance;
    BOOST_DESCRIBE_CLASS(CarouselUIElement, (Component), (), (),
                         (_rotationSpeed, _positionOffsetOverDistance, _scaleOffsetOverDistance,
                          _alphaOffsetOverDistance))

    std::vector<Ref<Group>> _elements;
    float _turned = 0, _turnedBefore = 0;  // places; the latter when the finger came
    Tween _turning;
};

}  // namespace game
