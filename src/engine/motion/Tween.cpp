#include "engine/motion/Tween.h"

#include <cmath>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Visual.h"
#include "engine/motion/FadingOf.h"
#include "engine/motion/RunningTween.h"
#include "engine/motion/Stance.h"
#include "engine/motion/Tweens.h"
#include "engine/ui/Text.h"

namespace engine {
namespace {

template <class Target, class Value>
struct Property {
    Value (*Read)(const Target&);
    void (*Write)(Target&, Value);
};

constexpr Property<SceneObject, Vector3> WorldPlace{
    [](const SceneObject& object) { return object.Position(); },
    [](SceneObject& object, Vector3 value) { object.SetPosition(value); }};
constexpr Property<SceneObject, Vector3> LocalPlace{
    [](const SceneObject& object) { return object.LocalPosition(); },
    [](SceneObject& object, Vector3 value) { object.SetLocalPosition(value); }};
constexpr Property<SceneObject, Vector3> LocalScale{
    [](const SceneObject& object) { return object.LocalScale(); },
    [](SceneObject& object, Vector3 value) { object.SetLocalScale(value); }};
constexpr Property<SceneObject, float> LocalRotation{
    [](const SceneObject& object) { return object.LocalRotation(); },
    [](SceneObject& object, float value) { object.SetLocalRotation(value); }};
constexpr Property<Camera, float> SizeOf{
    [](const Camera& camera) { return camera.OrthographicSize(); },
    [](Camera& camera, float size) { camera.SetOrthographicSize(size); }};
constexpr Property<Visual, Color> ColorOf{[](const Visual& visual) { return visual.Color(); },
                                          [](Visual& visual, Color value) { visual.SetColor(value); }};
constexpr Property<IFading, float> AlphaOf{[](const IFading& fading) { return fading.Alpha(); },
                                           [](IFading& fading, float value) { fading.SetAlpha(value); }};
constexpr Property<Text, float> WrittenShare{
    [](const Text&) { return 0.0f; },
    [](Text& text, float share) {
        auto letters = static_cast<float>(text.Layout().Letters.size());
        text.SetVisibleLetters(share == 1 ? -1 : static_cast<int>(share * letters));
    }};

/// Changes a property; `shape` says what it is at each share of the way, given what it was at the start.
template <class Target, class Value, class Shape>
class PropertyChange final : public TweenChange {
 public:
    PropertyChange(Target& target, const Property<Target, Value>& property, Shape shape)
        : _target(target), _property(property), _shape(std::move(shape)) {}

    bool Gone() const override { return !_target; }
    void Begin() override { _start = _property.Read(*_target); }
    void Show(float share) override { _property.Write(*_target, _shape(_start, share)); }

 private:
    Ref<Target> _target;
    const Property<Target, Value>& _property;
    Shape _shape;
    Value _start{};
};

template <class Target, class Value, class Shape>
std::unique_ptr<TweenChange> Change(Target& target, const Property<Target, Value>& property, Shape shape) {
    return std::make_unique<PropertyChange<Target, Value, Shape>>(target, property, std::move(shape));
}

template <class Value>
auto Towards(Value to) {
    return [to](Value from, float share) { return share == 1 ? to : Lerp(from, to, share); };
}

/// Goes out, beyond the start and back some times, less and less. How it gets from one turn to the next is
/// eased; those to the other side are as far out as `elasticity` says.
class Punch {
 public:
    Punch(double seconds, float vibrato, float elasticity, Ease ease)
        : _moves(std::max(3, static_cast<int>(std::lround(vibrato * seconds)))),
          _elasticity(elasticity),
          _ease(ease) {}

    float At(float share) const {
        if (share <= 0 || share >= 1) return 0;
        float passed = share * static_cast<float>(_moves);
        int move = static_cast<int>(passed);
        return Lerp(Turn(move), Turn(move + 1), Eased(_ease, passed - static_cast<float>(move)));
    }

 private:
    float Turn(int index) const {
        if (index == 0) return 0;
        const float height = index % 2 ? 1 : -_elasticity;
        return height * static_cast<float>(_moves - index) / static_cast<float>(_moves - 1);
    }

    int _moves;
    float _elasticity;
    Ease _ease;
};

/// Adds to what clips do at the same time: a button may turn round while it still swings from a tap.
class ScalePunch final : public TweenChange {
 public:
    ScalePunch(SceneObject& target, Vector3 by, Punch punch) : _target(target), _by(by), _punch(punch) {}

    bool Gone() const override { return !_target; }
    void Begin() override {
        const Vector3 rest = Stance::Of(*_target).AtRest().Scale;
        _by = {_by.x / rest.x, _by.y / rest.y, rest.z == 0 ? 0 : _by.z / rest.z};
    }
    void Show(float share) override {
        Stance::Of(*_target).Swell(_player, Vector3(1, 1, 1) + _by * _punch.At(share));
    }

 private:
    Ref<SceneObject> _target;
    Vector3 _by;
    Punch _punch;
    Owner _player;
};

/// Calls something with the share of the way.
template <class Function>
class CallChange final : public TweenChange {
 public:
    explicit CallChange(Function function) : _function(std::move(function)) {}
    void Show(float share) override { _function(share); }

