// The searches of SceneObject; part of Component.h.
#pragma once

#include <stdexcept>

#include "engine/scene/Component.h"

namespace engine {

template <class T>
T* SceneObject::Get() const {
    for (auto& component : _components) {
        if (auto* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
}

template <class T>
T& SceneObject::Need() const {
    if (T* found = Get<T>()) return *found;
    throw std::logic_error(_name + " has no " + std::string(TypeName<T>()));
}

template <class T>
std::vector<T*> SceneObject::All() const {
    std::vector<T*> all;
    for (auto& component : _components) {
        if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    }
    return all;
}

template <class T>
T* SceneObject::GetInParents() const {
    for (auto* object = this; object; object = object->_parent) {
        if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
}

/// Visits in hierarchy order until `visit` answers true.
template <class T, class Visit>
bool SceneObject::Walk(bool inactiveToo, const Visit& visit) const {
    for (auto& component : _components) {
        if (auto* found = dynamic_cast<T*>(component.get()); found && visit(found)) return true;
    }
    for (auto& child : _children) {
        if ((inactiveToo || child->_active) && child->Walk<T>(inactiveToo, visit)) return true;
    }
    return false;
}

template <class T>
T* SceneObject::GetInChildren(bool inactiveToo) const {
    T* first = nullptr;
    Walk<T>(inactiveToo, [&](T* found) { return (first = found) != nullptr; });
    return first;
}

template <class T>
std::vector<T*> SceneObject::AllInChildren(bool inactiveToo) const {
    std::vector<T*> all;
    Walk<T>(inactiveToo, [&](T* found) {
        all.push_back(found);
        return false;
    });
    return all;
}

}  // namespace engine
