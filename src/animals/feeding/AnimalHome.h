#pragma once

#include "core/Engine.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game {

struct AnimalData;

/// Something at an animal's home that comes with a level of the animal, and may go with a later one, when
/// something better takes its place.
class HomePart : public Component {
 public:
    bool IsThereAt(std::int32_t level) const { return level >= _from && (_until == 0 || level <= _until); }

 private:
    std::int32_t _from = 1, _until = 0;  // 0: it stays
    BOOST_DESCRIBE_CLASS(HomePart, (Component), (), (), (_from, _until))
};

/// Where an animal lives, as its popup shows it. It begins as a bare meadow, and each level adds to it.
class AnimalHome : public Component {
 public:
    /// Its figure stands there from now on, in what the player has dressed it.
    Animator& MoveIn(const AnimalData& animal) const;
    /// It springs up from the ground, or sinks into it.
    Tween Rise() const;
    Tween Sink() const;
    void ShowLevel(std::int32_t level);
    /// The same, and what is new pops up.
    void GrowTo(std::int32_t level);
    /// Where food flies to.
    SceneObject& Mouth() const { return *_mouth; }

 private:
    Ref<SceneObject> _animal, _mouth;
    BOOST_DESCRIBE_CLASS(AnimalHome, (Component), (), (), (_animal, _mouth))
};

}  // namespace game
