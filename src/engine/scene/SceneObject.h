#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Owner.h"
#include "engine/base/Vector.h"

namespace engine {

class Area;
class Component;
class World;

/// One thing in the world: a name, a place, children that move with it, and the components that make it what
/// it is. A parent owns its children. Prefabs are trees of the same objects that never run; `Instantiate`
/// copies them.
///
/// Files that look for components include Component.h.
///
/// Drawing is flat: an object turns about the axis that points at the viewer, and a child's place, turn and
/// scale follow its parent's.
class SceneObject final : public Owner {
 public:
    explicit SceneObject(std::string name = {});
    ~SceneObject() override;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    int Layer = 0;  // cameras and touches pick by it
    std::string Tag;

    // The tree
    SceneObject* Parent() const { return _parent; }
    /// With `keepPlace` it stays where it is in the world, else it takes the same place below the new parent.
    void SetParent(SceneObject& parent, bool keepPlace = true);
    std::size_t ChildCount() const { return _children.size(); }
    SceneObject& Child(std::size_t index) const { return *_children.at(index); }
    /// The nearest object below this one with that name ("title"), or with that path ("panel/title"), or
    /// none.
    SceneObject* Find(std::string_view nameOrPath) const;
    std::size_t SiblingIndex() const;
    /// Later siblings are drawn over earlier ones; an index beyond the last means the last.
    void SetSiblingIndex(std::size_t index);

    bool Active() const { return _active; }
    bool ActiveInHierarchy() const { return _activeInHierarchy; }
    void SetActive(bool active);

    // Where it is
    Vector3 LocalPosition() const { return _position; }
    void SetLocalPosition(Vector3 position);
    float LocalRotation() const { return _rotation; }  // degrees, counter-clockwise
    void SetLocalRotation(float degrees);
    Vector3 LocalScale() const { return _scale; }
    void SetLocalScale(Vector3 scale);
    void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }

    Vector3 Position() const { return Place().Position; }
    void SetPosition(Vector3 position);
    float Rotation() const { return Place().Rotation; }
    Vector3 Scale() const { return Place().Scale; }
    Vector3 ToWorld(Vector3 local) const;
    Vector3 ToLocal(Vector3 world) const;

    // Components, by class or interface; the first in hierarchy order, or none
    template <class T>
    T* Get() const;
    /// The same for one that must be there; throws when it is not.
    template <class T>
    T& Need() const;
    template <class T>
    std::vector<T*> All() const;
    template <class T>
    T* GetInParents() const;  // itself included, here and below
    template <class T>
    T* GetInChildren(bool inactiveToo = false) const;
    template <class T>
    std::vector<T*> AllInChildren(bool inactiveToo = false) const;
    std::span<const std::unique_ptr<Component>> Components() const { return _components; }

    template <class T>
    T& Add() {
        return static_cast<T&>(AddComponent(std::make_unique<T>()));
    }
    Component& AddComponent(std::unique_ptr<Component> component);
    /// A new, empty child.
    SceneObject& AddChild(std::string name);

    /// Destroys it, and all below it, at the end of the frame. While they are told of it, nothing can be
    /// added to them or taken away any more.
    void Destroy();
    void DestroyChildren();

    /// The interface rectangle, when it has one.
    engine::Area* Area() const { return _area; }
    /// The world that it runs in; none in prefabs.
    engine::World* World() const { return _world; }

 private:
    friend class World;
    friend class TreeMaker;
    friend class Area;
    friend class Component;

    struct Placement {
        Vector3 Position;
        float Rotation = 0;
        Vector3 Scale{1, 1, 1};
    };

    const Placement& Place() const;
    void Moved();
    void Attach(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> Detach();
    void Remove(Component& component);
    void MustStayOpen() const;
    void EnterWorld(engine::World* world);
    void UpdateActive();
    void RefreshAreas();
    template <class T, class Visit>
    bool Walk(bool inactiveToo, const Visit& visit) const;

    std::string _name;
    SceneObject* _parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    engine::World* _world = nullptr;
    engine::Area* _area = nullptr;
    bool _active = true, _activeInHierarchy = false, _destroying = false, _ending = false;

    Vector3 _position, _scale{1, 1, 1};
    float _rotation = 0;
    mutable Placement _place;
    mutable bool _placeKnown = false;
};

}  // namespace engine
