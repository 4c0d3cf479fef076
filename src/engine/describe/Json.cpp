#include "engine/describe/Json.h"

#include <boost/json.hpp>

namespace engine {

namespace json = boost::json;
using Form = enum TypeTable::Form;

namespace {

/// As it came, with what has changed of the members that are known.
json::value WriteUnknown(const TypeTable& declared, const TypeTable::Unknown& unknown) {
    json::value kept = ParseJson(*unknown.Json), known = WriteValue(declared, unknown.AsDeclared);
    for (auto& [key, now] : known.get_object()) {
        json::value* before = kept.get_object().if_contains(key);
        if (before && before->kind() == now.kind()) *before = now;
    }
    return kept;
}

json::value WriteObject(const TypeTable& type, const void* slot) {
    auto [dynamicType, object] = type.Held(slot);
    if (!object) return nullptr;
    if (*dynamicType == *type.Element().Type) return WriteValue(type.Element(), object);
    const RegisteredType* known = RegisteredType::Find(*dynamicType);
    if (!known) {
        if (type.HeldUnknown && type.HeldUnknown(slot).Json)
            return WriteUnknown(type.Element(), type.HeldUnknown(slot));
        throw std::logic_error(ClassName(*dynamicType) + " lacks its REGISTER line, so it cannot be saved");
    }
    json::value plain = WriteValue(known->Table(), object);
    json::object tagged;
    tagged.reserve(1 + plain.get_object().size());
    tagged.emplace("$type", known->SavedTag);
    for (auto& member : plain.get_object()) tagged.emplace(member.key(), std::move(member.value()));
    return tagged;
}

}  // namespace

json::value WriteValue(const TypeTable& type, const void* value) {
    void* open = const_cast<void*>(value);  // the tables have one way to members, for reading and writing
    switch (type.Form) {
        case Form::Flag:
            return *static_cast<const bool*>(value);
        case Form::Int32:
            return *static_cast<const std::int32_t*>(value);
        case Form::Int64:
            return *static_cast<const std::int64_t*>(value);
        case Form::Float:
            return *static_cast<const float*>(value);
        case Form::Double:
            return *static_cast<const double*>(value);
        case Form::Text:
            return json::string(*static_cast<const std::string*>(value));
        case Form::Spelled:
            return json::string(type.ToText(value));
        case Form::Enumeration:
            return type.Number(value);
        case Form::Maybe:
            return type.Count(value) ? WriteValue(type.Element(), type.ElementAt(open, 0)) : nullptr;
        case Form::Object:
            return WriteObject(type, value);
        case Form::Record: {
            json::object record;
            ForEachMember(type, open, [&](auto& member, void* at) {
                if (member.Type().OnlyContent) return;
                record.emplace(member.SavedName, WriteValue(member.Type(), at));
            });
            return record;
        }
        case Form::List: {
            json::array list;
            list.reserve(type.Count(value));
            for (std::size_t i = 0; i < type.Count(value); ++i) {
                list.push_back(WriteValue(type.Element(), type.ElementAt(open, i)));
            }
            return list;
        }
        case Form::Map: {
            json::object map;
            map.reserve(type.Count(value));
            for (std::size_t i = 0; i < type.Count(value); ++i) {
                map.emplace(type.KeyAt(value, i), WriteValue(type.Element(), type.ElementAt(open, i)));
            }
            return map;
        }
        case Form::Reference:
        case Form::Prefab:
        case Form::Asset:
            break;
    }
    throw std::logic_error("A " + ClassName(*type.Type) + " cannot be saved: save its key instead");
}

std::string WriteText(const TypeTable& type, const void* value) {
    return json::serialize(WriteValue(type, value));
}

Problems ReadValue(const json::value& json, const TypeTable& type, void* value, WrittenBy writer) {
    Problems problems;
    JsonReader reader(problems, nullptr);
    if (writer == WrittenBy::ThisGame) reader.TellUnknownMembers();
    reader.Read(json, type, value, ClassName(*type.Type));
    return problems;
}

Problems ReadText(std::string_view text, const TypeTable& type, void* value) {
    try {
        return ReadValue(ParseJson(text), type, value);
    } catch (const JsonError& error) {
        return {error.what()};
    }
}

}  // namespace engine
