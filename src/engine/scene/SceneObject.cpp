#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <stdexcept>

#include "engine/scene/Area.h"
#include "engine/scene/Component.h"
#include "engine/scene/TreeMaker.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

float Divided(float value, float by) { return by == 0 ? 0 : value / by; }

Vector3 TurnedFlat(Vector3 v, float degrees) { return Vector3(Turned(v.xy(), degrees), v.z); }

}  // namespace

SceneObject::SceneObject(std::string name) : _name(std::move(name)) {}
SceneObject::~SceneObject() = default;

/// Throws when the object is being destroyed, alone or with one above it.
void SceneObject::MustStayOpen() const {
    for (auto* object = this; object; object = object->_parent) {
        if (object->_ending) throw std::logic_error("It is being destroyed, too late to change it: " + _name);
    }
}

void SceneObject::SetParent(SceneObject& parent, bool keepPlace) {
    if (&parent == _parent) return;
    MustStayOpen();
    parent.MustStayOpen();
    for (SceneObject* above = &parent; above; above = above->_parent) {
        if (above == this) throw std::logic_error("An object cannot be put below itself: " + _name);
    }
    Placement before = Place();
    parent.Attach(Detach());
    if (!keepPlace) return;
    const Placement& above = parent.Place();
    SetPosition(before.Position);
    SetLocalRotation(before.Rotation - above.Rotation);
    SetLocalScale({Divided(before.Scale.x, above.Scale.x), Divided(before.Scale.y, above.Scale.y),
                   Divided(before.Scale.z, above.Scale.z)});
}

SceneObject* SceneObject::Find(std::string_view nameOrPath) const {
    std::size_t slash = nameOrPath.find('/');
    std::string_view name = nameOrPath.substr(0, slash);
    std::vector<const SceneObject*> level{this}, next;
    while (!level.empty()) {
        for (auto* object : level) {
            for (auto& child : object->_children) {
                if (child->_name != name) {
                    next.push_back(child.get());
                } else if (slash == std::string_view::npos) {
                    return child.get();
                } else if (auto* found = child->Find(nameOrPath.substr(slash + 1))) {
                    return found;
                }
            }
        }
        level.swap(next);
        next.clear();
    }
    return nullptr;
}

std::size_t SceneObject::SiblingIndex() const {
    if (!_parent) return 0;
    auto& siblings = _parent->_children;
    return std::find_if(siblings.begin(), siblings.end(), [&](auto& child) { return child.get() == this; }) -
           siblings.begin();
}

void SceneObject::SetSiblingIndex(std::size_t index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    auto from = siblings.begin() + SiblingIndex();
    auto to = siblings.begin() + std::min(index, siblings.size() - 1);
    if (from < to) std::rotate(from, from + 1, to + 1);
    if (to < from) std::rotate(to, from, from + 1);
    if (_world) _world->Changed();
}

void SceneObject::SetActive(bool active) {
    if (_active == active) return;
    _active = active;
    UpdateActive();
}

void SceneObject::UpdateActive() {
    struct Spread {
        static bool To(SceneObject& object, bool active) {
            active = active && object._active && !object._ending;
            if (object._activeInHierarchy == active) return false;
            object._activeInHierarchy = active;
            for (auto& child : object._children) To(*child, active);
            return true;
        }
    };
    bool active = _world && (!_parent || _parent->_activeInHierarchy);
    if (Spread::To(*this, active)) _world->Sync(*this);
}

void SceneObject::SetLocalPosition(Vector3 position) {
    if (position == _position) return;
    if (_area) _area->FollowMove(position.xy() - _position.xy());
    _position = position;
    Moved();
}

void SceneObject::SetLocalRotation(float degrees) {
    if (degrees == _rotation) return;
    _rotation = degrees;
    Moved();
}

void SceneObject::SetLocalScale(Vector3 scale) {
    if (scale == _scale) return;
    _scale = scale;
    Moved();
}

void SceneObject::SetPosition(Vector3 position) {
    SetLocalPosition(_parent ? _parent->ToLocal(position) : position);
}

Vector3 SceneObject::ToWorld(Vector3 local) const {
    const Placement& place = Place();
    return place.Position + TurnedFlat(local * place.Scale, place.Rotation);
}

Vector3 SceneObject::ToLocal(Vector3 world) const {
    const Placement& place = Place();
    Vector3 offset = TurnedFlat(world - place.Position, -place.Rotation);
    return {Divided(offset.x, place.Scale.x), Divided(offset.y, place.Scale.y),
            Divided(offset.z, place.Scale.z)};
}

const SceneObject::Placement& SceneObject::Place() const {
    if (_placeKnown) return _place;
    _placeKnown = true;
    _place = {_position, _rotation, _scale};
    if (_parent) {
        const Placement& above = _parent->Place();
        // A mirrored parent turns its children the other way.
        float sense = above.Scale.x * above.Scale.y < 0 ? -1 : 1;
        _place = {_parent->ToWorld(_position), above.Rotation + sense * _rotation, above.Scale * _scale};
    }
    return _place;
}

void SceneObject::Moved() {
    if (_world) _world->Changed();
    if (!_placeKnown) return;  // then nobody below knows its place either
    _placeKnown = false;
    for (auto& child : _children) child->Moved();
}

void SceneObject::Attach(std::unique_ptr<SceneObject> child) {
    MustStayOpen();
    SceneObject& added = *child;
    added._parent = this;
    _children.push_back(std::move(child));
    added.Moved();
    if (added._world != _world) added.EnterWorld(_world);
    added.RefreshAreas();
    added.UpdateActive();
}

void SceneObject::RefreshAreas() {
    if (_area) return _area->Refresh();  // which goes on below it
    for (auto& child : _children) child->RefreshAreas();
}

/// Takes it off its parent. Whoever gets it decides whether it lives on.
std::unique_ptr<SceneObject> SceneObject::Detach() {
    auto& siblings = _parent->_children;
    auto place = siblings.begin() + SiblingIndex();
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    _parent = nullptr;
    return self;
}

void SceneObject::EnterWorld(engine::World* world) {
    _world = world;
    for (auto& child : _children) child->EnterWorld(world);
}

Component& SceneObject::AddComponent(std::unique_ptr<Component> component) {
    MustStayOpen();
    Component& added = TreeMaker::AddTo(*this, std::move(component));
    if (_area == &added) {
        _area->FollowMove(_position.xy());  // the object stays where it is
        _area->Refresh();
    }
    if (_activeInHierarchy) {
        _world->Create(added);
        _world->SyncPart(added);
    }
    return added;
}

void SceneObject::Remove(Component& component) {
    if (_area == &component) _area = nullptr;
    std::erase_if(_components, [&](auto& owned) { return owned.get() == &component; });
}

SceneObject& SceneObject::AddChild(std::string name) {
    auto child = std::make_unique<SceneObject>(std::move(name));
    SceneObject& added = *child;
    Attach(std::move(child));
    return added;
}

void SceneObject::Destroy() {
    if (!_world) throw std::logic_error("Part of a prefab cannot be destroyed: " + _name);
    if (!std::exchange(_destroying, true)) _world->_objectsToDestroy.emplace_back(this);
}

void SceneObject::DestroyChildren() {
    for (std::size_t i = _children.size(); i-- > 0;) _children[i]->Destroy();
}

}  // namespace engine
