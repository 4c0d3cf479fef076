#include "engine/motion/Timeline.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animator.h"
#include "engine/motion/IHeading.h"
#include "engine/sound/Mixer.h"

namespace engine {

REGISTER(Timeline);

namespace {

constexpr double Tolerance = 1e-6;  // as the sum of the frames differs from a time in its last digits

void SetParameter(const TimelineTrack& track, const AnimatorParameter& parameter, bool on) {
    auto* animator = track.Object ? track.Object->GetInChildren<Animator>(true) : nullptr;
    if (animator) animator->Set(parameter, on);
}

/// Over the ground.
Vector3 WayTo(float heading) {
    const float angle = heading * std::numbers::pi_v<float> / 180;
    return {std::sin(angle), 0, std::cos(angle)};
}

/// How much of the way lies behind it at a share of its time.
float Behind(const TimelineTrack::Move& move, float time) {
    const float share = move.Pace.empty() ? Eased(move.Ease, time) : ValueAt(move.Pace, time);
    return std::clamp(Lerp(move.Along.x, move.Along.y, share), 0.0f, 1.0f);
}

/// Then, or when it last went on if it stands.
bool GoesBack(const TimelineTrack::Move& move, float time) {
    constexpr float Moment = 0.01f;
    const float now = Behind(move, time);
    while ((time -= Moment) > 0) {
        if (const float before = Behind(move, time); before != now) return now < before;
    }
    return move.Along.y < move.Along.x;
}

void CheckParameter(const TimelineTrack& track, const AnimatorParameter& parameter) {
    if (track.Object) {
        auto* animator = track.Object->GetInChildren<Animator>(true);
        if (!animator) throw std::runtime_error("\"" + track.Object->Name() + "\" has no Animator");
        if (animator->Knows(parameter)) return;
    } else {
        auto all = App::Content().All<AnimatorStates>();
        if (std::ranges::any_of(all, [&](auto& states) { return states->DependOn(parameter.Name); })) return;
    }
    throw std::runtime_error("no state of an Animator depends on \"" + parameter.Name + "\"");
}

void Check(const TimelineTrack& track) {
    for (auto& change : track.Set) CheckParameter(track, change.Parameter);
    for (auto& move : track.Moves) {
        if (move.Way && move.End() <= move.From)
            throw std::runtime_error("a way needs a \"To\" after its \"From\"");
        if (move.Along.x == move.Along.y) throw std::runtime_error("\"Along\" leads nowhere");
        if (move.Heading && !(move.Turn && (!track.Object || track.Object->Get<IHeading>())))
            throw std::runtime_error("a \"Heading\" needs \"Turn\", and an object that has one");
        if (track.Object && move.Clip) PosedClip::Check(*track.Object, *move.Clip);
    }
}

}  // namespace

void Timeline::CheckContent() const {
    for (auto track = _tracks.begin(); track != _tracks.end(); ++track) {
        try {
            if (std::any_of(_tracks.begin(), track, [&](auto& other) { return other.Name == track->Name; }))
                throw std::runtime_error("there is another one of this name");
            Check(*track);
        } catch (const std::exception& error) {
            throw std::runtime_error("the track \"" + track->Name + "\": " + error.what());
        }
    }
}

float Timeline::Length() const {
    float length = 0;
    for (auto& track : _tracks) {
        for (auto& move : track.Moves) length = std::max(length, move.End());
        for (auto& change : track.Set) length = std::max(length, change.Time);
        for (auto& sound : track.Sounds) length = std::max(length, sound.Time);
    }
    return length;
}

void Timeline::Bind(std::string_view track, SceneObject& object) {
    auto bound = std::find_if(_tracks.begin(), _tracks.end(), [&](auto& one) { return one.Name == track; });
    if (bound == _tracks.end()) throw std::logic_error(Name() + " has no track " + std::string(track));
    bound->Object = object;
    for (Step& step : _steps) {
        if (step.Track == &*bound) step = {step.Track, step.Move};
    }
}

float Timeline::Play(float from) {
    GoTo(from);
    _since = App::Clock().GameSeconds();
    _playing = true;
    Advance(from);
    return std::max(Length() - from, 0.0f);
}

void Timeline::PoseAt(float seconds) {
    Stop();
    GoTo(seconds);
}

void Timeline::Activated() {
    _since = App::Clock().GameSeconds();  // one that was started before goes on from here
}

void Timeline::EveryFrame() {
    if (!_playing) return;
    const double now = App::Clock().GameSeconds(), length = Length();
    double time = _time + now - std::exchange(_since, now);
    while (_playing && _loop && length > 0 && time + Tolerance >= length) {
        Advance(length);
        time = std::max(time - length, 0.0);
        GoTo(0);
    }
    const bool ends = time + Tolerance >= length;
    Advance(ends ? length : time);
    if (ends && std::exchange(_playing, false)) OnEnded.Raise();
}

void Timeline::Prepare() {
    if (!_steps.empty() || !_events.empty()) return;
    for (const TimelineTrack& track : _tracks) {
        for (auto& move : track.Moves) _steps.push_back({&track, &move});
        for (auto& change : track.Set) _events.push_back({change.Time, &track, &change});
        for (auto& sound : track.Sounds) _events.push_back({sound.Time, &track, nullptr, &sound});
        if (track.LacksObject())
            Log::Warning("[Timeline] ", Name(), ": nothing is bound to the track ", track.Name);
    }
    std::stable_sort(_events.begin(), _events.end(), [](auto& a, auto& b) { return a.Time < b.Time; });
}

/// Shows a moment without the way there.
void Timeline::GoTo(double time) {
    Prepare();
    SetParameters(time);
    if (time < _time) TakeBack();
    Show(time);
    _nextEvent = std::find_if(_events.begin(), _events.end(),
                              [&](auto& event) { return event.Time + Tolerance >= time; }) -
                 _events.begin();
}

/// Those that have been set, but only later than this moment, are off. So are triggers, whose moment is over.
void Timeline::SetParameters(double time) {
    std::map<std::pair<const TimelineTrack*, std::string_view>, std::pair<const AnimatorParameter*, bool>>
        latest;
    for (const Event& event : _events) {
        if (!event.Switch || event.Time > std::max(time, _time) + Tolerance) continue;
        const AnimatorParameter& parameter = event.Switch->Parameter;
        auto& change = latest.try_emplace({event.Track, parameter.Name}, &parameter, false).first->second;
        if (event.Time > time + Tolerance) continue;
        change = {&parameter, event.Switch->On && parameter.Kind != ParameterKind::Trigger};
    }
    for (auto& [key, change] : latest) SetParameter(*key.first, *change.first, change.second);
}

void Timeline::TakeBack() {
    for (auto step = _steps.rbegin(); step != _steps.rend(); ++step) {
        step->Clip.Undo(*this);
        const auto before = std::exchange(step->Before, {});
        if (!before || !step->Track->Object) continue;
        if (auto* figure = step->Track->Object->Get<IHeading>()) figure->SetHeading(step->HeadingBefore);
        Stance::Of(*step->Track->Object).RestAt(before->Position, before->Scale);
    }
    _time = Unseen;
}

/// Goes on to a moment, with all that happens until then.
void Timeline::Advance(double time) {
    while (_playing && _nextEvent < _events.size() && _events[_nextEvent].Time <= time + Tolerance) {
        const Event& event = _events[_nextEvent++];
        if (event.Switch) SetParameter(*event.Track, event.Switch->Parameter, event.Switch->On);
        if (event.Sound) App::Mixer().Play(event.Sound->Clip.Pointer(), {.Group = "Effects"});
    }
    if (_playing) Show(time);
}

/// Moves everything that has moved since the moment that was shown before, if only to its end.
void Timeline::Show(double time) {
    const double before = std::exchange(_time, time);
    for (Step& step : _steps) {
        const TimelineTrack::Move& move = *step.Move;
        const double end = move.End();
        if (!step.Track->Object || time < move.From || before >= end) continue;
        const auto passed = static_cast<float>(std::min(time, end) - move.From);
        if (move.Way) Lead(step, passed);
        if (!move.Clip) continue;
        if (!step.Clip.Clip()) step.Clip = PosedClip(*step.Track->Object, move.Clip);
        const float length = move.Clip->Length();
        step.Clip.Show(*this, move.Clip->Loop && length > 0 ? std::fmod(passed, length) : passed);
    }
}

void Timeline::Lead(Step& step, float passed) {
    const TimelineTrack::Move& move = *step.Move;
    SceneObject& object = *step.Track->Object;
    Stance& stance = Stance::Of(object);
    auto* figure = object.Get<IHeading>();
    if (!step.Before) {
        step.Before = stance.AtRest();
        step.Turned = 0;
        if (figure) step.HeadingBefore = figure->Heading();
    }

    const float time = passed / (move.End() - move.From);
    const Way::Place place = move.Way->At(Behind(move, time));
    const bool goesBack = move.Turn && GoesBack(move, time);
    if (move.Turn && figure) {
        const float mostDegrees = move.TurnSpeed > 0 ? move.TurnSpeed * (passed - step.Turned) : 360;
        const Vector3 ahead = place.Forward * (goesBack ? -1.0f : 1.0f);
        figure->TurnTowards(move.Heading ? WayTo(*move.Heading) : ahead, mostDegrees);
        step.Turned = passed;
    }
    Vector3 scale = stance.AtRest().Scale;
    if (move.Turn && !figure) scale.x = std::copysign(scale.x, place.ToTheRight != goesBack ? -1.0f : 1.0f);
    stance.RestAt(object.Parent()->ToLocal(place.Position), scale);
}

}  // namespace engine
