#pragma once

#include <vector>

#include "engine/base/Shared.h"
#include "engine/motion/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

class Stance;
class Visual;
struct IFading;

/// A clip at work on an object and those below it. `Animation` and `Timeline` are its players: they say when,
/// this says how everything looks then.
class PosedClip {
 public:
    PosedClip() = default;
    /// The log says what the clip would move and the object lacks.
    PosedClip(SceneObject& object, Shared<const AnimationClip> clip);

    /// None for one that was made without.
    const Shared<const AnimationClip>& Clip() const { return _clip; }

    /// Shows one moment. What that activates may have the player start another clip here, which then stays.
    void Show(const Owner& player, float time);
    /// Puts back all that it has changed.
    void Undo(const Owner& player);

    /// Throws when the clip would move something that the object lacks.
    static void Check(const SceneObject& object, const AnimationClip& clip);

 private:
    /// What one of the clip's tracks changes, and how that was before.
    struct Part {
        const ClipTracks* Tracks;
        Ref<engine::Stance> Stance;
        Ref<IFading> Fading;
        Ref<engine::Visual> Visual;
        float Alpha;
        engine::Color Color;
        bool Active;
    };

    Shared<const AnimationClip> _clip;
    std::vector<Part> _parts;
};

}  // namespace engine
