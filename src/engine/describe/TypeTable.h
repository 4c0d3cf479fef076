#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

namespace engine {

class Component;
class Owner;
class Prefab;
class SceneObject;
struct TypeTable;

/// Gives the table of a type. A function, because types may contain themselves.
using TypeOf = const TypeTable& (*)();

/// The table of a type. Defined in Describe.h, which the .cpp files that need it include.
template <class T>
const TypeTable& TableOf();

/// What the layer knows of a type at run time: how to read, write, copy and walk a value of it, as plain
/// data. One is made for each described type (see Describe.h); content, saves and the copying of scene
/// objects share them.
struct TypeTable {
    enum class Form {
        Flag,
        Int32,
        Int64,
        Float,
        Double,
        Text,
        Spelled,      // a value with a text form of its own: a colour, a moment, a sprite
        Enumeration,  // written by name
        Record,       // members by name
        List,
        Map,
        Maybe,      // std::optional
        Reference,  // to a scene object or a component
        Prefab,     // Template<T>
        Object,     // Shared<T>
        Asset,      // Shared<const T>, found by its key
    };

    struct Member {
        std::string_view Name;  // as in content: without a leading underscore
        void* (*At)(void* record);
        TypeOf Type;
        std::string_view SavedName;  // as in saved records and the server's answers
    };
    struct Base {
        void* (*At)(void* record);
        TypeOf Type;
    };

    Form Form = Form::Record;
    const std::type_info* Type = nullptr;
    void (*Copy)(const void* from, void* to) = nullptr;
    void (*CheckContent)(const void* value) = nullptr;  // throws when no author may write that
    bool (*IsNothing)(const void* value) = nullptr;     // as if its author had left it out
    bool MayBeOpen = false;                             // a reference or a name, which may lead nowhere

    // Record: the members of its bases come first.
    std::vector<Base> Bases;
    std::vector<Member> Members;
    std::vector<std::string_view> OnlyWritten;  // members that saves may have and nobody reads
    std::vector<std::string_view> Needed;       // members that authors can't leave out

    // Enumeration
    std::vector<std::pair<std::string_view, std::int64_t>> Names;
    std::int64_t (*Number)(const void* value) = nullptr;
    void (*SetNumber)(void* value, std::int64_t number) = nullptr;

    // Spelled
    bool OnlyContent = false;  // a picture, say: it is never saved
    bool (*FromText)(void* value, std::string_view text) = nullptr;
    std::string (*ToText)(const void* value) = nullptr;

    // List, Map, Maybe; the element of Object, Asset, Reference and Prefab is what they point to.
    TypeOf Element = nullptr;
    std::size_t (*Count)(const void* value) = nullptr;
    void* (*ElementAt)(void* value, std::size_t index) = nullptr;
    void (*Resize)(void* value, std::size_t count) = nullptr;              // List, Maybe (0 or 1)
    bool (*AddKey)(void* value, std::string_view key) = nullptr;           // Map
    std::string (*KeyAt)(const void* value, std::size_t index) = nullptr;  // Map
    void (*CheckKey)(std::string_view key) = nullptr;                      // Map: as CheckContent

    // Reference
    Owner* (*Target)(const void* reference) = nullptr;
    /// At the object, or its component of the type.
    bool (*PointAt)(void* reference, SceneObject& object) = nullptr;
    void (*Redirect)(void* reference, Owner* target) = nullptr;

    // Prefab
    void (*SetPrefab)(void* slot, std::shared_ptr<const Prefab> prefab) = nullptr;
    bool (*FitsPrefab)(const void* slot) = nullptr;  // has the component that the slot asks for
    std::string_view PrefabType;

    // Object, Asset: the object as its own type, and as the type that the slot is declared with.
    struct Dynamic {
        const std::type_info* Type;
        void* Object;
    };
    Dynamic (*Held)(const void* slot) = nullptr;
    void (*Hold)(void* slot, std::shared_ptr<void> object, void* asDeclared) = nullptr;

    // Object: one of a class that this version of the game does not know. It has the members of the type that
    // the slot is declared with, and keeps the JSON it came as. Not for abstract types.
    struct Unknown {
        const std::string* Json;
        const void* AsDeclared;
    };
    void* (*HoldUnknown)(void* slot, std::string json) = nullptr;  // the object as declared
    Unknown (*HeldUnknown)(const void* slot) = nullptr;            // nothing when it is of a known class
};

/// A class that content and saves may name, as `REGISTER(Class)` in its .cpp file makes it known.
struct RegisteredType {
    std::string Name;      // "PopupBuyItem"; of classes in a nested namespace "shop::PopupShop"
    std::string SavedTag;  // what "$type" says in saved records: the name there, and its module
    const std::type_info* Type = nullptr;
    TypeOf Table = nullptr;
    std::shared_ptr<void> (*MakeRecord)() = nullptr;          // none for components
    std::unique_ptr<Component> (*MakeComponent)() = nullptr;  // none for records

    /// By name or tag; only what stands before the comma counts.
    static const RegisteredType* Find(std::string_view nameOrTag);
    static const RegisteredType* Find(const std::type_info& type);
    static const std::vector<const RegisteredType*>& All();
    static bool Add(RegisteredType type);
};

/// The part of the record that is a `to`, through all its bases, or none.
void* CastRecord(const TypeTable& from, void* record, const std::type_info& to);

/// Calls `visit(memberTable, member)` for each member, those of the bases first.
template <class Visit>
void ForEachMember(const TypeTable& record, void* object, const Visit& visit) {
    for (auto& base : record.Bases) ForEachMember(base.Type(), base.At(object), visit);
    for (auto& member : record.Members) visit(member, member.At(object));
}

}  // namespace engine
