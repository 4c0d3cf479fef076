#pragma once

#include <boost/describe/class.hpp>

#include "engine/base/Finally.h"
#include "engine/base/Log.h"
#include "engine/base/Signal.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Drawing;

/// Whether touches get to the things below an object, and whether those may answer.
struct TouchReach {
    bool Open = true, Interactable = true;
};

/// A piece of behaviour on a scene object. Derive from it, list the members that content fills with
/// `BOOST_DESCRIBE_CLASS`, and put `REGISTER(Class)` into the .cpp file; then prefabs and scenes can name it.
/// New files need no line in CMake. `Need<Button>()` is the button on its object, `Get<Button>()` one that
/// may be missing.
///
/// The layer tells it what happens, in this order; override what is of interest:
/// - `Created` once, when its object first becomes active. The whole scene or prefab exists then, and its
///   references are filled.
/// - `Activated` each time it begins to take part, `Deactivated` each time it stops.
/// - `Started` once, before its first frame; by then all others of its scene or prefab are created.
/// - `EveryFrame`, and after that, when everything has moved, `LateInFrame`. What comes in between begins with
///   the latter, before anybody sees it.
/// - `Destroyed` once, at the end of the frame in which somebody asked for it.
/// An exception that leaves one of these calls is logged and ends that call only.
class Component : public Owner {
 public:
    /// The scene object that it sits on.
    SceneObject& Object() const { return *_object; }
    const std::string& Name() const { return _object->Name(); }

    /// Its own switch; it takes part while this is on and its object is active.
    bool Enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool TakesPart() const { return _takesPart; }

    // Short forms of what is asked of the object most often.
    void SetActive(bool active) { _object->SetActive(active); }
    Vector3 Position() const { return _object->Position(); }
    template <class T>
    T* Get() const {
        return _object->Get<T>();
    }
    template <class T>
    T& Need() const {
        return _object->Need<T>();
    }

    /// Runs a routine until it ends, or until this component's object is deactivated or destroyed.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    /// Takes it off its object at the end of the frame.
    void Destroy();

    virtual void Created() {}
    virtual void Activated() {}
    virtual void Started() {}
    virtual void EveryFrame() { _everyFrame = false; }    // asked once, then known to have nothing to do
    virtual void LateInFrame() { _lateInFrame = false; }  // likewise
    virtual void Deactivated() {}
    virtual void Destroyed() {}

    /// Draws itself. `ShapeDrawing` comes before that, and changes how the object and all below it are drawn.
    virtual void Draw(Drawing&) const {}
    virtual void ShapeDrawing(Drawing&) const {}
    /// Whether a touch at this point of the world is meant for it, as for a button or a panel. `ShapeTouch`
    /// comes before that, and can take all below the object out of reach.
    virtual bool Covers(Vector3) const { return false; }
    virtual void ShapeTouch(TouchReach&, Vector3) const {}

    virtual void AppPaused(bool) {}
    virtual void AppFocused(bool) {}
    virtual void AppQuitting() {}

 private:
    friend class SceneObject;
    friend class World;
    friend class TreeMaker;
    BOOST_DESCRIBE_CLASS(Component, (), (), (), (_enabled))

    SceneObject* _object = nullptr;
    bool _enabled = true;
    bool _created = false, _started = false, _takesPart = false, _destroying = false, _ended = false;
    bool _everyFrame = true, _lateInFrame = true;
    std::size_t _place = 0;  // in the world's list, while it takes part
};

}  // namespace engine

#include "engine/scene/FindComponents.h"
