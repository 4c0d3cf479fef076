#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/OngoingTaps.h"
#include "engine/ui/Touches.h"

namespace engine {

class Canvas;
class Pointer;
class Stage;

/// Brings touches to the interface: finds what lies under the finger, and tells buttons, sliders, lists and
/// text fields. A tap that was meant for something else, as `OngoingTaps` tells, presses nothing. Owned by
/// the application, which runs it before all components.
class Interface {
 public:
    explicit Interface(const Stage& stage) : _stage(stage) {}

    struct Hit {
        SceneObject* Object;
        const engine::Canvas* Canvas;
        bool Interactable;
    };
    /// What a touch at that place of the screen would meet, topmost first.
    std::vector<Hit> HitsAt(Vector2 screen) const;

    void EveryFrame(const Pointer& pointer);

    /// The button does something else from now on: taps that go on, or are under way, aren't meant for that.
    void TakeForNew(const IPressable& button);

    /// Goes on with what the player has been writing in, as after a tap on the button that sends it.
    void TypeInto(const Ref<ITypeTarget>& target);

 private:
    bool StopsSomething() const;
    void Press(const Touch& touch, const Ref<SceneObject>& meant);
    void Move(const Touch& touch);
    void Release(const Touch& touch);
    Touch At(Vector2 screen) const;
    Life ThingAt(Vector2 screen) const;
    void Collect(const Canvas& canvas, Vector2 screen, std::vector<Hit>& hits) const;

    const Stage& _stage;
    Ref<SceneObject> _touched;  // the topmost thing where the finger went down
    Ref<IPressable> _pressed;
    Ref<IDragTarget> _dragged;
    Ref<ITypeTarget> _typing;
    Vector2 _start, _last;
    OngoingTaps _taps;
};

}  // namespace engine
