#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/motion/AnimatorParameter.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"
#include "engine/motion/PosedClip.h"
#include "engine/motion/Stance.h"
#include "engine/motion/Way.h"
#include "engine/scene/Component.h"

namespace engine {

class AudioClip;

/// What one object does in a `Timeline`, or only sounds.
struct TimelineTrack {
    /// Sets a parameter of the figure's `Animator`, or takes it back. Content writes it as
    /// [time, "Walk", true].
    struct Switch {
        float Time = 0;
        AnimatorParameter Parameter;
        bool On = true;
        BOOST_DESCRIBE_CLASS(Switch, (), (Time, Parameter, On), (), ())
    };
    /// Leads the object along a way, plays a clip on it, or both. Afterwards it stays as it is then.
    struct Move {
        float From = 0;
        std::optional<float> To;  // a way needs it; a clip has a length of its own, which this may change
        Optional<engine::Way> Way;
        Vector2 Along{0, 1};  // from where to where on the way, as shares of it: [1, 0] leads back
        bool Turn = false;    // looks where it goes, as an `IHeading` or a picture that looks to the left
        float TurnSpeed = 0;  // of an `IHeading`, in degrees a second; 0: at once
        std::optional<float> Heading;  // where an `IHeading` turns instead, as who backs away from something
        engine::Ease Ease = Ease::Linear;  // along the way
        Curve Pace;                        // in place of that, from 0 to 1 in both time and way
        OrNone<Shared<const AnimationClip>> Clip;
        BOOST_DESCRIBE_CLASS(Move, (), (From, To, Way, Along, Turn, TurnSpeed, Heading, Ease, Pace, Clip), (),
                             ())

        float End() const { return To.value_or(Clip ? From + Clip->Length() : From); }
    };
    /// Content writes it as [time, "Cheer"].
    struct Sound {
        float Time = 0;
        Shared<const AudioClip> Clip;
        BOOST_DESCRIBE_CLASS(Sound, (), (Time, Clip), (), ())
    };

    std::string Name;
    Optional<SceneObject> Object;  // none: one is bound to the track before it plays
    std::vector<Switch> Set;
    std::vector<Move> Moves;
    std::vector<Sound> Sounds;
    BOOST_DESCRIBE_CLASS(TimelineTrack, (), (Name, Object, Set, Moves, Sounds), (), ())

    /// One is still to be bound to it.
    bool LacksObject() const { return !Object && !(Moves.empty() && Set.empty()); }
};

/// Moves several things together, in game time, with sounds:
///
///     "Timeline": { "tracks": [
///         { "Name": "heroine", "Set": [[0, "Walk", true], [3, "Walk", false]],
///           "Moves": [{ "To": 3, "Way": "throughTheGate", "Turn": true }] },
///         { "Name": "camera", "Object": "camera", "Moves": [{ "From": 2, "Clip": "Camera_Closer" }] },
///         { "Name": "Markers", "Sounds": [[3, "Cheer"]] } ] }
///
/// A track that names no object gets one by `Bind`. `./play Timeline` shows one, and each moment of it.
///
/// A frame may take long: what is set or heard in that time still happens, in order, and only once. At its
/// end everything stays as it is. Going back, as when it loops, takes back what came later.
class Timeline : public Component {
 public:
    /// It has come to its end by itself.
    Signal<> OnEnded;

    /// Plays from that moment on and tells how many seconds are left: `co_await Seconds(_timeline->Play());`
    float Play(float from = 0);
    /// Leaves everything as it is now.
    void Stop() { _playing = false; }
    bool Playing() const { return _playing; }
    /// Shows one moment, without a sound, and stays there.
    void PoseAt(float seconds);
    float Length() const;

    const std::vector<TimelineTrack>& Tracks() const { return _tracks; }
    /// Gives a track the object that it moves, in place of the one that it names.
    void Bind(std::string_view track, SceneObject& object);

    void Activated() override;
    void EveryFrame() override;
    void Deactivated() override { Stop(); }

    /// Throws when a track's object lacks what the track moves or sets.
    void CheckContent() const;

 private:
    std::vector<TimelineTrack> _tracks;
    bool _loop = false;
    BOOST_DESCRIBE_CLASS(Timeline, (Component), (), (), (_tracks, _loop))

    /// A move, and what it needs to go on and to be taken back.
    struct Step {
        const TimelineTrack* Track;
        const TimelineTrack::Move* Move;
        PosedClip Clip;
        std::optional<Stance::Placement> Before;
        float HeadingBefore = 0;
        float Turned = 0;  // at which of its seconds it has last turned
    };
    /// Something that happens at one moment.
    struct Event {
        float Time;
        const TimelineTrack* Track;
        const TimelineTrack::Switch* Switch;
        const TimelineTrack::Sound* Sound;
    };

    void Prepare();
    void GoTo(double time);
    void TakeBack();
    void SetParameters(double time);
    void Advance(double time);
    void Show(double time);
    void Lead(Step& step, float passed);

    std::vector<Step> _steps;    // in the order of the tracks
    std::vector<Event> _events;  // in the order of their times
    std::size_t _nextEvent = 0;
    double _time = Unseen, _since = 0;
    bool _playing = false;

    static constexpr double Unseen = -1;
};

}  // namespace engine
