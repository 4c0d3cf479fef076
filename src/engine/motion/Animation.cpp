#include "engine/motion/Animation.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/draw/Visual.h"
#include "engine/motion/FadingOf.h"

namespace engine {

REGISTER(Animation);

float Animation::Play(std::string_view clip) { return Play(Find(clip)); }

float Animation::Play(const Shared<const AnimationClip>& clip) {
    Stop();
    if (!clip) return 0;
    Prepare(clip);
    _time = 0;
    _since = App::Clock().GameSeconds();
    _playing = true;
    Show(0);
    return clip->Length();
}

void Animation::Rest() {
    Stop();
    for (Moved& moved : _moved) {
        if (!moved.Object) continue;
        Follow(moved);
        moved.Object->SetLocalPosition(moved.Rest.Position);
        moved.Object->SetLocalRotation(moved.Rest.Rotation);
        moved.Object->SetLocalScale(moved.Rest.Scale);
    }
}

void Animation::PoseAt(float seconds) {
    Stop();
    if (!_clip) return;
    Prepare(_clip);
    Show(seconds);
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
    double length = _current->Length();
    if (_time + Tolerance < length) return Show(static_cast<float>(_time));
    if (_current->Loop && length > 0) {
        _time = std::fmod(_time, length);
        return Show(static_cast<float>(_time));
    }
    _playing = false;
    Show(static_cast<float>(length));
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

void Animation::Prepare(const Shared<const AnimationClip>& clip) {
    _current = clip;
    _parts.clear();
    for (auto& [name, tracks] : clip->Tracks) {
        SceneObject* object = name == "." ? &Object() : Object().Find(name);
        if (!object) {
            Log::Warning("[Animation] ", Name(), " has no \"", name, "\" for its clip to move");
            continue;
        }
        Part part{&tracks, Remember(*object), FadingOf(*object), object->Get<Visual>()};
        if ((!tracks.Alpha.empty() && !part.Fading) || (!tracks.Color.empty() && !part.Visual)) {
            Log::Warning("[Animation] ", Name(), ": nothing on \"", name, "\" can fade or change its colour");
        }
        _parts.push_back(part);
    }
}

std::size_t Animation::Remember(SceneObject& object) {
    auto known = std::find_if(_moved.begin(), _moved.end(), [&](auto& one) { return one.Object == &object; });
    if (known == _moved.end()) {
        known = std::find_if(_moved.begin(), _moved.end(), [](auto& one) { return !one.Object; });
        if (known == _moved.end()) known = _moved.insert(known, Moved());
        *known = {object};
    }
    return known - _moved.begin();
}

void Animation::Show(float time) {
    auto clip = _current;
    for (std::size_t i = 0; i < _parts.size(); ++i) {
        Part part = _parts[i];
        Moved& moved = _moved[part.Moved];
        if (!moved.Object) continue;
        Place(*part.Tracks, time, moved);
        if (part.Visual && !part.Tracks->Color.empty()) {
            part.Visual->SetColor(ValueAt(part.Tracks->Color, time));
        }
        if (part.Fading && !part.Tracks->Alpha.empty()) {
            part.Fading->SetAlpha(ValueAt(part.Tracks->Alpha, time));
        }
        std::optional<bool> active;
        for (auto& point : part.Tracks->Active) {
            if (time >= point.Time) active = point.On;
        }
        if (active) moved.Object->SetActive(*active);
        if (_current != clip) return;  // what was just activated plays another one
    }
}

/// Notices when others have moved the object since the clip did; then it rests there.
void Animation::Follow(Moved& moved) {
    const SceneObject& object = *moved.Object;
    Vector3 scale = object.LocalScale();
    if (object.LocalPosition() != moved.Shown.Position) moved.Rest.Position = object.LocalPosition();
    if (object.LocalRotation() != moved.Shown.Rotation) moved.Rest.Rotation = object.LocalRotation();
    // What was scaled away is hidden; that is no size to come back to.
    if (scale != moved.Shown.Scale && scale.x != 0 && scale.y != 0) moved.Rest.Scale = scale;
    moved.Shown = {object.LocalPosition(), scale, object.LocalRotation()};
}

void Animation::Place(const ClipTracks& tracks, float time, Moved& moved) {
    Follow(moved);
    SceneObject& object = *moved.Object;
    auto& [position, scale, rotation] = moved.Shown;
    if (!tracks.X.empty() || !tracks.Y.empty()) {
        position = moved.Rest.Position + Vector3(ValueAt(tracks.X, time), ValueAt(tracks.Y, time));
        object.SetLocalPosition(position);
    }
    if (!tracks.Rotation.empty()) {
        rotation = moved.Rest.Rotation + ValueAt(tracks.Rotation, time);
        object.SetLocalRotation(rotation);
    }
    if (!tracks.Scale.empty() || !tracks.ScaleX.empty() || !tracks.ScaleY.empty()) {
        auto factor = [&](const Curve& curve) { return curve.empty() ? 1 : ValueAt(curve, time); };
        Vector3 rest = moved.Rest.Scale * factor(tracks.Scale);
        scale = {rest.x * factor(tracks.ScaleX), rest.y * factor(tracks.ScaleY), rest.z};
        object.SetLocalScale(scale);
    }
}

}  // namespace engine
