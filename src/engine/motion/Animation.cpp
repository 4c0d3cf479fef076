#include "engine/motion/Animation.h"

#include <cmath>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/motion/Stance.h"

namespace engine {

REGISTER(Animation);

float Animation::Play(std::string_view clip) { return Play(Find(clip)); }

float Animation::Play(const Shared<const AnimationClip>& clip) {
    Stop();
    if (!clip) return 0;
    _posed = PosedClip(Object(), clip);
    _time = 0;
    _since = App::Clock().GameSeconds();
    _playing = true;
    _posed.Show(*this, 0);
    return clip->Length();
}

void Animation::Rest() {
    Stop();
    for (Stance* stance : Object().AllInChildren<Stance>(true)) stance->Rest(*this);
}

void Animation::PoseAt(float seconds) {
    Stop();
    if (!_clip) return;
    _posed = PosedClip(Object(), _clip);
    _posed.Show(*this, seconds);
}

float Animation::Length(std::string_view clip) {
    auto found = Find(clip);
    return found ? found->Length() : 0;
}

void Animation::Activated() {
    // One that was started before goes on from here.
    _since = App::Clock().GameSeconds();
    if (_playWhenActivated && !_playing) Play();
}

void Animation::EveryFrame() {
    if (!_playing) return;
    double now = App::Clock().GameSeconds();
    _time += (now - std::exchange(_since, now)) * _speed;
    constexpr double Tolerance = 1e-6;  // as the sum of the frames differs from the length in its last digits
    double length = _posed.Clip()->Length();
    if (_time + Tolerance >= length) {
        _playing = _posed.Clip()->Loop && length > 0;
        _time = _playing ? std::fmod(_time, length) : length;
    }
    double shown = _time;
    if (_posed.Clip()->Calm && _playing) {
        shown -= std::fmod(now, Clock::CalmSeconds) * _speed;
        if (shown < 0) shown = _posed.Clip()->Loop ? shown + length : 0;
    }
    _posed.Show(*this, static_cast<float>(shown));
}

Shared<const AnimationClip> Animation::Find(std::string_view name) {
    if (name == _missing) return {};
    try {
        return App::Content().Get<AnimationClip>(name);
    } catch (const std::exception& e) {
        _missing = name;
        Log::Warning("[Animation] ", Name(), ": ", e.what());
        return {};
    }
}

}  // namespace engine
