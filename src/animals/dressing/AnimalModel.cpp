#include "animals/dressing/AnimalModel.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/motion/Ease.h"

namespace game {

REGISTER(AnimalModel);

namespace {

constexpr float Degree = std::numbers::pi_v<float> / 180;

constexpr float Thickness = 0.45f;      // of the body seen from the front, in its lengths
constexpr float NarrowestWorn = 0.8f;   // a hat is about as wide from all sides
constexpr float SeenFromAbove = 0.5f;   // how much higher on the picture something farther away lies
constexpr float ChangeOverSeconds = 0.15f;
constexpr float Hesitation = 8;         // degrees past the front, or a trembling finger would make it flutter
constexpr float HopHeight = 0.05f;
constexpr float FallSeconds = 0.4f;

}  // namespace

/// What all of its pictures share in a frame.
struct AnimalModel::Pose {
    float Width;   // of the body, negative where it looks to the right
    float Nearer;  // where its near side is by now: 1 is before it, -1 behind it, as far as the viewer can tell
    float Aside;   // and how far that has gone to the right
    float Up;
};

void AnimalModel::Created() {
    SetHeading(_heading);
    _side = _looksRight ? -1 : 1;
}

void AnimalModel::SetHeading(float degrees) {
    _heading = degrees;
    const float past = std::cos(degrees * Degree) * (_looksRight ? 1 : -1);
    if (past > std::sin(Hesitation * Degree)) _looksRight = !_looksRight;
    Changed();
}

void AnimalModel::PutOn(const Shared<const CustomizationData>& accessory) {
    auto& worn = _worn[accessory->CustomizationSlot];
    if (worn == accessory) return;
    worn = accessory;
    if (TakesPart()) _falling[accessory->CustomizationSlot] = 0;
    Changed();
}

void AnimalModel::EveryFrame() {
    const float goal = _looksRight ? -1 : 1, seconds = App::Clock().Delta();
    if (_side != goal) {
        const float step = 2 * seconds / ChangeOverSeconds;
        _side = std::clamp(goal, _side - step, _side + step);
        Changed();
    }
    if (_falling.Empty()) return;
    for (auto& [slot, fallen] : _falling) fallen += seconds;
    if (std::ranges::all_of(_falling, [](auto& falling) { return falling.second >= FallSeconds; })) _falling = {};
    Changed();
}

AnimalModel::Pose AnimalModel::PoseNow() const {
    const float c = std::cos(_heading * Degree), s = std::sin(_heading * Degree);
    const float width = std::hypot(c, Thickness * s);
    const float mirrored = Object().Scale().x < 0 ? -1 : 1;
    return {width * std::copysign(std::max(std::abs(_side), 0.5f), _side), mirrored * c, s,
            HopHeight * (1 - _side * _side)};
}

void AnimalModel::Draw(Drawing& drawing) const {
    if (!_sprite) return;
    drawing.Order = SortingOrder();
    const Pose pose = PoseNow();
    DrawWorn(drawing, pose, true);
    const float height = 1, width = _sprite.Size().x / _sprite.Size().y * std::abs(pose.Width);
    const bool flipped = pose.Width < 0;
    drawing.Picture(Object(),
                    {-width * (flipped ? 1 - _feet.x : _feet.x), pose.Up - _feet.y * height, width, height}, _sprite,
                    {.Color = Color(), .FlipX = flipped});
    DrawWorn(drawing, pose, false);
}

void AnimalModel::DrawWorn(Drawing& drawing, const Pose& pose, bool behind) const {
    const float side = pose.Width < 0 ? -1 : 1;
    for (auto& [slot, place] : _places) {
        auto* worn = _worn.Find(slot);
        if (!worn || !*worn || (*worn)->IsNothing) continue;
        const CustomizationData& accessory = **worn;
        const bool isBehind = accessory.Depth > 0 && pose.Nearer < 0;
        if (isBehind != behind) continue;

        const float* fallen = _falling.Find(slot);
        const float landed = fallen ? std::min(*fallen / FallSeconds, 1.0f) : 1;
        const float above = 0.5f * place.Head * (1 - Eased(Ease::OutBounce, landed));

        const Vector2 picture = accessory.Icon.Size();
        const float unit = accessory.Size * place.Head / std::max(picture.x, picture.y);
        const float width = picture.x * unit * std::max(NarrowestWorn, std::abs(pose.Width));
        const float height = picture.y * unit;
        const float depth = accessory.Depth * place.Head;
        const Vector2 at{(place.At.x + accessory.Offset.x * place.Head) * pose.Width + depth * pose.Aside,
                         place.At.y + accessory.Offset.y * place.Head + above + pose.Up +
                             SeenFromAbove * depth * (1 - pose.Nearer)};
        const float pivot = side < 0 ? 1 - accessory.Pivot.x : accessory.Pivot.x;
        drawing.Picture(Object(), {at.x - width * pivot, at.y - height * accessory.Pivot.y, width, height},
                        accessory.Icon,
                        {.Color = Color(), .FlipX = side < 0, .Degrees = side * accessory.Degrees});
    }
}

}  // namespace game
