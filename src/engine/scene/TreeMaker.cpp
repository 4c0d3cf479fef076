#include "engine/scene/TreeMaker.h"

#include <stdexcept>
#include <unordered_map>

#include "engine/base/ClassName.h"
#include "engine/describe/TypeTable.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"

namespace engine {
namespace {

using Copies = std::unordered_map<const Owner*, Owner*>;

void CopyMembers(const TypeTable& type, void* from, void* to) {
    for (auto& base : type.Bases) CopyMembers(base.Type(), base.At(from), base.At(to));
    for (auto& member : type.Members) member.Type().Copy(member.At(from), member.At(to));
}

/// Turns references to originals into references to their copies. Those to the outside stay.
void Redirect(const TypeTable& type, void* value, const Copies& copies) {
    switch (type.Form) {
        case TypeTable::Form::Reference: {
            auto copy = copies.find(type.Target(value));
            if (copy != copies.end()) type.Redirect(value, copy->second);
            return;
        }
        case TypeTable::Form::Record:
            ForEachMember(type, value, [&](auto& member, void* at) { Redirect(member.Type(), at, copies); });
            return;
        case TypeTable::Form::List:
        case TypeTable::Form::Map:
        case TypeTable::Form::Maybe:
            for (std::size_t i = 0, count = type.Count(value); i < count; ++i) {
                Redirect(type.Element(), type.ElementAt(value, i), copies);
            }
            return;
        default:
            return;
    }
}

}  // namespace

/// What one copying has made so far.
struct TreeMaker::Copying {
    Copies Made;
    std::vector<std::pair<const TypeTable*, Component*>> Components;
};

std::unique_ptr<SceneObject> TreeMaker::Copy(const SceneObject& original) {
    Copying copying;
    auto copy = CopyBranch(original, copying);
    for (auto [type, component] : copying.Components)
        Redirect(*type, dynamic_cast<void*>(component), copying.Made);
    return copy;
}

std::unique_ptr<SceneObject> TreeMaker::CopyBranch(const SceneObject& from, Copying& copying) {
    auto copy = std::make_unique<SceneObject>(from._name);
    copy->Layer = from.Layer;
    copy->Tag = from.Tag;
    copy->_active = from._active;
    copy->_position = from._position;
    copy->_rotation = from._rotation;
    copy->_scale = from._scale;
    copying.Made[&from] = copy.get();
    for (auto& component : from._components) {
        Component& source = *component;
        const RegisteredType* type = RegisteredType::Find(typeid(source));
        if (!type)
            throw std::logic_error(ClassName(source) + " lacks its REGISTER line, so it cannot be copied");
        Component& added = AddTo(*copy, type->MakeComponent());
        CopyMembers(type->Table(), dynamic_cast<void*>(&source), dynamic_cast<void*>(&added));
        copying.Made[&source] = &added;
        copying.Components.emplace_back(&type->Table(), &added);
    }
    for (auto& child : from._children) AddTo(*copy, CopyBranch(*child, copying));
    return copy;
}

Component& TreeMaker::AddTo(SceneObject& object, std::unique_ptr<Component> component) {
    component->_object = &object;
    if (auto* area = dynamic_cast<Area*>(component.get())) object._area = area;
    return *object._components.emplace_back(std::move(component));
}

SceneObject& TreeMaker::AddTo(SceneObject& parent, std::unique_ptr<SceneObject> child) {
    child->_parent = &parent;
    return *parent._children.emplace_back(std::move(child));
}

SceneObject& TreeMaker::Place(std::unique_ptr<SceneObject> tree, SceneObject& parent) {
    SceneObject& placed = *tree;
    parent.Attach(std::move(tree));
    return placed;
}

SceneObject& Instantiate(const SceneObject& original, SceneObject& parent) {
    return TreeMaker::Place(TreeMaker::Copy(original), parent);
}

}  // namespace engine
