#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class PlayerController;

/// A flat box on the way that does something when the runner gets into it: an obstacle, a find, a surprise.
/// Whoever lays it tells the `TrackSection` that it lies in; the runner asks there. Nothing is looked up by
/// where things are in a frame, but along the way since the last one: in a slow one the runner covers more
/// than a log is thick.
class TriggerBox : public Component {
 public:
    /// What keeps finds away from its place, and how: see `TrackGenerator::FreeAround`.
    enum class Kind { Obstacle, CollectibleItem, Surprise };
    virtual Kind Is() const { return Kind::Surprise; }

    /// Half its width and half its length.
    Vector2 Half() const { return _size / 2; }
    /// Where its middle is at a moment of the run: across the way and along it.
    virtual Vector2 PlaceAt(double /*moment*/) const { return {Position().x, Position().z}; }

    /// The runner gets into it, and out again; always both, and never twice at a time.
    virtual void RunnerEntered(PlayerController& runner, double moment) = 0;
    virtual void RunnerLeft(PlayerController&) {}
    bool HoldsRunner = false;

 private:
    Vector2 _size{1, 1};  // across the way and along it
    BOOST_DESCRIBE_CLASS(TriggerBox, (Component), (), (), (_size))
};

/// Which part of a way lies within a box, in shares of it.
struct Passage {
    float In = 0, Out = 1;
};
/// None when the way passes by the box, whose middle is the origin.
std::optional<Passage> PassageThrough(Vector2 half, Vector2 from, Vector2 to);

}  // namespace game
