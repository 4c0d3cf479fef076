#pragma once

#include <memory>
#include <string>

#include "engine/base/OrNone.h"
#include "engine/base/Owner.h"

namespace engine {

class SceneObject;

/// A prefab of the content: a tree of scene objects that never runs and is copied to make one that does. The
/// tree is made at the first use. Owned by the content.
class Prefab {
 public:
    virtual ~Prefab() = default;
    virtual const std::string& Name() const = 0;
    virtual const SceneObject& Tree() const = 0;
};

/// A prefab with a `T` at its root: what content calls a template. Its members can be read without an
/// instance: `prefab->ObjectType()`. Empty by default; using an empty one throws.
template <class T>
class Template {
 public:
    Template() = default;
    explicit Template(std::shared_ptr<const Prefab> prefab) : _prefab(std::move(prefab)) {}

    explicit operator bool() const { return _prefab != nullptr; }
    bool operator==(const Template&) const = default;
    const std::string& Name() const { return Prefab().Name(); }
    const T* operator->() const { return &**this; }
    const T& operator*() const {
        if constexpr (std::is_same_v<T, SceneObject>) {
            return Prefab().Tree();
        } else {
            if (T* found = Prefab().Tree().template Get<T>()) return *found;
            ThrowEmptyReference(TypeName<T>());
        }
    }
    const engine::Prefab& Prefab() const {
        if (!_prefab) ThrowEmptyReference(TypeName<T>());
        return *_prefab;
    }
    /// The same prefab, asked for another of its components.
    template <class U>
    Template<U> As() const {
        return Template<U>(_prefab);
    }

 private:
    std::shared_ptr<const engine::Prefab> _prefab;
};

}  // namespace engine
