#include "animals/dressing/CarouselUIElement.h"

#include <cmath>

#include "engine/describe/Register.h"
#include "engine/ui/Group.h"

namespace game {

REGISTER(CarouselUIElement);

void CarouselUIElement::SetUp(std::vector<Ref<Group>> elements, std::size_t middle) {
    _elements = std::move(elements);
    _turnedBefore = -static_cast<float>(middle);
    TurnTo(_turnedBefore);
}

std::size_t CarouselUIElement::Places() const {
    return static_cast<std::size_t>(std::ceil(2 * _positionOffsetOverDistance.back().Time));
}

/// The shorter way round.
float CarouselUIElement::PlaceOf(std::size_t index, float turned) const {
    return std::remainder(static_cast<float>(index) + turned, static_cast<float>(_elements.size()));
}

void CarouselUIElement::FocusOnElement(std::size_t index) {
    _turnedBefore = _turned - PlaceOf(index, _turned);
    _turning =
        Tween(*this).Count(_turned, _turnedBefore, 0.35, {this, &CarouselUIElement::TurnTo}, Ease::OutBack);
}

void CarouselUIElement::OnDragUpdate(float distance) {
    _turning.Stop();
    TurnTo(_turnedBefore + distance * _rotationSpeed);
}

void CarouselUIElement::OnDragEnd(float distance) {
    OnDragUpdate(distance);
    _turnedBefore = _turned;
}

void CarouselUIElement::TurnTo(float turned) {
    _turned = turned;
    const float farthest = _positionOffsetOverDistance.back().Time;
    for (std::size_t i = 0; i < _elements.size(); ++i) {
        const float place = PlaceOf(i, turned), distance = std::abs(place);
        Group& element = *_elements[i];
        element.SetActive(distance < farthest);
        element.Object().SetLocalPosition(
            {std::copysign(ValueAt(_positionOffsetOverDistance, distance), place), 0, 0});
        element.Object().SetLocalScale(ValueAt(_scaleOffsetOverDistance, distance));
        element.SetAlpha(ValueAt(_alphaOffsetOverDistance, distance));
    }
}

}  // namespace game
