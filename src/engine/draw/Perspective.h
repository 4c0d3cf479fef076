#pragma once

#include <array>
#include <vector>

#include "engine/base/Vector.h"

namespace engine {

/// How a camera sees that looks ahead over the ground: from behind and above its object, and farther things
/// smaller. The ground may lead aside and sink away before it, so that a way bends and comes over a hill.
/// Points count from the camera's object, x to the right, y up and z ahead. Those on the screen, and sizes
/// there, are in canvas units.
///
///     "Camera": { "direction": "Ahead", "perspective": { "Turn": 17, "Bend": 1.8, "Sink": 1.2 } }
///
/// Things stand there as they do in the park, and a component draws the ground with `Drawing::Ground`. The
/// sky is another camera's, of a lower depth. `./play WayAhead` shows it all.
struct Perspective {
    float Turn = 0;              // degrees by which the eye looks past z, to the right
    float Distance = 14;         // from the eye to the object, in the direction in which it looks
    float Height = 11;           // of the eye above the object
    float Size = 1600;           // on the screen, of what is one unit large and one away from the eye
    Vector2 Horizon{540, 1842};  // the place on the screen at which the eye looks
    float Bend = 0, Sink = 0;    // how far the ground leads to the right, and down: times z * z / 1000
    float Fall = 0;              // how much farther down it lies for each unit behind the hill
    bool operator==(const Perspective&) const = default;

    /// Nearer than this to the eye nothing is seen.
    static constexpr float Nearest = 1;

    /// How far ahead the ground is highest on the screen. It hides what lies beyond.
    float Hill() const;

    /// The point as the eye sees it: to the right, up, and away from it. What is straight in the world is
    /// so here.
    Vector3 FromEye(Vector3 point) const;
    /// Where that shows on the screen.
    Vector2 OnScreen(Vector3 fromEye) const;

    /// The point under a place on the screen that lies so far ahead.
    Vector3 PointAhead(Vector2 screen, float z) const;
    /// The point of the ground there. Above the hill it is the hill's.
    Vector3 GroundUnder(Vector2 screen) const;

    /// The corners on the screen of what can be seen of a piece of ground, in the order of its own. What lies
    /// behind the eye, or many screens away, is cut off so that neighbours still meet. None when nothing is
    /// left.
    void Outline(const std::array<Vector3, 4>& points, std::vector<Vector2>& corners) const;
};

}  // namespace engine
