#include "engine/motion/Stance.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"

namespace engine {

REGISTER(Stance);

namespace {

/// What is scaled away is hidden; that is no size to come back to.
bool Hides(Vector3 scale) { return scale.x == 0 || scale.y == 0; }

}  // namespace

Stance& Stance::Of(SceneObject& object) {
    if (auto* known = object.Get<Stance>()) return *known;
    Stance& added = object.Add<Stance>();
    added._camera = object.Get<Camera>();
    return added;
}

void Stance::Pose(const Owner& player, const ClipTracks& tracks, float time) {
    Follow();
    Share& share = ShareOf(player);
    share.Frame = App::Clock().Frame();
    Placement& change = share.Change;
    const bool moves = !tracks.X.empty() || !tracks.Y.empty(), turns = !tracks.Rotation.empty();
    const bool sizes = !tracks.Scale.empty() || !tracks.ScaleX.empty() || !tracks.ScaleY.empty();
    const bool sizesCamera = !tracks.CameraSize.empty();
    auto factor = [&](const Curve& curve) { return curve.empty() ? 1 : ValueAt(curve, time); };
    if (moves) change.Position = {ValueAt(tracks.X, time), ValueAt(tracks.Y, time)};
    if (turns) change.Rotation = ValueAt(tracks.Rotation, time);
    if (sizes) {
        const float both = factor(tracks.Scale);
        change.Scale = {both * factor(tracks.ScaleX), both * factor(tracks.ScaleY), both};
    }
    if (sizesCamera) change.CameraSize = ValueAt(tracks.CameraSize, time);

    const Placement now = Together();
    if (moves) Move(now.Position);
    if (turns) Turn(now.Rotation);
    if (sizes) Size(now.Scale);
    if (sizesCamera) SizeCamera(now.CameraSize);
}

void Stance::Swell(const Owner& player, Vector3 factor) {
    Follow();
    Share& share = ShareOf(player);
    share.Frame = App::Clock().Frame();
    share.Change.Scale = factor;
    if (!Hides(Object().LocalScale())) Size(Together().Scale);
}

void Stance::Rest(const Owner& player) {
    Follow();
    const auto isItsOwn = [&](const Share& share) { return share.Player == player.LifeOf(); };
    if (std::erase_if(_shares, isItsOwn) == 0) return;
    const Placement now = Together();
    Move(now.Position);
    Turn(now.Rotation);
    Size(now.Scale);
    SizeCamera(now.CameraSize);
}

const Stance::Placement& Stance::AtRest() {
    Follow();
    return _rest;
}

void Stance::RestAt(Vector3 position, Vector3 scale) {
    Follow();
    _rest.Position = position;
    const bool sizes = std::exchange(_rest.Scale, scale) != scale;
    for (Share& share : _shares) {
        if (!share.AtWork()) share.Change.Position = {};  // it was left where it no longer is
    }
    const Placement now = Together();
    Move(now.Position);
    if (sizes) Size(now.Scale);
}

bool Stance::Share::AtWork() const { return Frame + 1 >= App::Clock().Frame(); }

Stance::Share& Stance::ShareOf(const Owner& player) {
    for (Share& share : _shares) {
        if (share.Player == player.LifeOf()) return share;
    }
    // A player that is gone has left the object somewhere. The next one takes over from there.
    auto left = std::find_if(_shares.begin(), _shares.end(), [](auto& share) { return share.Player.Over(); });
    if (left == _shares.end()) left = _shares.insert(left, Share());
    left->Player = player.LifeOf();
    return *left;
}

/// Notices what others have changed since a clip did; then that is how the object rests.
void Stance::Follow() {
    const SceneObject& object = Object();
    Follow(&Placement::Position, object.LocalPosition());
    Follow(&Placement::Rotation, object.LocalRotation());
    if (!Hides(object.LocalScale())) Follow(&Placement::Scale, object.LocalScale());
    if (_camera) Follow(&Placement::CameraSize, _camera->OrthographicSize());
}

template <class T>
void Stance::Follow(T Placement::*part, const T& now) {
    if (now == _shown.*part) return;
    _rest.*part = _shown.*part = now;
    for (Share& share : _shares) share.Change.*part = Placement().*part;
}

Stance::Placement Stance::Together() const {
    Placement sum = _rest;
    for (const Share& share : _shares) {
        sum.Position += share.Change.Position;
        sum.Rotation += share.Change.Rotation;
        if (!Hides(share.Change.Scale) || share.AtWork()) sum.Scale = sum.Scale * share.Change.Scale;
        sum.CameraSize *= share.Change.CameraSize;
    }
    return sum;
}

void Stance::Move(Vector3 position) { Object().SetLocalPosition(_shown.Position = position); }
void Stance::Turn(float rotation) { Object().SetLocalRotation(_shown.Rotation = rotation); }
void Stance::Size(Vector3 scale) { Object().SetLocalScale(_shown.Scale = scale); }
void Stance::SizeCamera(float size) {
    if (_camera) _camera->SetOrthographicSize(_shown.CameraSize = size);
}

}  // namespace engine
