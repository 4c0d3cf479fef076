#include "engine/describe/JsonReader.h"

#include <boost/json.hpp>
#include <cmath>
#include <utility>

#include "engine/base/ClassName.h"
#include "engine/base/Contains.h"
#include "engine/base/Vector.h"

namespace engine {

namespace json = boost::json;
using Form = enum TypeTable::Form;

namespace {

std::string_view View(const json::string& text) { return {text.data(), text.size()}; }
std::string_view View(json::string_view text) { return {text.data(), text.size()}; }

/// False, and the number stays, when there is no whole one that it can hold.
template <class Number>
bool ReadWhole(const json::value& json, Number& number) {
    std::int64_t whole = 0;
    if (json.is_int64()) {
        whole = json.get_int64();
    } else if (json.is_double() && std::abs(json.get_double()) < 0x1p63 &&
               json.get_double() == std::trunc(json.get_double())) {
        whole = static_cast<std::int64_t>(json.get_double());
    } else {
        return false;
    }
    if (!std::in_range<Number>(whole)) return false;
    number = static_cast<Number>(whole);
    return true;
}

/// What a value of this form is called in messages.
const char* Wanted(Form form) {
    switch (form) {
        case Form::Flag:
            return "true or false";
        case Form::Int32:
        case Form::Int64:
            return "a whole number";
        case Form::Float:
        case Form::Double:
            return "a number";
        case Form::List:
            return "a list";
        case Form::Record:
        case Form::Map:
        case Form::Object:
            return "an object in braces";
        default:
            return "a text";
    }
}

/// The members in the order of their names' places in the type, bases first.
std::vector<std::pair<const TypeTable::Member*, void*>> Members(const TypeTable& type, void* record) {
    std::vector<std::pair<const TypeTable::Member*, void*>> members;
    ForEachMember(type, record, [&](auto& member, void* at) { members.emplace_back(&member, at); });
    return members;
}

/// The type lists the member there, or one of its bases does.
bool Lists(const TypeTable& type, std::vector<std::string_view> TypeTable::*list, std::string_view member) {
    return Contains(type.*list, member) || std::any_of(type.Bases.begin(), type.Bases.end(), [&](auto& base) {
               return Lists(base.Type(), list, member);
           });
}

/// A picture, a prefab or an asset, which can't be left out unless its type says so.
bool MustBeNamed(const TypeTable& type) {
    return !type.MayBeOpen && (type.OnlyContent || type.Form == Form::Prefab || type.Form == Form::Asset);
}

std::string KnownNames(const TypeTable& type) {
    std::string names;
    for (auto& [name, number] : type.Names) names.append(names.empty() ? "" : ", ").append(name);
    return names;
}

}  // namespace

void JsonReader::Read(const json::value& json, const TypeTable& type, void* value, const Place& place) {
    switch (type.Form) {
        case Form::Flag:
            if (json.is_bool()) return void(*static_cast<bool*>(value) = json.get_bool());
            break;
        case Form::Int32:
            if (ReadWhole(json, *static_cast<std::int32_t*>(value))) return;
            break;
        case Form::Int64:
            if (ReadWhole(json, *static_cast<std::int64_t*>(value))) return;
            break;
        case Form::Float:
            if (json.is_number()) return void(*static_cast<float*>(value) = json.to_number<float>());
            break;
        case Form::Double:
            if (json.is_number()) return void(*static_cast<double*>(value) = json.to_number<double>());
            break;
        case Form::Text:
            if (json.is_string()) {
                *static_cast<std::string*>(value) = View(json.get_string());
                return Check<const void*>(type.CheckContent, value, place);
            }
            if (json.is_null() && !_links) return static_cast<std::string*>(value)->clear();
            break;
        case Form::Spelled:
            if (!json.is_string()) break;
            if (type.FromText(value, View(json.get_string()))) return;
            return Problem(place, "\"" + std::string(View(json.get_string())) + "\" is no known " +
                                      ClassName(*type.Type));
        case Form::Enumeration:
            return ReadEnumeration(json, type, value, place);
        case Form::Record:
            return ReadRecord(json, type, value, place, nullptr);
        case Form::Maybe:
            type.Resize(value, json.is_null() ? 0 : 1);
            if (!json.is_null()) Read(json, type.Element(), type.ElementAt(value, 0), place);
            return;
        case Form::List:
        case Form::Map:
            return ReadElements(json, type, value, place);
        case Form::Reference:
            if (json.is_null() && type.MayBeOpen) return;
            if (!json.is_string()) break;
            if (!_inComponent) {
                return Problem(place,
                               "only a component itself can refer to an object, not what its copies share");
            }
            return void(OpenReferences.push_back(
                {&type, value, std::string(View(json.get_string())), true, place.Text()}));
        case Form::Prefab:
            return ReadPrefab(json, type, value, place);
        case Form::Object:
            return ReadObject(json, type, value, place);
        case Form::Asset:
            return ReadAsset(json, type, value, place);
    }
    Problem(place, std::string("needs ") + Wanted(type.Form));
}

void JsonReader::ReadComponent(const json::value& json, const TypeTable& type, void* component,
                               const Place& place) {
    std::vector<std::string_view> leftOut;
    _inComponent = true;
    ReadRecord(json, type, component, place, &leftOut);
    _inComponent = false;
    for (auto [member, at] : Members(type, component)) {
        if (member->Type().Form != Form::Reference || !Contains(leftOut, member->Name)) {
            continue;
        }
        OpenReferences.push_back(
            {&member->Type(), at, std::string(member->Name), false, Place(place, member->Name).Text()});
    }
}

void JsonReader::ReadEnumeration(const json::value& json, const TypeTable& type, void* value,
                                 const Place& place) {
    if (std::int64_t whole = 0; ReadWhole(json, whole)) {
        const bool isKnown = std::any_of(type.Names.begin(), type.Names.end(),
                                         [&](auto& name) { return name.second == whole; });
        // Saves may hold what another version of the game knows.
        if (isKnown || !_links) return type.SetNumber(value, whole);
        return Problem(place, std::to_string(whole) + " is none of " + KnownNames(type));
    }
    if (!json.is_string()) return Problem(place, std::string("needs ") + Wanted(Form::Enumeration));
    for (auto& [name, number] : type.Names) {
        if (name == View(json.get_string())) return type.SetNumber(value, number);
    }
    Problem(place, "\"" + std::string(View(json.get_string())) + "\" is none of " + KnownNames(type));
}

void JsonReader::ReadRecord(const json::value& json, const TypeTable& type, void* record, const Place& place,
                            std::vector<std::string_view>* leftOut) {
    auto members = Members(type, record);
    if (json.is_number() && *type.Type == typeid(Vector3)) {  // a size, alike in all directions
        for (auto [member, at] : members) Read(json, member->Type(), at, place);
        return;
    }
    if (json.is_array()) {
        if (json.get_array().size() != members.size()) {
            return Problem(place, "needs " + std::to_string(members.size()) + " values");
        }
        for (std::size_t i = 0; i < members.size(); ++i) {
            auto [member, at] = members[i];
            Read(json.get_array()[i], member->Type(), at, Place(place, member->Name));
        }
        return Check<const void*>(type.CheckContent, record, place);
    }
    if (!json.is_object()) return Problem(place, std::string("needs ") + Wanted(Form::Record));
    const std::size_t toldBefore = _problems.size();
    for (auto& entry : json.get_object()) {
        if (entry.key() == "$type") continue;
        auto found = std::find_if(members.begin(), members.end(), [&](auto& member) {
            return (_links ? member.first->Name : member.first->SavedName) == View(entry.key());
        });
        const Place at(place, View(entry.key()));
        if (found == members.end()) {
            const bool isWanted =
                _links || (_tellUnknown && !Lists(type, &TypeTable::OnlyWritten, View(entry.key())));
            if (isWanted) Problem(at, ClassName(*type.Type) + " has no such member");
            continue;
        }
        const std::size_t told = _problems.size();
        Read(entry.value(), found->first->Type(), found->second, at);
        if (_problems.size() > told) members.erase(found);  // or it might be told as missing, too
    }
    for (auto& [member, at] : members) {
        if (MustBeNamed(member->Type()) || Lists(type, &TypeTable::Needed, member->Name))
            CheckThere(member->Type(), at, Place(place, member->Name));
    }
    if (!leftOut) {
        if (_problems.size() == toldBefore) Check<const void*>(type.CheckContent, record, place);
        return;
    }
    for (auto& [member, at] : members) {
        if (!json.get_object().contains(member->Name)) leftOut->push_back(member->Name);
    }
}

void JsonReader::ReadElements(const json::value& json, const TypeTable& type, void* value,
                              const Place& place) {
    if (type.Form == Form::List) {
        if (!json.is_array()) return Problem(place, std::string("needs ") + Wanted(type.Form));
        auto& list = json.get_array();
        type.Resize(value, list.size());
        for (std::size_t i = 0; i < list.size(); ++i) {
            Read(list[i], type.Element(), type.ElementAt(value, i), Place(place, i));
            if (type.Element().Form == Form::Record || MustBeNamed(type.Element()))
                CheckThere(type.Element(), type.ElementAt(value, i), Place(place, i));
        }
        return;
    }
    if (!json.is_object()) return Problem(place, std::string("needs ") + Wanted(type.Form));
    type.Resize(value, 0);
    // All keys first: values must not move any more once something points at them.
    std::vector<const json::key_value_pair*> entries;
    for (auto& entry : json.get_object()) {
        if (type.AddKey(value, View(entry.key()))) {
            entries.push_back(&entry);
            Check(type.CheckKey, View(entry.key()), place);
        } else {
            Problem(place, "\"" + std::string(View(entry.key())) + "\" is no possible key");
        }
    }
    for (std::size_t i = 0; i < entries.size(); ++i) {
        Read(entries[i]->value(), type.Element(), type.ElementAt(value, i),
             Place(place, View(entries[i]->key())));
    }
}

void JsonReader::CheckThere(const TypeTable& type, const void* value, const Place& place) {
    if (_links && type.IsNothing(value)) Problem(place, "is missing, empty or not above 0");
}

void JsonReader::ReadObject(const json::value& json, const TypeTable& type, void* slot, const Place& place) {
    if (json.is_null()) return type.Hold(slot, nullptr, nullptr);
    if (!json.is_object()) return Problem(place, std::string("needs ") + Wanted(type.Form));
    auto fail = [&](const std::string& reason) {
        Problem(place, reason);
        if (_links || !type.HoldUnknown) return;
        // Saved by another version of the game, which may want it back.
        void* unknown = type.HoldUnknown(slot, json::serialize(json));
        ReadRecord(json, type.Element(), unknown, place, nullptr);
    };
    const RegisteredType* made = RegisteredType::Find(*type.Element().Type);
    if (auto* tag = json.get_object().if_contains("$type")) {
        made = tag->is_string() ? RegisteredType::Find(View(tag->get_string())) : nullptr;
        if (!made || !made->MakeRecord) return fail("its \"$type\" is no known class");
    }
    if (!made || !made->MakeRecord) {
        return fail(ClassName(*type.Element().Type) + " needs a \"$type\", or lacks its REGISTER line");
    }
    std::shared_ptr<void> object = made->MakeRecord();
    void* asDeclared = CastRecord(made->Table(), object.get(), *type.Element().Type);
    if (!asDeclared) return fail(made->Name + " is no " + ClassName(*type.Element().Type));
    const bool inComponent = std::exchange(_inComponent, false);
    ReadRecord(json, made->Table(), object.get(), place, nullptr);
    _inComponent = inComponent;
    type.Hold(slot, object, asDeclared);
}

void JsonReader::ReadAsset(const json::value& json, const TypeTable& type, void* slot, const Place& place) {
    if (!json.is_string()) return ReadObject(json, type, slot, place);  // written on the spot
    std::string_view key = View(json.get_string());
    if (key.empty()) return type.Hold(slot, nullptr, nullptr);
    if (!_links) return Problem(place, "assets cannot be named here");
    auto [asset, assetType] = _links->FindAsset(*type.Element().Type, key);
    if (!asset)
        return Problem(place,
                       "there is no " + ClassName(*type.Element().Type) + " \"" + std::string(key) + "\"");
    type.Hold(slot, asset, CastRecord(*assetType, asset.get(), *type.Element().Type));
}

void JsonReader::ReadPrefab(const json::value& json, const TypeTable& type, void* slot, const Place& place) {
    if (!json.is_string()) return Problem(place, "needs the name of a prefab");
    std::string_view name = View(json.get_string());
    if (name.empty()) return type.SetPrefab(slot, nullptr);
    auto prefab = _links ? _links->FindPrefab(name) : nullptr;
    if (!prefab) return Problem(place, "there is no prefab \"" + std::string(name) + "\"");
    type.SetPrefab(slot, std::move(prefab));
    PrefabSlots.push_back({&type, slot, place.Text()});
}

}  // namespace engine
