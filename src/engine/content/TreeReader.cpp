#include "engine/content/TreeReader.h"

#include <boost/json.hpp>

#include "engine/describe/Describe.h"
#include "engine/scene/TreeMaker.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace engine {

namespace json = boost::json;

std::unique_ptr<SceneObject> TreeReader::Read(const json::object& node, const std::string& place) {
    auto root = ReadNode(node, place);
    TreeMaker::PlaceAreas(*root);
    Follow(*root);
    return root;
}

void TreeReader::CheckComponents() {
    for (auto& part : _toCheck) _values.CheckComponent(*part.Type, part.Component, part.Place);
}

std::unique_ptr<SceneObject> TreeReader::ReadNode(const json::object& node, const std::string& place) {
    auto object = std::make_unique<SceneObject>();
    if (auto* name = node.if_contains("name"); name && name->is_string())
        object->SetName(name->get_string().c_str());
    for (auto& [key, value] : node) {
        std::string_view name(key.data(), key.size());
        if (RegisteredType::Find(name) || (name[0] >= 'A' && name[0] <= 'Z')) {
            ReadComponent(*object, name, value, place + ": " + std::string(name));
        } else {
            ReadOwn(*object, name, value, place + ": " + std::string(name));
        }
    }
    if (!object->Area() && (object->Get<Image>() || object->Get<Text>())) {
        _problems.push_back(
            place +
            ": it has no Area to be seen in; if it is to change a part of the prefab, its name is wrong");
    }
    if (auto* children = node.if_contains("children")) {
        for (auto& child : children->as_array()) {
            auto* name = child.as_object().if_contains("name");
            std::string childName = name && name->is_string() ? name->get_string().c_str() : "?";
            TreeMaker::AddTo(*object, ReadNode(child.as_object(), place + "/" + childName));
        }
    }
    return object;
}

void TreeReader::ReadOwn(SceneObject& object, std::string_view key, const json::value& value,
                         const std::string& place) {
    if (key == "name" || key == "children" || key == "labels") return;
    if (key == "active") {
        bool active = true;
        _values.Read(value, TableOf<bool>(), &active, place);
        TreeMaker::SetActive(object, active);
    } else if (key == "layer") {
        _values.Read(value, TableOf<int>(), &object.Layer, place);
    } else if (key == "tag") {
        _values.Read(value, TableOf<std::string>(), &object.Tag, place);
    } else if (key == "position") {
        std::vector<float> parts;
        _values.Read(value, TableOf<std::vector<float>>(), &parts, place);
        parts.resize(3);
        object.SetLocalPosition({parts[0], parts[1], parts[2]});
    } else if (key == "rotation") {
        float degrees = 0;
        _values.Read(value, TableOf<float>(), &degrees, place);
        object.SetLocalRotation(degrees);
    } else if (key == "scale") {
        if (value.is_array()) {
            Vector2 scale{1, 1};
            _values.Read(value, TableOf<Vector2>(), &scale, place);
            object.SetLocalScale({scale.x, scale.y, 1});
        } else {
            float scale = 1;
            _values.Read(value, TableOf<float>(), &scale, place);
            object.SetLocalScale(scale);
        }
    } else {
        _problems.push_back(place +
                            ": an object has no such property; components begin with a capital letter");
    }
}

void TreeReader::ReadComponent(SceneObject& object, std::string_view name, const json::value& value,
                               const std::string& place) {
    const RegisteredType* type = RegisteredType::Find(name);
    if (!type || !type->MakeComponent)
        return void(_problems.push_back(place + ": there is no such component"));
    Component& component = TreeMaker::AddTo(object, type->MakeComponent());
    void* whole = dynamic_cast<void*>(&component);
    const std::size_t toldBefore = _problems.size();
    _values.ReadComponent(value, type->Table(), whole, place);
    if (type->Table().CheckContent && _problems.size() == toldBefore)
        _toCheck.push_back({&type->Table(), whole, place});
    _owners.resize(_values.OpenReferences.size(), &object);
}

void TreeReader::Follow(const SceneObject& root) {
    for (std::size_t i = 0; i < _owners.size(); ++i) {
        auto& open = _values.OpenReferences[i];
        SceneObject* target = open.Name == "." ? _owners[i] : _owners[i]->Find(open.Name);
        if (!target && open.Given)
            target = open.Name == root.Name() ? const_cast<SceneObject*>(&root) : root.Find(open.Name);
        if (target && open.Type->PointAt(open.Reference, *target)) continue;
        if (!open.Given && open.Type->MayBeOpen) continue;
        std::string name = open.Given ? "\"" + open.Name + "\"" : "child of this name";
        _problems.push_back(open.Place + (target ? ": the " + name + " has no component of the kind"
                                                 : ": there is no " + name));
    }
    _values.OpenReferences.clear();
    _owners.clear();
}

}  // namespace engine
