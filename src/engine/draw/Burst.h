#pragma once

#include <vector>

#include "engine/draw/WorldVisual.h"
#include "engine/paint/Picture.h"

namespace engine {

/// Bounds between which chance picks a value. Content writes [0.5, 0.8].
struct Range {
    float From = 0, To = 0;
};

/// Throws out sprites that fly, turn, fade and are gone: sparks, coins, leaves, bubbles. Lengths are in its
/// object's units, so it works in the world and on a canvas; what flies moves along with the object, unless
/// it is a trail. It takes memory only when it starts.
///
///     "Burst": { "sprites": ["UI/Sparkle"], "count": 12, "speed": [2, 4], "gravity": 6,
///                "sizes": [0.6, 1, 0], "colors": ["#FFFFFF", "#FFE27A"] }
class Burst : public WorldVisual {
 public:
    /// Begins a round from its start. What still flies from an earlier one flies on.
    void Play();
    /// Nothing new comes out; what flies flies on.
    void Stop() { _throwing = false; }
    /// Until the last one is gone.
    bool IsPlaying() const { return _throwing || !_flying.empty(); }

    void Activated() override;
    void Deactivated() override;
    void EveryFrame() override;
    void LateInFrame() override;
    void Draw(Drawing& drawing) const override;

 private:
    struct Spark {
        engine::Sprite Sprite;
        Vector2 Place, Speed;
        float Size = 0, Degrees = 0, Spin = 0;
        float Age = 0, Life = 0;
    };
    void Throw(int count);
    void Move(float seconds);

    std::vector<Sprite> _sprites;  // each spark is one of them
    bool _playAtOnce = true;       // each time it begins to take part
    bool _loop = false;            // round after round, until it is stopped
    bool _calm = false;            // so small and slow that 20 pictures a second are enough
    float _duration = 1;           // of a round, in seconds
    int _count = 0;                // how many come at the start of a round,
    float _rate = 0;               // and how many a second until its end

    Vector2 _area;                         // of the box in which they appear
    float _direction = 90, _spread = 360;  // degrees; 0 is to the right, 90 up
    Range _speed{1, 1};
    float _gravity = 0;     // how much faster they fall each second
    float _drag = 0;        // how soon the air stops them: 5 leaves a hundredth of their speed after a second
    bool _trail = false;    // they stay behind where the object was
    Range _spin;            // degrees a second; spinning ones also start at any angle
    Range _life{1, 1};      // seconds
    Range _size{0.5, 0.5};  // their width

    std::vector<float> _sizes;           // times this, from the start of their life to its end
    std::vector<engine::Color> _colors;  // likewise
    BOOST_DESCRIBE_CLASS(Burst, (WorldVisual), (), (),
                         (_sprites, _playAtOnce, _loop, _calm, _duration, _count, _rate, _area, _direction,
                          _spread, _speed, _gravity, _drag, _trail, _spin, _life, _size, _sizes, _colors))

    std::vector<Spark> _flying;  // the oldest first
    bool _throwing = false;
    float _time = 0;    // since the round began
    float _waited = 0;  // since the last step
    float _due = 0;     // the part of the next one that is already due
    Vector3 _last;      // the object's place in the last frame
};

}  // namespace engine
