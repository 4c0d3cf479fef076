#pragma once

#include <optional>

#include "park/camera/CameraSpan.h"
#include "ui/input/CameraBrain.h"

namespace engine {
class Camera;
}

namespace game {

/// Leads the camera of the park. The player drags the ground, which stays under the finger and glides on when
/// it is let go, and zooms around the fingers. Others have the camera fly to a place that matters.
///
/// It sits on an object of its own: `InputService` switches off that of the camera while the park isn't seen,
/// and a flight would end with it.
class BeautifyCamera : public CameraBrain {
 public:
    static Ref<BeautifyCamera> Instance;

    /// It flies. Until it has arrived, the world takes no touches.
    bool CameraMoving() const { return _flight.Running(); }
    /// For whoever must show the player a place whatever is going on: `co_await camera->Flight();` first.
    const RoutineHandle& Flight() const { return _flight; }
    /// Looks at a place of the ground. Ignored while it flies. With `offset` it looks a little past the
    /// place, which brings what stands there into the middle. A flight takes so many seconds; when they are
    /// more than 1 with the multiplier, it arrives earlier and rests.
    void MoveTo(Vector3 position, bool immediate, float seconds, float multiplier, bool offset);
    /// Flies to a place that somebody shows to the player: from so far away, or with 0 as they last had it.
    /// What lies `below` it by so much is in the middle then; this is measured at the usual zoom. It takes
    /// the place of any other flight, and the player's zoom comes back with `EndFrame`, or when the camera
    /// goes elsewhere.
    void Frame(Vector3 place, Vector3 below, float zoom);
    void EndFrame();
    /// To where one enters the biome that is loaded.
    void MoveToBiomeCameraPosition(bool immediate);
    /// The place of the ground that it looks at.
    Vector3 LooksAt() const;
    /// Exactly there, whatever the bounds are.
    void SetPosition(Vector3 position);

    /// How far away the ground is.
    float Zoom() const { return _zoom; }
    void SetZoom(float zoom);
    void ResetZoom() { SetZoom(_defaultZoom); }

    void Created() override;
    void ManualUpdate() override;
    bool RunsOn() const override;
    void CheckContent() const;

 private:
    /// What one finger holds, or two between them.
    struct Grip {
        std::size_t Fingers = 0;
        Vector2 Start;  // on the screen
        Vector3 Ground, Camera;
        CameraSpan AlongX, AlongZ;
    };

    struct Framing {
        Vector3 Place, Below;
        float PlayersZoom = 0;
    };

    Routine Lead(Vector3 to, float seconds, float multiplier);
    Routine Fly(Vector3 to, float zoom, float seconds, float multiplier);
    void FlyToFrame(const Framing& framing, float zoom);
    void EnterBiome();
    bool IsCurrent() const;
    void RestWhileElsewhere();
    void StandStill();
    void Rest();
    void ZoomBy(float fingersApart);
    void FollowZoom();
    void ShowZoom(float zoom);

    Vector2 Finger() const;
    bool Pulls() const;
    void TakeHold(std::size_t fingers);
    void Follow();
    void LetGo();
    void Glide();

    Ref<engine::Camera> _camera;
    Vector3 _moveToOffset;
    float _dragSpeed = 1;                 // cells for each one that a finger goes; with 1 it keeps the ground
    float _dampingPressThreshold = 0.1f;  // seconds; a shorter touch lets nothing glide
    float _dampingSpeed = 1;              // how fast it begins to glide, as a share of the finger's speed
    float _dampingDuration = 0.32f;       // seconds until a third of that speed is left
    float _zoomSpeed = 0.05f;             // cells for each canvas unit that fingers go apart
    float _minZoom = 25, _defaultZoom = 25, _maxZoom = 50;
    BOOST_DESCRIBE_CLASS(BeautifyCamera, (CameraBrain), (), (),
                         (_camera, _moveToOffset, _dragSpeed, _dampingPressThreshold, _dampingSpeed,
                          _dampingDuration, _zoomSpeed, _minZoom, _defaultZoom, _maxZoom))

    float _zoom = 0, _wantedZoom = 0;
    float _sizePerZoom = 0;
    RoutineHandle _flight;
    std::optional<Framing> _framing;
    Grip _grip;
    Vector3 _speed;  // cells a second
    bool _gliding = false;
};

}  // namespace game
