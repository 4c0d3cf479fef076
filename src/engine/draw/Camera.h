#pragma once

#include <vector>

#include "engine/base/Rect.h"
#include "engine/draw/Perspective.h"
#include "engine/scene/Component.h"

namespace engine {

/// The virtual screen that all canvases and pointer positions are measured on, whatever the window's size is.
constexpr Vector2 ScreenSize{1080, 2340};
/// Beside it, as on a tablet, nobody sees what is there.
constexpr bool IsOnScreen(Vector2 place) { return Rect{0, 0, ScreenSize.x, ScreenSize.y}.Contains(place); }

/// An eye on the world. It looks along z, as on the board, down from the side, as on the park, whose ground
/// is x and z, or ahead over such ground, where farther things are smaller; pictures face it each way. Points
/// on the screen are in canvas units from its lower left corner.
class Camera : public Component {
 public:
    enum class Direction { Board, Park, Ahead };
    /// `World` shows what lies in the world, `Interface` shows the canvases, over it.
    enum class Subject { World, Interface };
    BOOST_DESCRIBE_NESTED_ENUM(Direction, Board, Park, Ahead)
    BOOST_DESCRIBE_NESTED_ENUM(Subject, World, Interface)

    /// Half the height of what it sees, in world units, unless it looks ahead.
    float OrthographicSize() const { return _orthographicSize; }
    void SetOrthographicSize(float size);
    /// How it sees when it looks ahead. It may change in each frame.
    const engine::Perspective& Perspective() const { return _perspective; }
    void SetPerspective(const engine::Perspective& perspective);
    Direction LooksAlong() const { return _direction; }
    /// Cameras draw one over another, the highest last.
    int Depth() const { return _depth; }
    Subject Shows() const { return _shows; }
    bool ShowsLayer(int layer) const;

    /// z: how far away it is. What lies behind the eye is far below the screen.
    Vector3 WorldToScreen(Vector3 point) const;
    /// The point under a place on the screen, in the plane through the world's origin that faces the camera.
    /// Ahead it is the upright one at the camera's object.
    Vector3 ScreenToWorld(Vector2 point) const;
    /// The point there of the upright plane across the world at z, such as beside a thing that a finger
    /// steers.
    Vector3 ScreenToWorld(Vector2 point, float z) const;
    /// The point of the ground (y = 0) under a place on the screen.
    Vector3 ScreenToGround(Vector2 point) const;
    float UnitsPerScreenUnit() const { return 2 * _orthographicSize / ScreenSize.y; }
    /// The same at a point of the world. Infinite behind the eye.
    float UnitsPerScreenUnit(Vector3 at) const;
    /// The corners on the screen of what can be seen of a piece of ground; none behind the eye.
    void Outline(std::array<Vector3, 4> points, std::vector<Vector2>& corners) const;
    /// How a way through the world looks on the screen: to the right and up, in world units.
    Vector2 OnView(Vector3 way) const { return OnView(_direction, way); }
    static Vector2 OnView(Direction direction, Vector3 way);
    /// How far away a thing is that stands there: nearer things cover farther ones. On the ground only the
    /// place counts, or whatever is lifted would come nearer.
    float DistanceOf(Vector3 point) const;
    /// Nothing there is seen or touched.
    bool IsBehind(Vector3 point) const;
    /// The ground covers what stands there.
    bool IsBeyondHill(Vector3 point) const;

    void Activated() override;
    void Deactivated() override;

 private:
    float _orthographicSize = 5;
    int _depth = 0;
    Direction _direction = Direction::Board;
    Subject _shows = Subject::World;
    std::vector<int> _layers;  // none: all
    engine::Perspective _perspective;
    BOOST_DESCRIBE_CLASS(Camera, (Component), (), (),
                         (_orthographicSize, _depth, _direction, _shows, _layers, _perspective))
};

}  // namespace engine
