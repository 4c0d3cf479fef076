/*
 * Keeps a list of sparks, placed relative to their object, and steps, ages and draws them. Play
 * reserves memory and throws the first lot; EveryFrame then moves what flies, throws what has come
 * due and ends or restarts the round. For a trail, LateInFrame afterwards undoes the object's own
 * movement. Throw stops when the reserved room is full, so the list grows its memory in Play
 * alone.
 */
#include "engine/draw/Burst.h"

#include <algorithm>
#include <cmath>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/World.h"

namespace engine {

BOOST_DESCRIBE_STRUCT(Range, (), (From, To))
REGISTER(Burst);

namespace {

constexpr float ShortestRound = 0.05f;

float Pick(const Range& range) { return Lerp(range.From, range.To, App::Random().Between(0.0f, 1.0f)); }

/// The value at this share of the way along evenly spaced ones.
template <class T>
T Along(const std::vector<T>& values, float share, T otherwise) {
    // Values 0.6, 1 and 0 at a share of 0.75 give place 1.5, half way between 1 and 0, so 0.5. The
    // min keeps the second index in the list when there is a single value.
    if (values.empty()) return otherwise;
    float place = share * static_cast<float>(values.size() - 1);
    auto before = static_cast<std::size_t>(place);
    return Lerp(values[before], values[std::min(before + 1, values.size() - 1)],
                place - static_cast<float>(before));
}

}  // namespace

void Burst::Activated() {
    if (_playAtOnce) Play();
}
void Burst::Deactivated() {
    _throwing = false;
    _flying.clear();
}

void Burst::Play() {
    if (!TakesPart() || (_throwing && _time == 0)) return;  // begun in this very frame
    float life = std::max({_life.From, _life.To, 0.0f});
    float rounds = _loop ? 2 + life / std::max(_duration, ShortestRound) : 1;
    // Room for rounds that overlap: 12 sparks with a life and a duration of 1 need 13 places
    // without a loop and 37 with one. What still flies is added, since it keeps its places.
    _flying.reserve(_flying.size() +
                    static_cast<std::size_t>(std::ceil(static_cast<float>(std::max(_count, 0)) * rounds +
                                                       std::max(_rate, 0.0f) * life + 1)));
    _throwing = true;
    _time = _due = 0;
    Throw(_count);
}

void Burst::Throw(int count) {
    if (_sprites.empty()) return;
    for (int i = 0; i < count && _flying.size() < _flying.capacity(); ++i) {
        Spark spark;
        spark.Life = Pick(_life);
        // Draw divides by the life, so it must be above zero.
        if (spark.Life <= 0) continue;
        spark.Sprite = _sprites[App::Random().Index(_sprites.size())];
        spark.Place = {Pick({-_area.x / 2, _area.x / 2}), Pick({-_area.y / 2, _area.y / 2})};
        // Those that come together part evenly.
        const float part = _spread / static_cast<float>(count),
                    from = part * static_cast<float>(i) - _spread / 2;
        // Of 4 sparks over 360 degrees the first picks its angle between -180 and -90 from the
        // direction, the next between -90 and 0. One that comes alone has the whole spread.
        spark.Speed = Turned({Pick(_speed), 0}, _direction + Pick({from, from + part}));
        spark.Size = Pick(_size);
        spark.Spin = Pick(_spin);
        if (spark.Spin != 0) spark.Degrees = Pick({0, 360});
        _flying.push_back(spark);
    }
    Changed();
}

void Burst::EveryFrame() {
    if (!IsPlaying()) return;
    if (_flying.empty()) _last = Object().Position();
    _waited += App::Clock().Delta();
    if (_calm && !App::Clock().IsCalmStep()) return;
    const float seconds = std::exchange(_waited, 0.0f);
    // Moving comes before throwing, or new sparks would age by time that passed before they came.
    Move(seconds);
    if (!_throwing) return;

    _time += seconds;
    // At a rate of 10, frames of 0.016 s add 0.16 each; the seventh reaches 1.12, so one spark
    // goes out and 0.12 is carried on.
    _due += _rate * seconds;
    int due = static_cast<int>(_due);
    _due -= static_cast<float>(due);
    Throw(due);
    if (_time < std::max(_duration, ShortestRound)) return;
    if (!_loop) return Stop();
    _time = 0;
    Throw(_count);
}

/// The object has moved by now, and takes along all but a trail.
void Burst::LateInFrame() {
    if (!_trail) return Component::LateInFrame();
    const Vector2 back = Object().ToLocal(_last).xy();
    for (Spark& spark : _flying) spark.Place += back;
    _last = Object().Position();
}

void Burst::Move(float seconds) {
    // An exponential, so that two short steps slow a spark as much as one long step.
    const float kept = std::exp(-_drag * seconds);
    for (Spark& spark : _flying) {
        spark.Age += seconds;
        spark.Place += spark.Speed * seconds - Vector2{0, _gravity * seconds * seconds / 2};
        spark.Speed = (spark.Speed - Vector2{0, _gravity * seconds}) * kept;
        spark.Degrees += spark.Spin * seconds;
    }
    std::erase_if(_flying, [](const Spark& spark) { return spark.Age >= spark.Life; });
    Changed();
}

void Burst::Draw(Drawing& drawing) const {
    drawing.Order = SortingOrder();
    for (const Spark& spark : _flying) {
        Vector2 picture = spark.Sprite.Size();
        if (picture.x <= 0) continue;
        float share = spark.Age / spark.Life;
        float width = spark.Size * Along(_sizes, share, 1.0f), height = width * picture.y / picture.x;
        drawing.Picture(
            Object(), {spark.Place.x - width / 2, spark.Place.y - height / 2, width, height}, spark.Sprite,
            {.Color = Color() * Along(_colors, share, engine::Color::White()), .Degrees = spark.Degrees});
    }
}

}  // namespace engine
