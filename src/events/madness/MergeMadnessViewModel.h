#pragma once

#include <string>

#include "events/core/EventEntry.h"
#include "events/madness/EventMergeMadness.h"

namespace engine {
class Animator;
class Burst;
class Slider;
}  // namespace engine

namespace game {

class BaseMergeObject;

/// The merge rush in the row above the board. From each merge that counts something flies to Evelyn, who is
/// pleased, and more so with each step.
class MergeMadnessViewModel : public EventEntry<EventMergeMadness> {
 public:
    void Created() override;

 private:
    void ShowPictures() override;
    std::string Progress() const override { return Shown().Progress(); }
    void Refresh() override;

    void Merged(BaseMergeObject& thing);
    void Receive(bool isStep);

    Ref<Animator> _character;
    Ref<Slider> _progressSlider;
    Ref<Burst> _confetti;
    BOOST_DESCRIBE_CLASS(MergeMadnessViewModel, (BaseEventEntry), (), (),
                         (_character, _progressSlider, _confetti))

    std::int32_t Counted() const { return Shown().EventData().CountedBefore + Shown().Amount(); }

    std::int32_t _step = 0;  // that the last merge counted for
    std::int32_t _counted = 0;
};

}  // namespace game
