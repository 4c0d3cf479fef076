#include "engine/scene/World.h"

#include "engine/base/Guarded.h"
#include "engine/routine/Routines.h"

namespace engine {

World::World(Routines& routines) : _routines(routines), _root(std::make_unique<SceneObject>("World")) {
    _root->EnterWorld(this);
    _root->UpdateActive();
}

World::~World() { DestroyAll(); }

void World::DestroyAll() {
    _root->_ending = true;  // or something that comes back whenever it is destroyed would keep this going
    while (_root->ChildCount() > 0) DestroyNow(_root->Child(_root->ChildCount() - 1));
    _root->_ending = false;
}

void World::StartNew() {
    for (std::size_t i = 0; _someToStart && i < _parts.size(); ++i) {
        Component* part = _parts[i];
        if (!part || part->_started) continue;
        part->_started = true;
        Guarded(*part, [&] { part->Started(); });
    }
    _someToStart = false;
}

void World::StartAndUpdate() {
    StartNew();
    for (std::size_t i = 0, count = _parts.size(); i < count; ++i) {
        Component* part = _parts[i];
        if (part && part->_everyFrame && part->_started) Guarded(*part, [&] { part->EveryFrame(); });
    }
}

/// Also those that have come since the updates, or come now: they are in the next picture.
void World::UpdateLate() {
    for (std::size_t i = 0; i < _parts.size(); ++i) {
        StartNew();
        Component* part = _parts[i];
        if (part && part->_lateInFrame && part->_started) Guarded(*part, [&] { part->LateInFrame(); });
    }
}

template <class Call>
void World::TellAll(const Call& call) {
    for (std::size_t i = 0, count = _parts.size(); i < count; ++i) {
        if (Component* part = _parts[i]) Guarded(*part, [&] { call(*part); });
    }
}
void World::TellPaused(bool paused) {
    TellAll([&](Component& part) { part.AppPaused(paused); });
}
void World::TellFocused(bool focused) {
    TellAll([&](Component& part) { part.AppFocused(focused); });
}
void World::TellQuitting() {
    TellAll([](Component& part) { part.AppQuitting(); });
}

void World::DestroyAsked() {
    // What is told that it ends may ask for more.
    for (std::size_t i = 0; i < _componentsToDestroy.size(); ++i) {
        if (Component* component = _componentsToDestroy[i].Get()) DestroyNow(*component);
    }
    _componentsToDestroy.clear();
    for (std::size_t i = 0; i < _objectsToDestroy.size(); ++i) {
        if (SceneObject* object = _objectsToDestroy[i].Get()) DestroyNow(*object);
    }
    _objectsToDestroy.clear();

    if (!std::exchange(_gaps, false)) return;
    std::erase(_parts, nullptr);
    for (std::size_t i = 0; i < _parts.size(); ++i) _parts[i]->_place = i;
}

/// Brings the components of a tree in line with whether their objects are active.
void World::Sync(SceneObject& subtree) {
    ++_changes;
    std::vector<Ref<Component>> components;
    subtree.Walk<Component>(true, [&](Component* component) {
        components.emplace_back(component);
        return false;
    });
    for (auto& component : components) {
        if (component) Create(*component);
    }
    for (auto& component : components) {
        if (component) SyncPart(*component);
    }
}

void World::Create(Component& component) {
    if (component._created || component._ended || !component._object->_activeInHierarchy) return;
    component._created = true;
    Guarded(component, [&] { component.Created(); });
}

void World::SyncPart(Component& component) {
    bool active = component._object->_activeInHierarchy;
    bool takesPart = active && component._enabled && component._created && !component._ended;
    if (takesPart != component._takesPart) {
        ++_changes;
        component._takesPart = takesPart;
        if (takesPart) {
            component._place = _parts.size();
            _parts.push_back(&component);
            _someToStart |= !component._started;
            Guarded(component, [&] { component.Activated(); });
        } else {
            _parts[component._place] = nullptr;
            _gaps = true;
            Guarded(component, [&] { component.Deactivated(); });
        }
    }
    if (!active) _routines.StopAll(component);
}

void World::DestroyNow(SceneObject& object) {
    object._ending = true;
    object.UpdateActive();
    auto components = object.AllInChildren<Component>(true);
    for (Component* component : components) {
        component->_ended = true;
        if (component->_created) Guarded(*component, [&] { component->Destroyed(); });
    }
    for (Component* component : components) _routines.ObjectGone(*component);
    // What ended there may have made others call for these again. Now nobody reaches them any more.
    for (Component* component : components) Life(component->LifeOf()).End();
    for (Component* component : components) _routines.ObjectGone(*component);
    ++_changes;
    if (object._parent) object.Detach();
}

void World::DestroyNow(Component& component) {
    component._ended = true;
    SyncPart(component);
    if (component._created) Guarded(component, [&] { component.Destroyed(); });
    _routines.ObjectGone(component);
    component._object->Remove(component);
}

}  // namespace engine
