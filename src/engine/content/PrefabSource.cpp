#include "engine/content/PrefabSource.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Contains.h"
#include "engine/describe/TypeTable.h"

namespace engine {

namespace json = boost::json;

namespace {

std::string_view NameOf(const json::value& node) {
    auto* name = node.is_object() ? node.get_object().if_contains("name") : nullptr;
    return name && name->is_string() ? std::string_view(name->get_string().data(), name->get_string().size())
                                     : std::string_view();
}

json::array* ChildrenOf(json::object& node) {
    auto* children = node.if_contains("children");
    return children && children->is_array() ? &children->get_array() : nullptr;
}

/// The list that holds the nearest object of this name below the node, and its place there.
std::pair<json::array*, std::size_t> FindBelow(json::object& node, std::string_view name) {
    std::vector<json::object*> level{&node}, next;
    while (!level.empty() && !name.empty()) {
        for (json::object* object : level) {
            json::array* children = ChildrenOf(*object);
            for (std::size_t i = 0; children && i < children->size(); ++i) {
                if (NameOf((*children)[i]) == name) return {children, i};
                next.push_back(&(*children)[i].as_object());
            }
        }
        level.swap(next);
        next.clear();
    }
    return {nullptr, 0};
}

bool IsComponent(std::string_view key) {
    return !key.empty() && ((key[0] >= 'A' && key[0] <= 'Z') || key.find("::") != key.npos);
}

bool DerivesFrom(const TypeTable& type, const std::type_info& base) {
    return std::ranges::any_of(type.Bases, [&](auto& direct) {
        return *direct.Type().Type == base || DerivesFrom(direct.Type(), base);
    });
}

/// A component takes the place of one that its class derives from, along with its members: a page with
/// something to do, say, that of the plain page which the prefab below has.
void TakePlace(json::object& node, std::string_view component) {
    auto* type = RegisteredType::Find(component);
    if (!type) return;
    auto isReplaced = [&](auto& entry) {
        const std::string_view key(entry.key().data(), entry.key().size());
        auto* present = IsComponent(key) ? RegisteredType::Find(key) : nullptr;
        return present && DerivesFrom(type->Table(), *present->Type);
    };
    auto replaced = std::find_if(node.begin(), node.end(), isReplaced);
    if (replaced == node.end()) return;
    json::value members = std::move(replaced->value());
    node.stable_erase(replaced);
    node[component] = std::move(members);
}

void Remove(json::object& node, const json::value& names) {
    if (!names.is_array()) throw std::runtime_error("\"remove\" needs a list of names");
    for (auto& name : names.get_array()) {
        auto [siblings, place] =
            FindBelow(node, name.is_string() ? std::string_view(name.get_string().c_str()) : "");
        if (!siblings) throw std::runtime_error("there is nothing to remove called " + json::serialize(name));
        siblings->erase(siblings->begin() + place);
    }
}

/// A component keeps the members that aren't changed; any other setting is replaced as a whole.
void Set(json::object& node, std::string_view key, const json::value& value) {
    if (IsComponent(key) && !node.contains(key)) TakePlace(node, key);
    json::value* present = node.if_contains(key);
    if (!present || !IsComponent(key) || !present->is_object() || !value.is_object()) {
        node[key] = value;
        return;
    }
    for (auto& [member, setting] : value.get_object()) present->get_object()[member] = setting;
}

}  // namespace

json::object PrefabSource::Complete(const json::value& node) {
    if (!node.is_object()) throw std::runtime_error("an object is written in braces");
    json::object complete;
    if (auto* prefab = node.get_object().if_contains("prefab")) {
        if (!prefab->is_string()) throw std::runtime_error("\"prefab\" needs the name of one");
        complete = FromPrefab({prefab->get_string().data(), prefab->get_string().size()});
    }
    Change(complete, node.get_object());
    return complete;
}

json::object PrefabSource::FromPrefab(std::string_view name) {
    std::string chain;
    for (auto& other : _underway) chain += other + " -> ";
    if (Contains(_underway, name)) {
        throw std::runtime_error("a prefab builds on itself: " + chain + std::string(name));
    }
    const json::value* source = _find(name);
    if (!source) throw std::runtime_error("there is no prefab \"" + std::string(name) + "\"");
    _underway.emplace_back(name);
    json::object complete = Complete(*source);
    _underway.pop_back();
    return complete;
}

void PrefabSource::Change(json::object& target, const json::object& changes) {
    if (auto* removed = changes.if_contains("remove")) Remove(target, *removed);
    for (auto& [key, value] : changes) {
        if (key != "remove" && key != "prefab" && key != "children")
            Set(target, {key.data(), key.size()}, value);
    }
    auto* children = changes.if_contains("children");
    if (!children) return;
    if (!children->is_array()) throw std::runtime_error("\"children\" needs a list");
    const std::size_t ownBefore = ChildrenOf(target) ? ChildrenOf(target)->size() : 0;
    json::array added;
    for (auto& child : children->get_array()) {
        auto [siblings, place] =
            ownBefore ? FindBelow(target, NameOf(child)) : std::pair<json::array*, std::size_t>();
        if (siblings && !child.as_object().contains("prefab")) {
            Change((*siblings)[place].as_object(), child.get_object());
        } else {
            added.push_back(Complete(child));
        }
    }
    if (!ChildrenOf(target)) target["children"] = json::array();
    for (auto& child : added) ChildrenOf(target)->push_back(std::move(child));
}

}  // namespace engine
