#pragma once

#include <vector>

#include "events/spin/PopupSpinMachine.h"
#include "events/spin/wheel/EventWheelOfFortune.h"
#include "events/spin/wheel/WheelMotion.h"

namespace engine {
class Animation;
}

namespace game {

class WheelOfFortuneRewardViewModel;
class WheelPointer;

/// The wheel of fortune on the whole screen. A spin is drawn, and its turns are taken, before the wheel
/// begins to turn: it only runs out to where its segment lies under the pointer.
class PopupWheelOfFortune : public PopupSpinMachine {
 public:
    std::int32_t SegmentCount() const { return static_cast<std::int32_t>(_rewardViewModels.size()); }

 private:
    void Fill() override;
    void ShowMachine() override;

    void OnNextTurnClicked();
    void OnSkipClicked();
    Routine Play(WheelSpin spin);
    WheelMotion MotionTo(std::size_t segment) const;
    void Turn(float angle);
    /// Tells how many seconds it takes.
    double ShowWin(const WheelSpin& spin);
    void ShowTimeLeft();

    EventWheelOfFortune& Wheel() const { return dynamic_cast<EventWheelOfFortune&>(SpinEvent()); }

    std::vector<Ref<WheelOfFortuneRewardViewModel>> _rewardViewModels;  // clockwise, the first on top
    std::vector<Ref<SceneObject>> _rotationBases;  // all that turns, for each way to play
    Ref<WheelPointer> _pointer;
    Ref<Animation> _showman;  // who watches, and can hardly bear to look
    Ref<Button> _skipBtn;
    Ref<SceneObject> _timer;
    Ref<Text> _timerTxt;
    double _spinDuration = 5;
    std::int32_t _minSpinRounds = 3;
    BOOST_DESCRIBE_CLASS(PopupWheelOfFortune, (PopupSpinMachine), (), (),
                         (_rewardViewModels, _rotationBases, _pointer, _showman, _skipBtn, _timer, _timerTxt,
                          _spinDuration, _minSpinRounds))

    SpinKind _shownKind = SpinKind::Normal;
    float _angle = 0;  // clockwise, in degrees
    WheelMotion _motion;
    double _begin = 0;  // of the motion
};

}  // namespace game
