#include "engine/motion/Tween.h"

#include <cmath>
#include <numbers>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/draw/Visual.h"
#include "engine/motion/FadingOf.h"
#include "engine/motion/RunningTween.h"
#include "engine/motion/Tweens.h"

namespace engine {
namespace {

template <class Target, class Value>
struct Property {
    Value (*Read)(const Target&);
    void (*Write)(Target&, Value);
};

constexpr Property<SceneObject, Vector3> Place{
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
constexpr Property<Visual, Color> ColorOf{[](const Visual& visual) { return visual.Color(); },
                                          [](Visual& visual, Color value) { visual.SetColor(value); }};
constexpr Property<IFading, float> AlphaOf{[](const IFading& fading) { return fading.Alpha(); },
                                           [](IFading& fading, float value) { fading.SetAlpha(value); }};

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

/// Swings to one side and the other, less and less, `count` times in all.
float Swing(float share, int count, float elasticity) {
    if (share <= 0 || share >= 1) return 0;
    float passed = share * static_cast<float>(count);
    int swing = static_cast<int>(passed);
    float height = 1 - static_cast<float>(swing) / static_cast<float>(count);
    float side = swing % 2 ? -elasticity : 1;
    return std::sin((passed - static_cast<float>(swing)) * std::numbers::pi_v<float>) * height * side;
}

/// Swings like that, but each time by chance a different way. The same seed gives the same trembling.
float Tremble(float share, int count, std::uint32_t seed) {
    if (share <= 0 || share >= 1) return 0;
    auto point = [&](int index) {
        if (index == 0) return 0.0f;
        std::uint32_t chance = (seed + static_cast<std::uint32_t>(index)) * 2654435761u;
        float height = 0.5f + 0.5f * static_cast<float>(chance >> 16 & 0xFF) / 255;
        float fading = static_cast<float>(count - index) / static_cast<float>(count - 1);
        return (index + seed) % 2 ? height * fading : -height * fading;
    };
    float passed = share * static_cast<float>(count);
    int index = static_cast<int>(passed);
    float part = passed - static_cast<float>(index);
    return Lerp(point(index), point(index + 1), part * part * (3 - 2 * part));
}

/// Even a short one goes out and beyond its start.
int Swings(float vibrato, double seconds) {
    return std::max(2, static_cast<int>(std::lround(vibrato * seconds)));
}

std::uint32_t NewSeed() {
    return static_cast<std::uint32_t>(App::Random().Between(0, 1 << 30));
}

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

/// Where each letter of a text ends, with the markup tags before it.
std::vector<std::size_t> EndsOfLetters(std::string_view text) {
    std::vector<std::size_t> ends{0};
    for (std::size_t i = 0; i < text.size();) {
        if (std::size_t end = text.find('>', i); text[i] == '<' && end != std::string_view::npos) {
            i = end + 1;
            continue;
        }
        do ++i;
        while (i < text.size() && (text[i] & 0xC0) == 0x80);  // the rest of a longer character
        ends.push_back(i);
    }
    ends.back() = text.size();
    return ends;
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
    Open().Add(Change(Open().Object(), Place, Towards(to)), seconds, ease);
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
    Open().Add(Change(Open().Object(), Place, curve), seconds, ease);
    return *this;
}

Tween Tween::Scale(float to, double seconds, Ease ease) {
    return Scale({to, to, to}, seconds, ease);
}

Tween Tween::Scale(Vector3 to, double seconds, Ease ease) {
    Open().Add(Change(Open().Object(), LocalScale, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::Rotate(float to, double seconds, Ease ease) {
    Open().Add(Change(Open().Object(), LocalRotation, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::Color(const engine::Color& to, double seconds, Ease ease) {
    auto* visual = Open().Named<Visual>();
    if (!visual) visual = Open().Object().Get<Visual>();
    if (!visual) throw std::logic_error("Nothing on it has a colour: " + Open().Object().Name());
    Open().Add(Change(*visual, ColorOf, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::Alpha(float to, double seconds, Ease ease) {
    auto* fading = Open().Named<IFading>();
    if (!fading) fading = FadingOf(Open().Object());
    if (!fading) throw std::logic_error("Nothing on it can fade: " + Open().Object().Name());
    Open().Add(Change(*fading, AlphaOf, Towards(to)), seconds, ease);
    return *this;
}

Tween Tween::PunchScale(Vector3 by, double seconds, float vibrato, float elasticity, Ease ease) {
    auto swing = [=, count = Swings(vibrato, seconds)](Vector3 from, float share) {
        return from + by * Swing(share, count, elasticity);
    };
    Open().Add(Change(Open().Object(), LocalScale, swing), seconds, ease);
    return *this;
}

Tween Tween::PunchRotation(float by, double seconds, float vibrato, float elasticity, Ease ease) {
    auto swing = [=, count = Swings(vibrato, seconds)](float from, float share) {
        return from + by * Swing(share, count, elasticity);
    };
    Open().Add(Change(Open().Object(), LocalRotation, swing), seconds, ease);
    return *this;
}

Tween Tween::ShakeScale(Vector3 by, double seconds, float vibrato, Ease ease) {
    auto tremble = [=, count = Swings(vibrato, seconds), seed = NewSeed()](Vector3 from, float share) {
        return from + Vector3{by.x * Tremble(share, count, seed), by.y * Tremble(share, count, seed + 1),
                              by.z * Tremble(share, count, seed + 2)};
    };
    Open().Add(Change(Open().Object(), LocalScale, tremble), seconds, ease);
    return *this;
}

Tween Tween::ShakeRotation(float by, double seconds, float vibrato, Ease ease) {
    auto tremble = [=, count = Swings(vibrato, seconds), seed = NewSeed()](float from, float share) {
        return from + by * Tremble(share, count, seed);
    };
    Open().Add(Change(Open().Object(), LocalRotation, tremble), seconds, ease);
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

Tween Tween::Type(std::string text, double seconds, Callback<const std::string&> show) {
    auto type = [ends = EndsOfLetters(text), text, show, part = std::string(text.size(), ' '),
                 shown = std::optional<std::size_t>()](float share) mutable {
        auto letters = static_cast<std::size_t>(share * static_cast<float>(ends.size() - 1));
        if (std::exchange(shown, letters) == letters) return;
        part.assign(text, 0, ends[letters]);
        show(part);
    };
    Open().Add(Calling(std::move(type)), seconds, Ease::Linear);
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

Tween Tween::OnComplete(Callback<> call) {
    Open().SetCompleted(std::move(call));
    return *this;
}

bool Tween::Running() const {
    return _running && !_running->Ended();
}

void Tween::Stop() {
    if (_running) _running->Stop();
}

void Tween::Finish() {
    if (_running) _running->Finish();
}

void StopTweens(const SceneObject& target) {
    App::Tweens().Stop(target);
}
void FinishTweens(const SceneObject& target) {
    App::Tweens().Finish(target);
}

}  // namespace engine
