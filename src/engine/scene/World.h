#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Routines;

/// The tree of everything that runs, and the order in which its components are told what happens. Each loaded
/// scene is an object below the root. Owned by the application, whose frame calls the functions here one
/// after another.
class World {
 public:
    explicit World(Routines& routines);
    ~World();

    SceneObject& Root() { return *_root; }

    void StartAndUpdate();
    void UpdateLate();
    /// Carries out the destructions that were asked for in this frame.
    void DestroyAsked();
    /// Ends everything, while what it may still call for is there.
    void DestroyAll();
    void TellPaused(bool paused);
    void TellFocused(bool focused);
    void TellQuitting();

    /// Grows with everything that may change the picture, so that a still one need not be put together anew.
    std::uint64_t Changes() const { return _changes; }
    void Changed() { ++_changes; }

    Routines& AllRoutines() { return _routines; }

 private:
    friend class SceneObject;
    friend class Component;

    template <class Call>
    void TellAll(const Call& call);
    void StartNew();
    void Sync(SceneObject& subtree);
    void Create(Component& component);
    void SyncPart(Component& component);
    void DestroyNow(SceneObject& object);
    void DestroyNow(Component& component);

    Routines& _routines;
    std::unique_ptr<SceneObject> _root;
    std::vector<Component*> _parts;  // those that take part, in the order in which they began to
    bool _someToStart = false, _gaps = false;
    std::vector<Ref<SceneObject>> _objectsToDestroy;
    std::vector<Ref<Component>> _componentsToDestroy;
    std::uint64_t _changes = 0;
};

}  // namespace engine
