#include "animals/dressing/CustomizationDragHandler.h"

#include <cmath>

namespace game {

void CustomizationDragHandler::UpdateDrag(float distance, float seconds) {
    if (_sinceSample > _maximumTime) {
        _sinceSample = 0;
        _sampled = distance;
    }
    _sinceSample += seconds;
    _travelTime += seconds;
}

float CustomizationDragHandler::SpeedAt(float distance) const {
    const bool isSwipe = std::abs(distance) > _minimumDistance && _travelTime < _maximumTime;
    const float way = isSwipe ? distance : distance - _sampled,
                seconds = isSwipe ? _travelTime : _sinceSample;
    return seconds > 0 ? way / seconds : 0;
}

}  // namespace game
