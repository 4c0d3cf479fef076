#pragma once

#include <string>
#include <vector>

#include "engine/base/Shared.h"
#include "engine/motion/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

class Visual;
struct IFading;

/// Plays clips on its object and those below it, in game time:
///
///     co_await Seconds(_popupAnimation->Play("Popup_Open"));
///
/// A clip begins to show at once, and leaves everything as its last moment has it. A new one takes the place
/// of the one before. When other code moves an animated object, the clip goes on around its new place.
class Animation : public Component {
 public:
    /// Plays a clip from its start, and tells its length in seconds: 0 when there is none of that name, which
    /// the log then says.
    float Play(std::string_view clip);
    float Play(const Shared<const AnimationClip>& clip);
    /// Its own clip, the default one.
    float Play() { return Play(_clip); }
    /// Leaves everything as it is now.
    void Stop() { _playing = false; }
    /// Stops, and puts everything back to where it stands without a clip.
    void Rest();
    bool Playing() const { return _playing; }
    /// Shows one moment of its own clip, and stays there.
    void PoseAt(float seconds);

    float Length(std::string_view clip);
    float Length() const { return _clip ? _clip->Length() : 0; }
    const Shared<const AnimationClip>& Clip() const { return _clip; }
    void SetClip(Shared<const AnimationClip> clip) { _clip = std::move(clip); }
    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }

    void Activated() override;
    void EveryFrame() override;
    void Deactivated() override { Stop(); }

 private:
    struct Pose {
        Vector3 Position, Scale{1, 1, 1};
        float Rotation = 0;
    };
    /// An object that it has moved: where that rests without the clip, and where the clip has put it.
    struct Moved {
        Ref<SceneObject> Object;
        Pose Rest, Shown;
    };
    /// What one of the clip's tracks moves.
    struct Part {
        const ClipTracks* Tracks;
        std::size_t Moved;
        Ref<IFading> Fading;
        Ref<Visual> Visual;
    };

    Shared<const AnimationClip> Find(std::string_view name);
    void Prepare(const Shared<const AnimationClip>& clip);
    std::size_t Remember(SceneObject& object);
    void Show(float time);
    static void Follow(Moved& moved);
    static void Place(const ClipTracks& tracks, float time, Moved& moved);

    Shared<const AnimationClip> _clip;
    bool _playWhenActivated = false;
    float _speed = 1;
    BOOST_DESCRIBE_CLASS(Animation, (Component), (), (), (_clip, _playWhenActivated, _speed))

    Shared<const AnimationClip> _current;
    std::vector<Part> _parts;
    std::vector<Moved> _moved;
    std::string _missing;  // so that the log says it once
    double _time = 0, _since = 0;
    bool _playing = false;
};

}  // namespace engine
