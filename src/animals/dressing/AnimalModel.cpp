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

constexpr float Thickness = 0.45f;     // of the body seen from the front, in its lengths
constexpr float NarrowestWorn = 0.8f;  // a hat is about as wide from all sides
constexpr float SeenFromAbove = 0.5f;  // how much higher on the picture something farther away lies
constexpr float ChangeOverSeconds = 0.15f;
constexpr float NarrowestChange = 0.5f;  // of its width, or one would see that it is flat
constexpr float Hesitation = 8;  // degrees past the front, or a trembling finger would make it flutter
constexpr float HopHeight = 0.05f;
constexpr float FallSeconds = 0.4f;

}  // namespace

/// What all of its pictures share in a frame.
struct AnimalModel::Pose {
    float Width;  // of the body, negative where it looks to the right
    float Along;  // how far along that something is seen; halfway through a change-over all is in the middle
    /// Where its near side is by now: 1 is before it, -1 behind it, as far as the viewer can tell.
    float Nearer;
    float Aside;  // how far that has gone to the right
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
    if (std::ranges::all_of(_falling, [](auto& falling) { return falling.second >= FallSeconds; }))
        _falling = {};
    Changed();
}

AnimalModel::Pose AnimalModel::PoseNow() const {
    const float c = std::cos(_heading * Degree), s = std::sin(_heading * Degree);
    const float width = std::hypot(c, Thickness * s);
    const float mirrored = Object().Scale().x < 0 ? -1 : 1;
    return {width * std::copysign(std::max(std::abs(_side), NarrowestChange), _side), width * _side,
            mirrored * c, s, HopHeight * (1 - _side * _side)};
}

void AnimalModel::Draw(Drawing& drawing) const {
    drawing.Order = SortingOrder();
    for (auto& part : Parts())
        drawing.Picture(Object(), part.Area, part.Sprite,
                        {.Color = Color(), .FlipX = part.FlipX, .Degrees = part.Degrees});
}

std::vector<AnimalModel::Part> AnimalModel::Parts() const {
    if (!_sprite) return {};
    const Pose pose = PoseNow();
    std::vector<Part> parts;
    auto addWorn = [&](bool behind) {
        for (auto& [slot, worn] : _worn) {
            if (!worn || worn->IsNothing || !Has(slot)) continue;
            const bool isBehind = worn->Depth > 0 && pose.Nearer < 0;
            if (isBehind == behind) parts.push_back(PartOf(pose, slot, *worn));
        }
    };
    addWorn(true);
    const bool looksRight = pose.Width < 0;
    const float width = std::abs(pose.Width) * _sprite.Size().x / _sprite.Size().y;
    const float left = looksRight ? 1 - _feet.x : _feet.x;
    parts.push_back({_sprite, {-width * left, pose.Up - _feet.y, width, 1}, looksRight});
    addWorn(false);
    return parts;
}

AnimalModel::Part AnimalModel::PartOf(const Pose& pose, CustomizationSlot slot,
                                      const CustomizationData& worn) const {
    const auto& [place, head] = _places.At(slot);
    const float* fallen = _falling.Find(slot);
    const float landed = fallen ? std::min(*fallen / FallSeconds, 1.0f) : 1;
    const float above = 0.5f * head * (1 - Eased(Ease::OutBounce, landed));

    const engine::Sprite& picture = worn.WornPicture();
    const Vector2 whole = picture.Size() * (worn.Size * head / std::max(picture.Size().x, picture.Size().y));
    const Vector2 size{whole.x * std::max(NarrowestWorn, std::abs(pose.Width)), whole.y};
    const float depth = worn.Depth * head;
    const Vector2 at = place + worn.Offset * head;
    const Vector2 seen{at.x * pose.Along + depth * pose.Aside,
                       at.y + above + pose.Up + SeenFromAbove * depth * (1 - pose.Nearer)};
    const bool looksRight = pose.Width < 0;
    const float left = looksRight ? 1 - worn.Pivot.x : worn.Pivot.x;
    return {picture,
            {seen.x - size.x * left, seen.y - size.y * worn.Pivot.y, size.x, size.y},
            looksRight,
            looksRight ? -worn.Degrees : worn.Degrees};
}

}  // namespace game