 private:
    Function _function;
};

template <class Function>
std::unique_ptr<TweenChange> Calling(Function function) {
    return std::make_unique<CallChange<Function>>(std::move(function));
}

}  // namespace

Tween::Tween(SceneObject& target) : Tween(target, nullptr) {}
Tween::Tween(Component& target) : Tween(target.Object(), &target) {}
Tween::Tween(SceneObject& target, Component* component) : _running(App::Tweens().Start()) {
    _running->SetTarget(target, component);
}

RunningTween& Tween::Open() {
    if (!Running()) throw std::logic_error("The tween is over, or was never given a target: start a new one");
    return *_running;
}

Tween Tween::Move(Vector3 to, double seconds, Ease ease) {
    Open().Add(Change(Open().Object(), WorldPlace, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::LocalMove(Vector3 to, double seconds, Ease ease) {
    Open().Add(Change(Open().Object(), LocalPlace, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::MoveCurved(Vector3 to, Vector3 leave, Vector3 arrive, double seconds, Ease ease) {
    auto curve = [=](Vector3 from, float t) {
        float rest = 1 - t;
        return from * (rest * rest * rest) + leave * (3 * rest * rest * t) + arrive * (3 * rest * t * t) +
               to * (t * t * t);
    };
    Open().Add(Change(Open().Object(), WorldPlace, curve), seconds, ease);
    return *this;
}

Tween Tween::Scale(float to, double seconds, Ease ease) { return Scale({to, to, to}, seconds, ease); }

Tween Tween::Scale(Vector3 to, double seconds, Ease ease) {
    Open().Add(Change(Open().Object(), LocalScale, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::Rotate(float to, double seconds, Ease ease) {
    Open().Add(Change(Open().Object(), LocalRotation, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::Color(const engine::Color& to, double seconds, Ease ease) {
    Open().Add(Change(Open().Part<Visual>(), ColorOf, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::CameraSize(float to, double seconds, Ease ease) {
    Open().Add(Change(Open().Part<Camera>(), SizeOf, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::Alpha(float to, double seconds, Ease ease) {
    IFading* fading = Open().Named<IFading>();
    if (!fading) fading = FadingOf(Open().Object());
    Open().Add(Change(*Ref<IFading>(fading), AlphaOf, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::PunchScale(Vector3 by, double seconds, float vibrato, float elasticity, Ease ease) {
    const Punch punch(seconds, vibrato, elasticity, ease);
    Open().Add(std::make_unique<ScalePunch>(Open().Object(), by, punch), seconds, Ease::Linear);
    return *this;
}

Tween Tween::PunchRotation(float by, double seconds, float vibrato, float elasticity, Ease ease) {
    auto swing = [by, punch = Punch(seconds, vibrato, elasticity, ease)](float from, float share) {
        return from + by * punch.At(share);
    };
    Open().Add(Change(Open().Object(), LocalRotation, swing), seconds, Ease::Linear);
    return *this;
}

Tween Tween::Count(int from, int to, double seconds, Callback<int> show, Ease ease) {
    auto count = [=, shown = std::optional<int>()](float share) mutable {
        // In double, because a float does not hold every amount; and an ease may go beyond what an int holds.
        double exact = from + (static_cast<double>(to) - from) * share;
        int number = static_cast<int>(std::clamp(std::round(exact), -2147483648.0, 2147483647.0));
        if (std::exchange(shown, number) != number) show(number);
    };
    Open().Add(Calling(count), seconds, ease);
    return *this;
}

Tween Tween::Count(float from, float to, double seconds, Callback<float> show, Ease ease) {
    Open().Add(Calling([=](float share) { show(Towards(to)(from, share)); }), seconds, ease);
    return *this;
}

Tween Tween::Type(double seconds) {
    Text& text = Open().Part<Text>();
    text.SetVisibleLetters(0);
    Open().Add(Change(text, WrittenShare, Towards(1.0f)), seconds, Ease::Linear);
    return *this;
}

Tween Tween::Wait(double seconds) {
    Open().Add(nullptr, seconds, Ease::Linear);
    return *this;
}

Tween Tween::And() {
    Open().StartWithLast();
    return *this;
}

Tween Tween::And(SceneObject& target) {
    Open().SetTarget(target, nullptr);
    return And();
}

Tween Tween::And(Component& target) {
    Open().SetTarget(target.Object(), &target);
    return And();
}

Tween Tween::Repeat(int times) {
    Open().SetRounds(times, false);
    return *this;
}

Tween Tween::BackAndForth(int times) {
    Open().SetRounds(times, true);
    return *this;
}

Tween Tween::Calm() {
    if (_running) _running->IsCalm = true;
    return *this;
}
Tween Tween::OnComplete(Callback<> call) {
    Open().SetCompleted(std::move(call));
    return *this;
}

bool Tween::Running() const { return _running && !_running->Ended(); }

void Tween::Stop() {
    if (_running) _running->Stop();
}

void Tween::Finish() {
    if (_running) _running->Finish();
}

void StopTweens(const SceneObject& target) { App::Tweens().Stop(target); }
void FinishTweens(const SceneObject& target) { App::Tweens().Finish(target); }

}  // namespace engine
