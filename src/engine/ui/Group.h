#pragma once

#include "engine/motion/IFading.h"
#include "engine/scene/Component.h"

namespace engine {

/// Fades everything below its object as one, and switches whether it can be touched. What groups above say
/// holds as well: alphas multiply, and whoever is out of reach stays so.
class Group : public Component, public virtual IFading {
 public:
    float Alpha() const override { return _alpha; }
    void SetAlpha(float alpha) override;
    /// Whether buttons below it answer. They keep their look: input is often off for a moment only.
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    /// Whether things below it stop touches; else these go on to what lies behind.
    void SetBlocksPointer(bool blocks) { _blocksPointer = blocks; }

    void ShapeDrawing(Drawing& drawing) const override;
    void ShapeTouch(TouchReach& reach, Vector3 point) const override;

 private:
    float _alpha = 1;
    bool _interactable = true, _blocksPointer = true;
    BOOST_DESCRIBE_CLASS(Group, (Component), (), (), (_alpha, _interactable, _blocksPointer))
};

}  // namespace engine
