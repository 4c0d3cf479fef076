#include "engine/motion/RunningTween.h"

#include <algorithm>

#include "engine/base/Finally.h"

namespace engine {

void RunningTween::SetTarget(SceneObject& object, Component* component) {
    _object = object;
    _component = component;
}

void RunningTween::Add(std::unique_ptr<TweenChange> change, double seconds, Ease ease) {
    seconds = seconds > 0 ? seconds : 0;
    bool waits = !change;
    _steps.push_back({_object->LifeOf(), std::move(change), _next, seconds, ease});
    _last = _next;
    _length = std::max(_length, _next + seconds);
    _next = waits ? _next + seconds : _length;
}

void RunningTween::SetRounds(int rounds, bool backAndForth) {
    _rounds = std::max(rounds, 0);
    _backAndForth = backAndForth;
}

void RunningTween::Advance(double now) {
    if (AllGone()) return Stop();
    // Sums of frames and of steps differ in their last digits; nobody shall wait a frame for that.
    constexpr double Tolerance = 1e-6;
    double passed = now - _since + Tolerance;
    if (_length <= 0 || (_rounds > 0 && passed >= _rounds * _length)) return Finish();

    _advancing = true;
    Finally done = [this] { _advancing = false; };
    auto round = static_cast<std::int64_t>(passed / _length);
    double place = std::max(passed - Tolerance - static_cast<double>(round) * _length, 0.0);
    if (round != _round) {
        _round = round;
        GoTo(_length);  // so that every step has begun, and knows what to go back to
        if (!_backAndForth) GoTo(0);
    }
    GoTo(_backAndForth && round % 2 ? _length - place : place);
}

void RunningTween::Finish() {
    if (_ended || _advancing) return;  // one of its own steps asked for it
    _advancing = true;
    Finally done = [this] { _advancing = false; };
    GoTo(_length);
    if (_backAndForth && _rounds % 2 == 0) GoTo(0);
    if (std::exchange(_ended, true)) return;
    _completed();
}

void RunningTween::GoTo(double place) {
    bool forward = place >= _place;
    _place = place;
    for (std::size_t i = 0, count = _steps.size(); i < count && !_ended; ++i) {
        Show(_steps[forward ? i : count - 1 - i], place);
    }
}

void RunningTween::Show(Step& step, double place) {
    double passed = place - step.Start;
    bool begun = step.Shown >= 0;
    if (!step.Change || step.Change->Gone() || (!begun && passed < 0)) return;
    float share = passed >= step.Seconds ? 1 : passed <= 0 ? 0 : static_cast<float>(passed / step.Seconds);
    if (share == step.Shown) return;
    if (!begun) step.Change->Begin();
    step.Shown = share;
    step.Change->Show(Eased(step.Ease, share));
}

bool RunningTween::AllGone() const {
    return std::all_of(_steps.begin(), _steps.end(), [](const Step& step) {
        return step.Target.Over() || (step.Change && step.Change->Gone());
    });
}

bool RunningTween::Moves(const SceneObject& object) const {
    return std::any_of(_steps.begin(), _steps.end(),
                       [&](const Step& step) { return step.Target == object.LifeOf(); });
}

void RunningTween::Clear() {
    _steps.clear();
    _completed = {};
}

}  // namespace engine
