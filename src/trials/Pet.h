#pragma once

#include "engine/scene/Component.h"
#include "ui/input/ObjectCallbacks.h"

namespace engine {
class Burst;
}

namespace game {

/// Brings an animal of the park to life, as a child of it: it hops when it is tapped, lets itself be carried,
/// stands in the light while it is selected, and dances for two quick taps or when one comes back to it.
class Pet : public Component,
            public virtual IClickable,
            public virtual IDoubleClickable,
            public virtual IDragable,
            public virtual ISelectable {
 public:
    void Created() override;
    void Click() override;
    void DoubleClick() override;
    void StartDrag() override;
    void Drag() override;
    void EndDrag() override;
    void Select() override;
    void Deselect() override;

 private:
    void Dance();
    SceneObject& Animal() const { return *Object().Parent(); }
    SceneObject& Picture() const { return *Ref<SceneObject>(Animal().Find("picture")); }

    Ref<Burst> _hearts;
    Ref<SceneObject> _light;
    BOOST_DESCRIBE_CLASS(Pet, (Component), (), (), (_hearts, _light))

    Vector3 _grip;  // from the finger to the animal
};

}  // namespace game
