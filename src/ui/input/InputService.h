#pragma once

#include <limits>
#include <string>
#include <vector>

#include "core/services/InitializableService.h"
#include "engine/base/Map.h"
#include "ui/input/InputMode.h"
#include "ui/input/ObjectCallbacks.h"

namespace game {

/// Makes gestures of what the finger does: clicks, double clicks, drags, zooming, selecting. The things under
/// the finger are told, and whoever subscribes here. Places are on the screen, in canvas units.
///
/// What counts, and through which camera the world is seen, is up to the current `InputMode`. Input is off
/// until somebody allows it, and a mode must be current before that. What lies under the interface of the
/// screen is out of reach: a touch is either for the one or for the other. Only markers over things let the
/// finger drag the world along.
class InputService : public InitializableService {
 public:
    Signal<Vector2> OnClick, OnDoubleClick, OnSelect;
    Signal<> OnSelectionChanged;  // `Selected` is another one now, or none
    Signal<Vector2> OnUIClick;    // on interface that lies over the world
    Signal<Vector2> OnDragStart, OnDrag, OnDragEnd;
    Signal<float> OnZoom;  // how much farther apart the fingers are than in the last frame
    Signal<const std::string& /*identifier*/> OnInputModeChanged;
    /// The camera has moved for this frame; what follows the world on the screen follows now.
    Signal<> OnCameraUpdated;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// From here on the mode's camera is on only while the mode is the current one.
    void RegisterInputMode(game::InputMode& mode);
    void DeRegisterInputMode(const std::string& identifier);
    /// Makes a registered mode the current one, or that which comes back after those that a `ScreenClaim`
    /// asks for. A drag ends before that.
    void ChangeInputMode(const std::string& identifier);
    /// None until the first change.
    game::InputMode* InputMode() const { return _inputMode.Get(); }

    /// One switch for all; who needs the world to rest for a while holds a `ScreenClaim`, which this does not
    /// end.
    void ActivateInput() { _isOn = true; }
    /// Ends a drag.
    void DeactivateInput();
    bool InputAllowed() const;

    void ForceSelect(ISelectable& selectable);
    void ForceDeselect();
    ISelectable* Selected() const { return _selected.Get(); }

    Vector2 MousePosition() const;
    /// Where the finger took hold of the world: where it came down, or where it left a button.
    Vector2 HoldPosition() const { return _holdPosition; }
    bool Dragging() const { return _dragging; }
    /// From the moment two fingers zoom until all are lifted.
    bool Zooming() const { return _zooming; }
    /// The finger has gone farther from where it came down than one that taps.
    bool HasSlid() const;
    /// The world still moves on from a flick, and the next touch stops it.
    bool WorldRunsOn() const;
    /// How long the finger has been down.
    float PressDuration() const { return _pressDuration; }

    void EveryFrame() override;
    void LateInFrame() override;
    void AppQuitting() override { EndDrag(); }  // while all that it touches is still there

 private:
    BOOST_DESCRIBE_CLASS(InputService, (InitializableService), (), (), ())

    const InputSettings& Settings() const { return _inputMode->Settings(); }
    bool IsUnderInterface(Vector2 place) const;
    bool CanMoveWorld() const;
    SceneObject* ThingAt(Vector2 place) const;

    void Press(Vector2 place);
    void Hold();
    void Release();
    void Tap();
    void Drag();
    void EndDrag();
    void StopGestures();
    void Deselect();
    void FollowMode();

    Map<std::string, Ref<game::InputMode>> _inputModes;
    Ref<game::InputMode> _inputMode;
    Ref<game::InputMode> _usualMode;  // while nobody's claim asks for another
    Ref<Camera> _camera;              // the current mode's, which is on
    bool _isOn = false;

    // This frame
    bool _underInterface = false, _blocked = false;
    Ref<SceneObject> _thing;  // under the finger

    // This touch
    Vector2 _pressPosition, _holdPosition;
    float _pressDuration = 0;
    Ref<SceneObject> _pressedThing;
    std::vector<Ref<IDragable>> _dragged;
    bool _holdsWorld = false, _stopsWorld = false, _dragging = false, _hasDragged = false, _zooming = false;
    bool _hasTwo = false;  // fingers, where two may zoom

    // The last one
    float _sinceTap = std::numeric_limits<float>::infinity();
    Ref<SceneObject> _tappedThing;

    Ref<ISelectable> _selected;
};

}  // namespace game
