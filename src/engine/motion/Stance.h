#pragma once

#include <cstdint>
#include <vector>

#include "engine/motion/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;

/// Where an object rests while clips move it. Each player of clips adds its own movement to that, so a figure
/// can hop while a timeline leads it away. An object gets its stance when a clip first moves it. When other
/// code moves the object, it rests at its new place, and the clips go on around that.
class Stance : public Component {
 public:
    struct Placement {
        Vector3 Position;  // local, like the rest
        float Rotation = 0;
        Vector3 Scale{1, 1, 1};
        float CameraSize = 1;
    };

    static Stance& Of(SceneObject& object);

    /// Moves the object as the tracks have it at that time.
    void Pose(const Owner& player, const ClipTracks& tracks, float time);
    /// Makes it larger or smaller than all others have it: 1 as they do.
    void Swell(const Owner& player, Vector3 factor);
    /// Takes back how the player has moved it.
    void Rest(const Owner& player);

    const Placement& AtRest();
    /// Moves it with all that its clips do to it.
    void RestAt(Vector3 position, Vector3 scale);

 private:
    BOOST_DESCRIBE_CLASS(Stance, (Component), (), (), ())

    /// What a player adds; scale and camera size are factors.
    struct Share {
        Life Player;
        std::uint64_t Frame = 0;  // in which it was last posed
        Placement Change;

        bool AtWork() const;
    };

    Share& ShareOf(const Owner& player);
    void Follow();
    template <class T>
    void Follow(T Placement::*part, const T& now);
    Placement Together() const;

    void Move(Vector3 position);
    void Turn(float rotation);
    void Size(Vector3 scale);
    void SizeCamera(float size);

    Ref<Camera> _camera;
    Placement _rest, _shown;
    std::vector<Share> _shares;
};

}  // namespace engine
