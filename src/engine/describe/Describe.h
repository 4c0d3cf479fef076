#pragma once

#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <optional>

#include "engine/base/ClassName.h"
#include "engine/base/Color.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "engine/base/Rect.h"
#include "engine/base/Shared.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/TypeTable.h"

/// Turns what `BOOST_DESCRIBE_CLASS` says of a class into its `TypeTable`. Only .cpp files include this,
/// those that hold a `REGISTER` line or read and write records.
///
/// A record of the server's, whose members have other names there, lists those in the members' order:
/// `static constexpr std::string_view JsonNames[] = {"userId", "name"};`
///
/// A record whose saves have members that are not read, because they follow from others, lists those
/// likewise, as `OnlyWritten`.
///
/// What an author leaves out keeps its default. But the content check tells of a missing picture, prefab or
/// asset, unless the member is an `OrNone`; and of texts, lists and numbers that a class can't do without. It
/// lists those, publicly: `static constexpr std::string_view Needed[] = {"Steps", "statisticName"};`
///
/// A type that not every value fits may have a function `void CheckContent() const`, be it a class whose
/// members must fit together or a text of its own type, derived from std::string. It throws when an author
/// wrote something impossible; the content check then says where.
namespace engine {

/// Values that are written as one text. To add one, specialise this with the same two functions.
template <class T>
struct Spelling;

template <>
struct Spelling<Color> {
    static bool Read(std::string_view text, Color& color);
    static std::string Write(const Color& color);
};
template <>
struct Spelling<DateTime> {
    static bool Read(std::string_view text, DateTime& moment);
    static std::string Write(const DateTime& moment);
};

template <class T>
class Template;

namespace describe {

template <class T>
concept Spelled = requires(std::string_view text, T& value) {
    { Spelling<T>::Read(text, value) } -> std::same_as<bool>;
};

template <class T>
concept IsText = std::is_base_of_v<std::string, T>;

template <class T>
concept ChecksContent = requires(const T& value) {
    value.CheckContent();
};

/// What a member is that its author leaves out: no text, an empty list, 0 of them. A record that can be
/// nothing has a function of this name, and no list may hold it then.
template <class T>
bool IsNothing(const T& value) {
    if constexpr (requires { value.IsNothing(); }) {
        return value.IsNothing();
    } else if constexpr (requires { value.empty(); }) {
        return value.empty();
    } else if constexpr (requires { value.Empty(); }) {
        return value.Empty();
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        return value <= T();
    } else if constexpr (requires { bool(value); }) {
        return !value;
    } else {
        return false;
    }
}

template <class Key>
bool ReadKey(std::string_view text, Key& key) {
    if constexpr (IsText<Key>) {
        key.assign(text);
        return true;
    } else if constexpr (std::is_enum_v<Key>) {
        for (const auto& [value, name] : NamedValues<Key>) {
            if (name != text) continue;
            key = value;
            return true;
        }
        return false;
    } else {
        char* end = nullptr;
        std::string digits(text);
        key = static_cast<Key>(std::strtoll(digits.c_str(), &end, 10));
        return !digits.empty() && *end == 0;
    }
}

template <class Key>
std::string WriteKey(const Key& key) {
    if constexpr (IsText<Key>) {
        return key;
    } else if constexpr (std::is_enum_v<Key>) {
        return NameOf(key);
    } else {
        return std::to_string(key);
    }
}

template <class T>
void Fill(TypeTable& table, std::vector<T>*) {
    static_assert(!std::is_same_v<T, bool>, "std::vector<bool> has no elements to point at");
    using List = std::vector<T>;
    table.Form = TypeTable::Form::List;
    table.Element = TableOf<T>;
    table.Count = [](const void* list) { return static_cast<const List*>(list)->size(); };
    table.ElementAt = [](void* list, std::size_t i) -> void* { return &(*static_cast<List*>(list))[i]; };
    table.Resize = [](void* list, std::size_t count) { static_cast<List*>(list)->resize(count); };
}

template <class Key, class Value>
void Fill(TypeTable& table, Map<Key, Value>*) {
    using Table = Map<Key, Value>;
    table.Form = TypeTable::Form::Map;
    table.Element = TableOf<Value>;
    table.Count = [](const void* map) { return static_cast<const Table*>(map)->Count(); };
    table.ElementAt = [](void* map, std::size_t i) -> void* {
        return &(static_cast<Table*>(map)->begin() + i)->second;
    };
    table.KeyAt = [](const void* map, std::size_t i) {
        return WriteKey((static_cast<const Table*>(map)->begin() + i)->first);
    };
    table.Resize = [](void* map, std::size_t) { static_cast<Table*>(map)->Clear(); };
    table.AddKey = [](void* map, std::string_view text) {
        Key key{};
        if (!ReadKey(text, key)) return false;
        (*static_cast<Table*>(map))[key];
        return true;
    };
    if constexpr (ChecksContent<Key>) {
        table.CheckKey = [](std::string_view text) {
            Key key{};
            ReadKey(text, key);
            key.CheckContent();
        };
    }
}

template <class T>
void Fill(TypeTable& table, std::optional<T>*) {
    using Maybe = std::optional<T>;
    table.Form = TypeTable::Form::Maybe;
    table.Element = TableOf<T>;
    table.Count = [](const void* maybe) -> std::size_t {
        return static_cast<const Maybe*>(maybe)->has_value();
    };
    table.ElementAt = [](void* maybe, std::size_t) -> void* { return &**static_cast<Maybe*>(maybe); };
    table.Resize = [](void* maybe, std::size_t count) {
        count ? void(static_cast<Maybe*>(maybe)->emplace()) : static_cast<Maybe*>(maybe)->reset();
    };
}

/// See `TypeTable::Unknown`.
template <class T>
struct UnknownObject final : T {
    std::string Json;
};

template <class T>
void FillUnknown(TypeTable& table) {
    table.HoldUnknown = [](void* slot, std::string json) -> void* {
        auto object = std::make_shared<UnknownObject<T>>();
        object->Json = std::move(json);
        *static_cast<Shared<T>*>(slot) = Shared<T>(object);
        return static_cast<T*>(object.get());
    };
    table.HeldUnknown = [](const void* slot) -> TypeTable::Unknown {
        const T* object = static_cast<const Shared<T>*>(slot)->Get();
        auto* unknown = dynamic_cast<const UnknownObject<T>*>(object);
        return {unknown ? &unknown->Json : nullptr, object};
    };
}

template <class T>
void Fill(TypeTable& table, Shared<T>*) {
    using Bare = std::remove_const_t<T>;
    table.Form = std::is_const_v<T> ? TypeTable::Form::Asset : TypeTable::Form::Object;
    table.Element = TableOf<Bare>;
    table.Held = [](const void* slot) -> TypeTable::Dynamic {
        auto* object = const_cast<Bare*>(static_cast<const Shared<T>*>(slot)->Get());
        if (!object) return {nullptr, nullptr};
        if constexpr (std::is_polymorphic_v<Bare>) {
            return {&typeid(*object), dynamic_cast<void*>(object)};
        } else {
            return {&typeid(Bare), object};
        }
    };
    table.Hold = [](void* slot, std::shared_ptr<void> object, void* asDeclared) {
        *static_cast<Shared<T>*>(slot) =
            Shared<T>(std::shared_ptr<T>(std::move(object), static_cast<T*>(asDeclared)));
    };
    if constexpr (!std::is_const_v<T> && std::is_polymorphic_v<T> && !std::is_final_v<T> &&
                  std::is_default_constructible_v<T>) {
        FillUnknown<T>(table);
    }
}

template <class T>
void Fill(TypeTable& table, OrNone<T>*) {
    table = TableOf<T>();
    table.MayBeOpen = true;
}

/// These know scene objects; see Register.h.
template <class T>
void Fill(TypeTable& table, Ref<T>*);
template <class T>
void Fill(TypeTable& table, Optional<T>*);
template <class T>
void Fill(TypeTable& table, Template<T>*);

template <class T>
void FillEnumeration(TypeTable& table) {
    table.Form = TypeTable::Form::Enumeration;
    for (const auto& [value, name] : NamedValues<T>) {
        table.Names.emplace_back(name, static_cast<std::int64_t>(value));
    }
    table.Number = [](const void* value) { return static_cast<std::int64_t>(*static_cast<const T*>(value)); };
    table.SetNumber = [](void* value, std::int64_t number) {
        *static_cast<T*>(value) = static_cast<T>(number);
    };
}

template <class Entry>
constexpr std::string_view NameInContent(Entry entry) {
    std::string_view name = entry.name;
    return name.substr(name.starts_with('_'));
}

template <class T>
constexpr bool HasMember(std::string_view name) {
    using namespace boost::describe;
    bool has = false;
    boost::mp11::mp_for_each<describe_members<T, mod_any_access | mod_inherited>>(
        [&](auto entry) { has |= NameInContent(entry) == name; });
    return has;
}

template <class T>
void FillRecord(TypeTable& table) {
    using namespace boost::describe;
    static_assert(has_describe_members<T>::value || std::is_abstract_v<T>,
                  "Describe the type, or include the header that says how it is spelled");
    table.Form = TypeTable::Form::Record;
    if constexpr (has_describe_bases<T>::value) {
        boost::mp11::mp_for_each<describe_bases<T, mod_any_access>>([&](auto entry) {
            using Base = typename decltype(entry)::type;
            table.Bases.push_back(
                {[](void* record) -> void* { return static_cast<Base*>(static_cast<T*>(record)); },
                 TableOf<Base>});
        });
    }
    if constexpr (has_describe_members<T>::value) {
        boost::mp11::mp_for_each<describe_members<T, mod_any_access>>([&](auto entry) {
            using Entry = decltype(entry);
            using Value = std::remove_reference_t<decltype(std::declval<T&>().*Entry::pointer)>;
            const std::string_view name = NameInContent(entry);
            table.Members.push_back(
                {name, [](void* record) -> void* { return &(static_cast<T*>(record)->*Entry::pointer); },
                 TableOf<Value>, name});
        });
        if constexpr (requires { T::OnlyWritten; }) {
            table.OnlyWritten.assign(std::begin(T::OnlyWritten), std::end(T::OnlyWritten));
        }
        if constexpr (requires { T::Needed; }) {
            static_assert(std::ranges::all_of(T::Needed, HasMember<T>), "There is no member of that name");
            table.Needed.assign(std::begin(T::Needed), std::end(T::Needed));
        }
        if constexpr (requires { T::JsonNames; }) {
            static_assert(std::size(T::JsonNames) ==
                          boost::mp11::mp_size<describe_members<T, mod_any_access>>::value);
            for (std::size_t i = 0; i < table.Members.size(); ++i) {
                table.Members[i].SavedName = T::JsonNames[i];
            }
        }
    }
}

template <class T>
TypeTable Make() {
    using Form = enum TypeTable::Form;
    TypeTable table;
    table.Type = &typeid(T);
    table.IsNothing = [](const void* value) { return IsNothing(*static_cast<const T*>(value)); };
    if constexpr (std::is_copy_assignable_v<T> && !std::is_abstract_v<T>) {
        table.Copy = [](const void* from, void* to) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    }
    if constexpr (ChecksContent<T>) {
        table.CheckContent = [](const void* value) { static_cast<const T*>(value)->CheckContent(); };
    }
    if constexpr (std::is_same_v<T, bool>) {
        table.Form = Form::Flag;
    } else if constexpr (std::is_integral_v<T>) {
        static_assert(sizeof(T) == 4 || sizeof(T) == 8, "Describe numbers of 32 or 64 bits");
        table.Form = sizeof(T) == 4 ? Form::Int32 : Form::Int64;
    } else if constexpr (std::is_same_v<T, float>) {
        table.Form = Form::Float;
    } else if constexpr (std::is_same_v<T, double>) {
        table.Form = Form::Double;
    } else if constexpr (IsText<T>) {
        table.Form = Form::Text;
    } else if constexpr (std::is_enum_v<T>) {
        FillEnumeration<T>(table);
    } else if constexpr (Spelled<T>) {
        table.Form = Form::Spelled;
        table.OnlyContent = requires { Spelling<T>::OnlyContent; };
        table.FromText = [](void* value, std::string_view text) {
            return Spelling<T>::Read(text, *static_cast<T*>(value));
        };
        table.ToText = [](const void* value) { return Spelling<T>::Write(*static_cast<const T*>(value)); };
    } else if constexpr (requires { Fill(table, static_cast<T*>(nullptr)); }) {
        Fill(table, static_cast<T*>(nullptr));
    } else {
        FillRecord<T>(table);
    }
    return table;
}

/// "game::shop::PopupShop" is "shop::PopupShop" in content; the two main namespaces go without saying.
template <class T>
std::string ContentName() {
    std::string_view name = TypeName<T>();
    for (std::string_view common : {"game::", "engine::"}) {
        if (name.starts_with(common)) name.remove_prefix(common.size());
    }
    return std::string(name);
}

template <class T>
RegisteredType Registered(std::string_view savedTag) {
    RegisteredType type{ContentName<T>(), std::string(savedTag), &typeid(T), TableOf<T>};
    if (savedTag.empty()) type.SavedTag = type.Name + ", Game";
    if constexpr (std::is_base_of_v<Component, T>) {
        type.MakeComponent = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
    } else {
        type.MakeRecord = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    }
    return type;
}

}  // namespace describe

/// The table of a type, made at the first call.
template <class T>
const TypeTable& TableOf() {
    static const TypeTable table = describe::Make<T>();
    return table;
}

BOOST_DESCRIBE_STRUCT(Vector2, (), (x, y))
BOOST_DESCRIBE_STRUCT(Vector3, (), (x, y, z))
BOOST_DESCRIBE_STRUCT(Vector2Int, (), (x, y))
BOOST_DESCRIBE_STRUCT(Rect, (), (x, y, width, height))

}  // namespace engine
