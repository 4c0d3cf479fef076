#pragma once

namespace game {

/// Measures how fast a finger goes to the right as it lets go, in canvas units a second. A quick swipe counts
/// as a whole, so that its end, where fingers slow down, doesn't spoil it; of a longer drag only the last
/// moment counts.
class CustomizationDragHandler {
 public:
    /// What a swipe is: longer than the one, shorter than the other.
    CustomizationDragHandler(float minimumDistance, float maximumTime)
        : _minimumDistance(minimumDistance), _maximumTime(maximumTime) {}

    void StartDrag() { *this = {_minimumDistance, _maximumTime}; }
    /// Once a frame, with the distance from the start of the drag.
    void UpdateDrag(float distance, float seconds);
    float SpeedAt(float distance) const;

 private:
    float _minimumDistance, _maximumTime;
    float _travelTime = 0;
    float _sampled = 0, _sinceSample = 0;
};

}  // namespace game
