#pragma once

#include <string>
#include <string_view>

#include "engine/motion/PosedClip.h"

namespace engine {

/// Plays clips on its object and those below it, in game time:
///
///     co_await Seconds(_popupAnimation->Play("Popup_Open"));
///
/// A clip begins to show at once, and leaves everything as its last moment has it. A new one takes the place
/// of the one before. When other code or another animation moves the object, too, the clip goes on around
/// its new place.
class Animation : public Component {
 public:
    /// Plays a clip from its start, and tells its length in seconds: 0 when there is none of that name, which
    /// the log then says.
    float Play(std::string_view clip);
    float Play(const Shared<const AnimationClip>& clip);
    /// Its own clip, the default one.
    float Play() { return Play(_clip); }
    /// Goes on from another moment of what plays.
    void GoTo(float seconds) { _time = seconds; }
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
    Shared<const AnimationClip> Find(std::string_view name);

    OrNone<Shared<const AnimationClip>> _clip;
    bool _playWhenActivated = false;
    float _speed = 1;
    BOOST_DESCRIBE_CLASS(Animation, (Component), (), (), (_clip, _playWhenActivated, _speed))

    PosedClip _posed;
    std::string _missing;  // so that the log says it once
    double _time = 0, _since = 0;
    bool _playing = false;
};

}  // namespace engine
