#pragma once

#include "engine/scene/Component.h"
#include "ui/input/ObjectCallbacks.h"

namespace game {

/// Lets a thing of the board be selected.
class SelectComponent : public Component, public virtual ISelectable {
 public:
    Signal<bool /*selected*/> OnSelect;

    void Select() override { OnSelect.Raise(true); }
    void Deselect() override { OnSelect.Raise(false); }
    void ForceDeselect() { OnForceDeselect.Raise(*this); }

 private:
    BOOST_DESCRIBE_CLASS(SelectComponent, (Component), (), (), ())
};

}  // namespace game
