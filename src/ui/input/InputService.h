#pragma once

#include <string>

#include "core/services/InitializableService.h"
#include "ui/input/InputMode.h"
#include "ui/input/ObjectCallbacks.h"

namespace game {

/// Makes gestures of what the finger does: clicks, double clicks, drags, zooming, selecting. The things under
/// the finger are told, and whoever subscribes here. Places are on the screen, in canvas units.
///
/// What counts, and through which camera the world is seen, is up to the current `InputMode`. Input is off
/// until somebody allows it, and a mode must be current before that.
class InputService : public InitializableService {
 public:
    Signal<Vector2> OnClick, OnDoubleClick, OnSelect;
    Signal<Vector2> OnUIClick;  // on interface that lies over the world
    Signal<Vector2> OnDragStart, OnDrag, OnDragEnd;
    Signal<float> OnZoom;  // how much farther apart the fingers are than in the last frame
    Signal<const std::string& /*identifier*/> OnInputModeChanged;
    /// The camera has moved for this frame; what follows the world on the screen follows now.
    Signal<> OnCameraUpdated;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    void RegisterInputMode(game::InputMode& mode);
    void DeRegisterInputMode(const std::string& identifier);
    /// Makes a registered mode the current one.
    void ChangeInputMode(const std::string& identifier);
    /// None until the first change.
    game::InputMode* InputMode() const { return _inputMode.Get(); }

    void ActivateInput() { _inputAllowed = true; }
    void DeactivateInput() { _inputAllowed = false; }
    bool InputAllowed() const { return _inputAllowed; }

    void ForceSelect(ISelectable& selectable);
    void ForceDeselect();
    ISelectable* Selected() const { return _selected.Get(); }

    Vector2 MousePosition() const { return _mousePosition; }
    bool Dragging() const { return _dragging; }
    bool Zooming() const { return _zooming; }
    /// How long the finger has been down.
    float PressDuration() const { return _pressDuration; }

 private:
    BOOST_DESCRIBE_CLASS(InputService, (InitializableService), (), (), ())

    Ref<game::InputMode> _inputMode;
    Ref<ISelectable> _selected;
    Vector2 _mousePosition;
    bool _inputAllowed = false, _dragging = false, _zooming = false;
    float _pressDuration = 0;
};

}  // namespace game
